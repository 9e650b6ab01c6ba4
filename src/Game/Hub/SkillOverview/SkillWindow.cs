using Sunmerra.Core;

namespace Sunmerra.Hub;

/// <summary>All skills in one list, field by field, with a star for each that is learnt.</summary>
public sealed class SkillWindow : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SkillCategoryListView categoryListView = null!;

    Action? onClosed;

    /// <summary>Opens the window; <paramref name="closed"/> is called once when it has closed.</summary>
    public void Open(Action? closed)
    {
        onClosed = closed;
        panelAnimator.Open();
        ShowOverview();
    }

    /// <summary>Closes it as its button does.</summary>
    public void CloseWindow() => panelAnimator.Close();

    /// <summary>Lists the fields, with the first one unfolded.</summary>
    public void ShowOverview() => categoryListView.Refresh();

    protected override void OnCreate() => panelAnimator.Closed += () =>
    {
        (var closed, onClosed) = (onClosed, null);
        closed?.Invoke();
    };
}

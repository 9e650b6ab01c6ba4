using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>Asks before the game closes, and says what is kept.</summary>
public sealed class QuitPopup : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Label explanation = null!;
    [Child] Button leaveButton = null!;

    /// <summary>Asks.</summary>
    public void Open()
    {
        explanation.Text = DataManager.Instance.GetCurrentSceneType() == ESceneType.GameLevel
            ? "This flight will begin anew. Everything else is saved."
            : "Everything is saved";
        panelAnimator.Open();
    }

    protected override void OnCreate() => leaveButton.Clicked.Add(World.Current.Quit);
}

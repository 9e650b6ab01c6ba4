using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The skills of one field, in a panel that folds up and down.</summary>
public sealed class SkillDetailView : Component
{
    const float FoldSeconds = 0.3f;

    /// <summary>One skill.</summary>
    [Authored] Template itemPrefab = null!;

    /// <summary>Stands above each group that has a name.</summary>
    [Authored] Template groupHeaderPrefab = null!;

    [Child(".")] Element window = null!;
    [Child] Element contentContainer = null!;

    readonly List<SkillLevelItemUI> rows = [];
    Tween? folding;

    /// <summary>From the start of unfolding to the start of folding.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The field that it lists.</summary>
    public SkillCategorySo? CurrentCategory { get; private set; }

    /// <summary>Lists a field's skills.</summary>
    public void ShowCategory(SkillCategorySo category)
    {
        CurrentCategory = category;
        Object.SetActive(true);
        Build(category);
    }

    /// <summary>Unfolds.</summary>
    public void Open(bool isAnimated)
    {
        folding?.Kill();
        IsOpen = true;
        if (isAnimated)
            folding = Fold(0, contentContainer.Height).Eased(Ease.OutQuad);
        else
            window.Height = contentContainer.Height;
    }

    /// <summary>Folds up, and then calls <paramref name="onClosed"/>.</summary>
    public void Close(Action? onClosed = null)
    {
        folding?.Kill();
        IsOpen = false;
        folding = Fold(window.Height, 0).Eased(Ease.InQuad).WhileActive().OnComplete(() =>
        {
            Object.SetActive(false);
            onClosed?.Invoke();
        });
    }

    protected override void OnEnable() => CareerChanges.Watch(WhileEnabled, () => rows.ForEach(row => row.Refresh()));

    Tween Fold(float from, float to) => Tween.Value(this, from, to, FoldSeconds, height => window.Height = height);

    void Build(SkillCategorySo category)
    {
        rows.Clear();
        foreach (var old in contentContainer.Object.Children.ToList())
        {
            old.SetActive(false);
            old.Destroy();
        }

        foreach (var group in category.Groups.Where(group => group.Skills.Count > 0))
        {
            if (group.HasHeader)
                groupHeaderPrefab.Spawn<SkillGroupHeaderUI>(contentContainer.Object).Setup(group);
            foreach (var skill in group.Skills.OrderBy(skill => category.IsGrouped ? 0 : skill.RequiredCharacterLevel))
            {
                rows.Add(itemPrefab.Spawn<SkillLevelItemUI>(contentContainer.Object));
                rows[^1].Setup(skill, levelIndex: rows.Count);
            }
        }
    }
}

/// <summary>The heading above a group of skills.</summary>
public sealed class SkillGroupHeaderUI : Component
{
    [Child(".")] Label titleText = null!;

    /// <summary>Shows a group's name, behind its sign if it has one.</summary>
    public void Setup(SkillGroup group) => (titleText.Icon, titleText.Text) = (group.GroupIcon, group.GroupName);
}

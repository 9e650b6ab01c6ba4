using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The tab of one field of training.</summary>
public sealed class TraningTabButtonUI : Component
{
    [Child] Image targetImage = null!;
    [Child] Label titleText = null!;
    [Child] SceneObject badge = null!;

    /// <summary>What the player presses.</summary>
    [Child(".")] public Toggle Button { get; init; } = null!;

    /// <summary>Names the field, and marks the tab while something in it can be bought.</summary>
    public void Show(SkillCategorySo category)
    {
        (targetImage.Sprite, titleText.Text) = (category.Icon, category.CategoryName);
        badge.SetActive(category.Skills.Any(SkillManager.Instance.CanBuy));
    }

    /// <summary>Gives it the look of the open tab, or of the others.</summary>
    public void SetSelected(bool isSelected) => Button.SetWithoutNotice(isSelected);
}

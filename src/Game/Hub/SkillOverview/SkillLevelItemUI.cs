using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>One skill in the overview. Unlike a training card it offers nothing that the player cannot pay.</summary>
public sealed class SkillLevelItemUI : Component
{
    [Child(".")] Element background = null!;
    [Child] Image iconImage = null!;
    [Child] Label levelNameText = null!;
    [Child] Button upgradeButton = null!;
    [Child] SceneObject ownedIcon = null!;

    SkillSo skill = null!;

    /// <summary>Its place among all rows of its field, from 1.</summary>
    public int LevelIndex { get; private set; }

    /// <summary>How its skill stood when it was last drawn.</summary>
    public SkillItemState CurrentState { get; private set; }

    static SkillManager Skills => SkillManager.Instance;

    public void Setup(SkillSo shown, int levelIndex)
    {
        (skill, LevelIndex, Object.Name) = (shown, levelIndex, $"{shown.Name}Row");
        Refresh();
    }

    /// <summary>Makes the row agree with the player's level, money and skills.</summary>
    public void Refresh()
    {
        var (state, words) = Skills.GetSkillState(skill) switch
        {
            SkillState.Owned => (SkillItemState.Owned, skill.SkillName),
            SkillState.Buyable => (SkillItemState.Available, $"Unlock {skill.SkillName}"),
            _ => (SkillItemState.Locked,
                $"Unlock {skill.SkillName}\n<size=65%>Unlocks at Lv {skill.RequiredCharacterLevel}</size>"),
        };
        (CurrentState, levelNameText.Text) = (state, words);
        iconImage.Sprite = state == SkillItemState.Locked ? skill.AvailableIcon : skill.GetIconForState(state);
        iconImage.SetClass("grey", state == SkillItemState.Locked);
        background.SetClass("done-row", state == SkillItemState.Owned);
        ownedIcon.SetActive(state == SkillItemState.Owned);
        upgradeButton.Object.SetActive(state == SkillItemState.Available);
        (upgradeButton.Text, upgradeButton.Interactable) = ($"{skill.Cost}", Skills.CanAfford(skill));
    }

    protected override void OnCreate()
    {
        upgradeButton.Refused += upgradeButton.Refuse;
        upgradeButton.Clicked.Add(() =>
        {
            if (Skills.TryPurchaseSkill(skill))
                ESoundType.Purchase.Play();
        });
    }
}

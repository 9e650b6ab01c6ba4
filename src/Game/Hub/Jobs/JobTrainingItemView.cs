using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A skill that a job asks for, and whether the player has it.</summary>
public sealed class JobTrainingItemView : Component
{
    [Child] Image trainingIco = null!;
    [Child] Label trainingName = null!;
    [Child] Label trainingRequired = null!;
    [Child] SceneObject doneIco = null!;
    [Child] SceneObject deniedIco = null!;

    /// <summary>Shows a skill; a job that is out of reach anyway hides the check or the cross.</summary>
    public void Bind(SkillSo skill, bool hideStatus)
    {
        var isMet = SkillManager.Instance.IsSkillOwned(skill);
        Object.Name = $"Needs{skill.Name}";
        trainingIco.Sprite = skill.GetIconForState(isMet ? SkillItemState.Owned : SkillItemState.Available);
        trainingIco.SetClass("grey", hideStatus);
        trainingName.Text = skill.SkillName;
        trainingRequired.Text = $"Lv {LevelOf(skill)}";
        doneIco.SetActive(isMet && !hideStatus);
        deniedIco.SetActive(!isMet && !hideStatus);
    }

    static int LevelOf(SkillSo skill) =>
        SkillManager.Instance.GetCategoryForSkill(skill) is { } category
        && (category.IsGrouped || category.CategoryID == Consts.SkillNames.Language)
            ? category.TierOf(skill)
            : skill.RequiredCharacterLevel;
}

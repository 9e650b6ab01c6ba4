/*
 * Adds the sales details to what the base card draws. Membership of the category's first group
 * decides whether the card shows a budget before and after the step, or its description. Both
 * budgets follow from the step's place in the ladder, not from what the player owns.
 */
using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The card of a step on one of the two ladders of sales: a larger budget, or higher takings.</summary>
public sealed class SalesTraningItemView : TraningCategoryItemView
{
    [Child] Label romanLevelText = null!;
    [Child] Label efficiencyAmountText = null!;
    [Child] SceneObject budgetRoot = null!;
    [Child] Label beforeBudgetText = null!;
    [Child] Label afterBudgetText = null!;
    [Child] Image nextStepImage = null!;

    public override void Bind(SkillCategorySo category, SkillSo skill, int displayIndex, bool hasNextItem)
    {
        // Must run first: it sets IsLocked, which the style classes below read.
        base.Bind(category, skill, displayIndex, hasNextItem);
        var effect = skill as EffectSkillSo;
        var isBudget = category.Groups[0].Skills.Contains(skill);
        romanLevelText.Text = ToRoman(displayIndex);
        ItemIcon.SetClass("mint", isBudget && !IsLocked);
        // A skill of another type makes effect null and ends in the empty text.
        efficiencyAmountText.Text = effect switch
        {
            { IsPercent: true } => $"+{effect.DisplayValue:0.##}%",
            { EffectType: SkillEffectType.BriefingBudgetFlat } => $"+{effect.EffectValue:0}",
            _ => "",
        };

        // Places count from 1, so card 3 sums steps 1 and 2 before, and 1 to 3 after: from 100
        // with steps of 50, that gives 200 and 250.
        beforeBudgetText.Text = $"{BudgetWith(category.Groups[0].Skills.Take(displayIndex - 1))}";
        afterBudgetText.Text = $"{BudgetWith(category.Groups[0].Skills.Take(displayIndex))}";
        budgetRoot.SetActive(isBudget);
        DescriptionText.Object.SetActive(!isBudget);
        nextStepImage.Object.SetActive(hasNextItem);
        nextStepImage.SetClass("closed-step", IsLocked);
    }

    /// <summary>What the player could order for on the next flight, had they learnt these and no others.</summary>
    static int BudgetWith(IEnumerable<SkillSo> steps) => Maths.RoundToInt(
        DataManager.Instance.GetUntrainedBudget() + steps.OfType<EffectSkillSo>()
            .Where(step => step.EffectType == SkillEffectType.BriefingBudgetFlat).Sum(step => step.EffectValue));

    /// <summary>
    /// 4 picks entry 3, "IV"; 11 falls outside the list and stays "11".
    /// </summary>
    static string ToRoman(int number) =>
        number is >= 1 and <= 10 ? "I II III IV V VI VII VIII IX X".Split(' ')[number - 1] : $"{number}";
}

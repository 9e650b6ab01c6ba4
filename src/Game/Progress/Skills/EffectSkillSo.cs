using System.Globalization;

namespace Sunmerra.Progress;

/// <summary>The numbers that a skill can raise.</summary>
public enum SkillEffectType
{
    None = 0,
    BriefingBudgetFlat = 1,
    SpecialRequestEarningPercent = 2,
    DutyFreeEarningPercent = 3,
}

/// <summary>A skill that raises a number for as long as it is owned.</summary>
public sealed class EffectSkillSo : SkillSo
{
    /// <summary>Stands for the effect's value in a description.</summary>
    public const string ValueToken = "{*}";

    /// <summary>What it raises.</summary>
    [Authored] public SkillEffectType EffectType { get; init; }

    /// <summary>Coins for the budget; a share for the sales, where 0.5 means +50 %.</summary>
    [Authored] public float EffectValue { get; init; }

    /// <summary>Whether the value is a share, not an amount.</summary>
    public bool IsPercent =>
        EffectType is SkillEffectType.SpecialRequestEarningPercent or SkillEffectType.DutyFreeEarningPercent;

    /// <summary>The value as the player reads it: 25 for a share of 0.25.</summary>
    public float DisplayValue => IsPercent ? EffectValue * 100 : EffectValue;

    public override string Description =>
        DescriptionTemplate.Replace(ValueToken, DisplayValue.ToString("0.##", CultureInfo.InvariantCulture));

    /// <summary>The authored description, or else the usual one of the effect, with its token still in it.</summary>
    public string DescriptionTemplate => base.Description.Length > 0 ? base.Description : EffectType switch
    {
        SkillEffectType.BriefingBudgetFlat => "+{*} Briefing Budget",
        SkillEffectType.SpecialRequestEarningPercent => "+{*}% Special Request Sales",
        SkillEffectType.DutyFreeEarningPercent => "+{*}% Duty Free Sales",
        _ => "",
    };
}

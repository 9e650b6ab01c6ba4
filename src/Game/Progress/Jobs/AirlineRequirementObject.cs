using Engine.Interface;
using Engine.Picture;

namespace Sunmerra.Progress;

/// <summary>A job at one airline: what it asks and what it pays.</summary>
public sealed class AirlineRequirementObject : Asset
{
    /// <summary>The airline's identity, also in the save.</summary>
    [Authored] public AirlineCompanies CurrentAirline { get; init; }

    /// <summary>What the player reads.</summary>
    [Authored] public string CompanyDisplayName { get; init; } = "";

    /// <summary>The logo, as the aircraft wears it.</summary>
    [Authored] public Texture CompanyLogo { get; init; } = null!;

    /// <summary>The badge on cards and lists.</summary>
    [Authored] public Sprite CompanyIdLogo { get; init; } = null!;

    /// <summary>The colour of its aircraft's fin, engines and stripe.</summary>
    [Authored] public Color Livery { get; init; } = Color.White;

    /// <summary>Its aircraft from the side, for the job's card and wherever the employer is pictured.</summary>
    [Authored] public Sprite? CompanyCardBackground { get; init; }

    /// <summary>The rank that the job gives.</summary>
    [Authored] public RankTitles RankTitle { get; init; }

    /// <summary>The level, as the player sees it, from which one can apply.</summary>
    [Authored(Min = 1)] public int RequiredCharacterLevel { get; init; } = 1;

    /// <summary>Base salary of a flight.</summary>
    [Authored(Min = 0)] public int SalaryPerFlight { get; init; }

    /// <summary>Added to the salary that the job advertises.</summary>
    [Authored(Min = 0)] public int BonusPerFlight { get; init; }

    /// <summary>The language it needs, counted from 1 in the skill category "language"; 0 for none.</summary>
    [Authored(Min = 0)] public int RequiredLanguageIndex { get; init; }

    /// <summary>The other skills it needs.</summary>
    [Authored] public List<SkillSo> RequiredSkills { get; init; } = [];

    /// <summary>The pay that the job's card shows.</summary>
    public int AdvertisedSalary => SalaryPerFlight + BonusPerFlight;
}

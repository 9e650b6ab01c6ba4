namespace Sunmerra.Progress;

/// <summary>How often the player has arrived on a continent.</summary>
public sealed class ContinentFlightCountEntry
{
    /// <summary>The continent's number.</summary>
    public int Continent { get; set; }

    /// <summary>Arrivals.</summary>
    public int Count { get; set; }
}

/// <summary>Where the player stands with an airline.</summary>
public sealed class AirlineCareerEntry
{
    /// <summary>The airline's number.</summary>
    public int Airline { get; set; }

    /// <summary>Its offer was thrown away.</summary>
    public bool Deleted { get; set; }

    /// <summary>The player has applied there.</summary>
    public bool Applied { get; set; }
}

/// <summary>How far a category of skills is trained.</summary>
public sealed class SkillLevelEntry
{
    public string CategoryId { get; set; } = "";

    /// <summary>The level reached.</summary>
    public int Level { get; set; }
}

/// <summary>A piece of apparel that the player owns.</summary>
public sealed class UnlockedApparelEntry
{
    /// <summary>Where it is worn.</summary>
    public int Slot { get; set; }

    /// <summary>The piece.</summary>
    public string ApparelName { get; set; } = "";

    /// <summary>Its fabric.</summary>
    public int MaterialIndex { get; set; }
}

/// <summary>A hair style that the player owns.</summary>
public sealed class UnlockedHairEntry
{
    /// <summary>Where it is worn.</summary>
    public int Slot { get; set; }

    /// <summary>The style.</summary>
    public string HairName { get; set; } = "";
}

/// <summary>What a character wears.</summary>
public sealed class PlayerCharacterOutfitEntry
{
    public string CharacterId { get; set; } = "";

    public string OutfitId { get; set; } = "";
}

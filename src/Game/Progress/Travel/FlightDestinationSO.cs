using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>One city of the world tour.</summary>
public sealed class FlightDestinationSO : Asset
{
    /// <summary>The city's identity, also in the save.</summary>
    [Authored] public FlightDestination Destination { get; init; }

    /// <summary>What the player reads.</summary>
    [Authored] public string DisplayName { get; init; } = "";

    /// <summary>Three letters for flight displays; not an airport's code.</summary>
    [Authored] public string RouteCode { get; init; } = "";

    /// <summary>The line under the name.</summary>
    [Authored] public string Country { get; init; } = "";

    /// <summary>Where arrivals here are counted.</summary>
    [Authored] public Continent Continent { get; init; }

    /// <summary>The city's sign in lists, on its pin and in the flight summary.</summary>
    [Authored] public Sprite Icon { get; init; } = null!;

    /// <summary>The colour behind that sign.</summary>
    [Authored] public Color Color { get; init; } = Color.White;

    /// <summary>A small picture for route cards; the icon when there is none.</summary>
    [Authored] public Sprite? MapPreviewSprite { get => field ?? Icon; init; }

    /// <summary>Open to every player from the start.</summary>
    [Authored] public bool StartsUnlocked { get; init; }

    /// <summary>The airline that one must have reached to buy the route, if any.</summary>
    [Authored] public AirlineCompanies? RequiredAirline { get; init; }

    /// <summary>The route's price in coins.</summary>
    [Authored(Min = 0)] public int GoldUnlockCost { get; init; }

    /// <summary>Degrees, north positive.</summary>
    [Authored(Min = -90, Max = 90)] public float Latitude { get; init; }

    /// <summary>Degrees, east positive.</summary>
    [Authored(Min = -180, Max = 180)] public float Longitude { get; init; }

    /// <summary>What keeps the route locked; empty when no airline is needed.</summary>
    public string LockedText =>
        RequiredAirline is { } airline ? $"Required {DataManager.Instance.GetAirlineDisplayName(airline)}" : "";
}

namespace Sunmerra.Flow;

/// <summary>Before which flights the player works at the gate.</summary>
public sealed class AirportConfigSO : Asset
{
    /// <summary>The first flight number that begins at the gate.</summary>
    [Authored] public int FirstAirportLevel { get; init; } = 4;

    /// <summary>Flights from one visit to the next; below 1 there is only the first.</summary>
    [Authored] public int AirportLevelInterval { get; init; } = 2;

    /// <summary>Whether every flight goes straight to the cabin.</summary>
    [Authored] public bool SkipAirportScene { get; init; }

    /// <summary>How many of the scene's travellers queue up.</summary>
    [Authored(Min = 1)] public int AirportNpcCount { get; init; } = 4;

    /// <summary>Whether the flight of this number begins at the gate.</summary>
    public bool IsDueAt(int sceneLevel)
    {
        var since = sceneLevel - FirstAirportLevel;
        var isRepeatVisit = since > 0 && AirportLevelInterval >= 1 && since % AirportLevelInterval == 0;
        return !SkipAirportScene && (since == 0 || isRepeatVisit);
    }
}

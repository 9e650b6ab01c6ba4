namespace Sunmerra.Progress;

/// <summary>When a celebrity flight is offered, who is on it, and what it is worth.</summary>
public sealed class CelebrityFlightConfigSO : FlightBuffConfigSO
{
    /// <summary>Passengers on a celebrity flight.</summary>
    [Authored(Min = 1)] public int PassengerCount { get; init; } = 2;

    /// <summary>The first flight before which the tablet makes an offer.</summary>
    [Authored(Min = 1)] public int FirstTriggerLevel { get; init; } = 2;

    /// <summary>Flights from one offer to the next.</summary>
    [Authored(Min = 1)] public int TriggerEveryNLevels { get; init; } = 3;

    /// <summary>Every offer holds the boost; every so-manyth holds the celebrities as well.</summary>
    [Authored(Min = 1)] public int CelebritiesEveryNOffers { get; init; } = 2;

    /// <summary>Whether the offer before the flight of this number holds the celebrities.</summary>
    public bool BringsCelebritiesAtLevel(int sceneLevel) => ShouldTriggerAtLevel(sceneLevel)
        && ((sceneLevel - FirstTriggerLevel) / TriggerEveryNLevels + 1) % CelebritiesEveryNOffers == 0;

    /// <summary>Whether the offer is due before the flight of this number.</summary>
    public bool ShouldTriggerAtLevel(int sceneLevel) =>
        sceneLevel >= FirstTriggerLevel && (sceneLevel - FirstTriggerLevel) % Math.Max(TriggerEveryNLevels, 1) == 0;
}

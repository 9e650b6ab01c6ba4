using Sunmerra.Levels;

namespace Sunmerra.Core;

// What makes the coming flight a special one.
public sealed partial class DataManager
{
    /// <summary>What a celebrity flight is worth, and who is on it.</summary>
    [Authored] public CelebrityFlightConfigSO CelebrityFlightConfig { get; init; } = null!;

    /// <summary>What the boost before a flight is worth.</summary>
    [Authored] public PreFlightBoostConfigSO PreFlightBoostConfig { get; init; } = null!;

    /// <summary>Whether the coming or running flight carries celebrities.</summary>
    public bool IsCelebrityFlight { get; private set; }

    /// <summary>Passengers on a celebrity flight.</summary>
    public int CelebrityPassengerCount => CelebrityFlightConfig.PassengerCount;
}

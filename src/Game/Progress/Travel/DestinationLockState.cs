namespace Sunmerra.Progress;

/// <summary>What stands between the player and a city.</summary>
public enum DestinationLockState
{
    Current = 0,
    Unlocked = 1,
    NeedsAirline = 2,
    NeedsGold = 3,
}

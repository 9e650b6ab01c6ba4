namespace Sunmerra.Progress;

/// <summary>What stands between the player and a job.</summary>
public enum JobState
{
    Current = 0,
    CanApply = 1,
    NeedsTraining = 2,
    LockedByLevel = 3,
}

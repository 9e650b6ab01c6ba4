namespace Sunmerra.Core;

/// <summary>How a task ended.</summary>
public enum TaskOutcome
{
    Completed = 0,
    Failed = 1,
    Skipped = 2,
}

/// <summary>Why a task did not run to its end.</summary>
public enum TaskSkipReason
{
    None = 0,
    Timeout = 1,
    ForceComplete = 2,
    SkillRequirement = 3,
    ProbabilityRoll = 4,
    EmptyInnerTasks = 5,
    ParentChainSkip = 6,
    ContentNotPurchased = 7,
    AlternatingSkip = 8,
    AdSkip = 9,
    EarlyPlaythrough = 10,
    MinimumLevel = 11,
    PassengerConfigDisabled = 12,
    SpecialRequestAdOnlyPath = 13,
    RunOnceConsumed = 14,
    PlacementInactive = 15,
    EditorDebugSkip = 16,
}

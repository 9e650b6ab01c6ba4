using System.Text.Json.Serialization;

namespace Sunmerra.Progress;

/// <summary>What is saved of the seven-day reward.</summary>
public sealed class DailyRewardState
{
    /// <summary>The day of the last claim; -1 for never.</summary>
    public int LastClaimDayNumber { get; set; } = -1;

    /// <summary>Which of the seven days comes next.</summary>
    public int NextClaimDayIndex { get; set; } = 1;

    /// <summary>Days claimed in a row.</summary>
    public int ConsecutiveClaimCount { get; set; }

    /// <summary>The active VIP outfit.</summary>
    public string VipOutfitId { get; set; } = "";

    /// <summary>Flights until it is no longer the active one.</summary>
    public int VipFlightsRemaining { get; set; }

    /// <summary>The latest server time seen.</summary>
    public long LastKnownServerUnix { get; set; }
}

/// <summary>What is saved of the daily tasks.</summary>
public sealed class DailyTaskState
{
    /// <summary>The day for which they were picked; -1 for never.</summary>
    public int RolledDayNumber { get; set; } = -1;

    /// <summary>That day's tasks.</summary>
    public List<DailyTaskInstance> Tasks { get; set; } = [];

    /// <summary>The bonus for all of them was claimed.</summary>
    public bool AllTasksBonusClaimed { get; set; }

    /// <summary>The player has looked at them.</summary>
    public bool HasOpenedPanelToday { get; set; }

    /// <summary>How often they were picked anew.</summary>
    public int RefreshesUsedToday { get; set; }

    /// <summary>The latest server time seen.</summary>
    public long LastKnownServerUnix { get; set; }

    /// <summary>Tasks already offered that day.</summary>
    public List<string> SeenTaskIdsToday { get; set; } = [];
}

/// <summary>One daily task and how far it has come.</summary>
public sealed class DailyTaskInstance
{
    public string TaskId { get; set; } = "";

    /// <summary>What it counts.</summary>
    public DailyTaskType TaskType { get; set; }

    /// <summary>Its goal.</summary>
    public int TargetCount { get; set; }

    /// <summary>The count so far.</summary>
    public int CurrentProgress { get; set; }

    /// <summary>What it pays.</summary>
    public DailyTaskRewardType RewardType { get; set; }

    /// <summary>How much it pays.</summary>
    public int RewardAmount { get; set; }

    /// <summary>It has been paid.</summary>
    public bool Claimed { get; set; }

    [JsonIgnore] public bool IsCompleted => CurrentProgress >= TargetCount;

    [JsonIgnore] public bool CanClaim => IsCompleted && !Claimed;
}

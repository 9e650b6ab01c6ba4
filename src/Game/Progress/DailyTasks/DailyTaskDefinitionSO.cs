using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>What a daily task counts. Saves hold the numbers.</summary>
public enum DailyTaskType
{
    CompleteFlights = 0,
    ServeWater = 1,
    ServeNapkin = 2,
    ServeMeal = 3,
    GreetPassengers = 4,
    FarewellPassengers = 5,
    FixPassengerSeat = 6,
    CloseLuggageLid = 7,
    MakeAnnouncement = 8,
    DeliverSpecialRequest = 9,
}

/// <summary>What a daily task pays: money or gems. Saves hold the numbers.</summary>
public enum DailyTaskRewardType
{
    SoftCurrency = 0,
    HardCurrency = 1,
}

/// <summary>A task that a day may bring.</summary>
public sealed class DailyTaskDefinitionSO : Asset
{
    /// <summary>The key in the save; the asset's name unless given.</summary>
    [Authored] public string TaskId { get => field.Length > 0 ? field : Name; init; } = "";

    /// <summary>What it counts.</summary>
    [Authored] public DailyTaskType TaskType { get; init; }

    /// <summary>The title of its card.</summary>
    [Authored] public string DisplayName { get; init; } = "";

    /// <summary>A note for whoever authors the pool; no player sees it.</summary>
    [Authored] public string Description { get; init; } = "";

    /// <summary>Its picture.</summary>
    [Authored] public Sprite? Icon { get; init; }

    /// <summary>Another picture for as long as it is not done.</summary>
    [Authored] public Sprite? IncompleteIcon { get; init; }

    /// <summary>Its goal.</summary>
    [Authored(Min = 1)] public int TargetCount { get; init; } = 10;

    /// <summary>What it pays.</summary>
    [Authored] public DailyTaskRewardType RewardType { get; init; }

    /// <summary>How much it pays.</summary>
    [Authored(Min = 0)] public int RewardAmount { get; init; } = 10;

    /// <summary>Its chance in the draw, beside those of the others; at 0 it is never drawn.</summary>
    [Authored(Min = 0)] public float Weight { get; init; } = 1;

    public Sprite? GetIcon(bool completed) => completed ? Icon ?? IncompleteIcon : IncompleteIcon ?? Icon;
}

using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>One task in one flow. Several records may hold the same asset.</summary>
public sealed class RuntimeTask(BaseTaskSo task, string groupId = "", bool shouldRunProbability = true)
{
    /// <summary>The task's asset.</summary>
    public BaseTaskSo TaskData { get; } = task;

    /// <summary>The chain that the record is a step of; empty outside a group.</summary>
    public string GroupId { get; } = groupId;

    /// <summary>How the dice fell when the record was made.</summary>
    public bool ShouldRunProbability { get; } = shouldRunProbability;

    /// <summary>First flight on which the record's slot runs; 0 for any.</summary>
    public int SlotMinimumLevel { get; private init; }

    /// <summary>Whether the slot lost its placement window.</summary>
    public bool PlacementSuppressed { get; internal set; }

    /// <summary>Whether the task runs although its skill or supply is missing.</summary>
    public bool RequirementsMissing => RequirementsMissingReason != TaskSkipReason.None;

    /// <summary>Which of the two is missing.</summary>
    public TaskSkipReason RequirementsMissingReason { get; internal set; }

    /// <summary>Whether a skip has jumped to the record, which then starts at once.</summary>
    public bool IgnoreDelay { get; internal set; }

    /// <summary>Whether the record has ended. The first ending wins; all later ones do nothing.</summary>
    public bool Completed { get; internal set; }

    /// <summary>The group whose step it is.</summary>
    internal TaskGroupSO? Group { get; private init; }

    /// <summary>Cancels the body; null until the body has started.</summary>
    internal CancellationTokenSource? Cts { get; set; }

    /// <summary>
    /// An ending from outside that is under way, and that a body ending meanwhile must not overwrite.
    /// </summary>
    internal (TaskOutcome Outcome, TaskSkipReason Reason)? ForcedEnd { get; set; }

    /// <summary>A record whose probability is rolled now.</summary>
    public static RuntimeTask Rolled(BaseTaskSo task, int slotMinimumLevel = 0) =>
        new(task, "", task.RollProbabilityPassed()) { SlotMinimumLevel = slotMinimumLevel };

    /// <summary>The record of a step of this record's group, blocked if the group is.</summary>
    internal RuntimeTask StepOf(BaseTaskSo step, string chain) => new(step, chain, step.RollProbabilityPassed())
    {
        Group = (TaskGroupSO)TaskData,
        RequirementsMissingReason = RequirementsMissingReason,
    };
}

using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>What starts a tutorial.</summary>
public enum TutorialTriggerType { OnTaskStart, OnEvent }

/// <summary>Whether a tutorial waits its turn in the queue, or runs beside it.</summary>
public enum TutorialDisplayMode { Blocking, Inline }

/// <summary>The input that ends a step.</summary>
public enum TutorialStepType { None, MoveInput, LookInput, SelectInput }

/// <summary>One instruction of a tutorial.</summary>
[Authored]
public sealed class TutorialStepDefinition
{
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>Takes the description's place while the on-screen sticks are on, if they are used otherwise.</summary>
    public string StickDescription { get; set; } = "";

    /// <summary>Shown on the task list's tutorial row.</summary>
    public Sprite? Icon { get; set; }

    /// <summary>A step without an input ends at once.</summary>
    public TutorialStepType StepType { get; set; }
}

/// <summary>A short lesson during a flight.</summary>
public sealed class TutorialDefinition : Asset
{
    /// <summary>Stored when it is completed; also the name of the event that starts it, if one does.</summary>
    [Authored] public string TutorialId { get; init; } = Consts.PlayerPrefKeys.Tutorials.MovementTutorial;

    /// <summary>Shown above the task list while it runs.</summary>
    [Authored] public Sprite? HeaderIcon { get; init; }

    /// <summary>What starts it.</summary>
    [Authored] public TutorialTriggerType TriggerType { get; init; } = TutorialTriggerType.OnEvent;

    /// <summary>The name of the task whose start triggers it.</summary>
    [Authored] public string TaskName { get; init; } = "";

    /// <summary>Queued, or run beside the queue. Either way no task starts meanwhile.</summary>
    [Authored] public TutorialDisplayMode DisplayMode { get; init; }

    /// <summary>In order; an empty entry is skipped.</summary>
    [Authored] public TutorialStepDefinition?[] Steps { get; init; } = [];

    public bool IsBlockingDisplayMode => DisplayMode == TutorialDisplayMode.Blocking;

    public bool IsTaskStartTrigger => TriggerType == TutorialTriggerType.OnTaskStart;

    /// <summary>Whether the overlay's popup presents it; the task list presents all others.</summary>
    public bool IsIngamePopupTutorial => TutorialId == Consts.PlayerPrefKeys.Tutorials.MovementTutorial;

    public bool MatchesTask(string incomingTaskName) =>
        IsTaskStartTrigger && !string.IsNullOrWhiteSpace(TaskName) && TaskName == incomingTaskName;

    public bool MatchesEvent(string incomingEventId) =>
        !IsTaskStartTrigger && !string.IsNullOrWhiteSpace(TutorialId) && TutorialId == incomingEventId;
}

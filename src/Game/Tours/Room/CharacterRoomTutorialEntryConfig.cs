using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>What starts a tour of the tablet.</summary>
public enum CharacterRoomTutorialTriggerType { Unlock, PanelOpen }

/// <summary>One tour of the tablet.</summary>
[Authored]
public sealed class CharacterRoomTutorialEntryConfig
{
    /// <summary>Stored when it is over.</summary>
    public string TutorialId { get; init; } = "";

    /// <summary>What starts it.</summary>
    public CharacterRoomTutorialTriggerType TriggerType { get; init; }

    /// <summary>The feature whose unlocking starts it; a panel's tour only waits for that.</summary>
    public string UnlockTriggerKey { get; init; } = "";

    /// <summary>The panel whose opening starts it.</summary>
    public string PanelOpenTriggerKey { get; init; } = "";

    /// <summary>
    /// Finished flights. A feature's tour comes at exactly so many, or with 0 at as many as unlock the feature; a
    /// panel's tour comes from so many on.
    /// </summary>
    public int RequiredPlaythroughCount { get; init; }

    /// <summary>The tours that a panel's tour waits for.</summary>
    public List<string> NeedComplete { get; init; } = [];

    /// <summary>What the guide says.</summary>
    public List<TutorialStep> Steps { get; init; } = [];

    internal bool IsPanelOpenTrigger => TriggerType == CharacterRoomTutorialTriggerType.PanelOpen;

    internal bool IsDueOnOpening() =>
        SaveGameBridge.GetPlaythroughCount() >= RequiredPlaythroughCount
        && (UnlockTriggerKey == "" || SaveGameBridge.IsUiUnlock(UnlockTriggerKey))
        && NeedComplete.TrueForAll(id => string.IsNullOrWhiteSpace(id) || SaveGameBridge.IsTutorialCompleted(id));
}

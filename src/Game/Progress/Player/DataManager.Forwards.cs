using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Progress;

// Old names for what FlightScore, SaveGameBridge and others do. Each only passes the call on; new code calls those.
public sealed partial class DataManager
{
    /// <summary>The running flight's satisfaction.</summary>
    public FlightScore Score => FlightScore.Current;

    /// <summary>The points of one result.</summary>
    public int GetSatisfactionValue(SatisfactionType type) => SatisfactionManager.Instance.GetSatisfactionValue(type);

    /// <inheritdoc cref="FlightScore.Add"/>
    public void UpdateSatisfaction(
        SatisfactionType satisfactionType, SatisfactionRecordSource source = SatisfactionRecordSource.Interaction) =>
        Score.Add(satisfactionType, source);

    /// <inheritdoc cref="FlightScore.AddMany"/>
    public void UpdateSatisfactionByTypeCount(SatisfactionType satisfactionType, int count) =>
        Score.AddMany(satisfactionType, count);

    /// <inheritdoc cref="FlightScore.AddAmount(int, SatisfactionType)"/>
    public void UpdateSatisfaction(int value, SatisfactionType sourceType) => Score.AddAmount(value, sourceType);

    /// <inheritdoc cref="FlightScore.AddAmount(int)"/>
    public void UpdateSatisfaction(int value) => Score.AddAmount(value);

    /// <inheritdoc cref="FlightScore.Expect"/>
    public void BeginSatisfactionOpportunity(SatisfactionType satisfactionType, int expectedCount) =>
        Score.Expect(satisfactionType, expectedCount);

    /// <inheritdoc cref="FlightScore.StopExpecting"/>
    public void EndSatisfactionOpportunity(SatisfactionType satisfactionType, bool applyMissPenalty) =>
        Score.StopExpecting(satisfactionType, applyMissPenalty);

    /// <summary>Whether a task is waiting for results of a type.</summary>
    public bool IsSatisfactionOpportunityActive(SatisfactionType satisfactionType) =>
        Score.Ledger.IsOpen(satisfactionType);

    /// <inheritdoc cref="FlightScore.Reset"/>
    public void ResetTaskFlowSatisfactionData() => Score.Reset();

    /// <summary>The ledger as it stands.</summary>
    public TaskFlowSatisfactionData GetTaskFlowSatisfactionDataView() => Score.View();

    /// <inheritdoc cref="FlightScore.ApproveTicket"/>
    public void RegisterAirportTicketApproved() => Score.ApproveTicket();

    /// <inheritdoc cref="FlightScore.ScoreTickets"/>
    public void ApplyPendingAirportTicketSatisfactionAtFlightStart() => Score.ScoreTickets();

    void DropApprovedTickets() => Score.DropTickets();

    /// <summary>Has the progress written.</summary>
    public void SavePlayerData() => SaveGameBridge.Persist();

    /// <summary>Whether a tutorial or first-time hint is done.</summary>
    public bool IsTutorialCompleted(string? tutorialId) => SaveGameBridge.IsTutorialCompleted(tutorialId);

    /// <summary>Stores a tutorial or first-time hint as done.</summary>
    public void MarkTutorialCompleted(string? tutorialId) => SaveGameBridge.MarkTutorialCompleted(tutorialId);

    /// <summary>The part of a total that was earned inside a level.</summary>
    public int GetRelativeXpForLevel(int level, int totalXp) => LevelProgressionData.RelativeXp(level, totalXp);

    /// <summary>The experience from a level to the next; 1 at the top.</summary>
    public int GetXpSpanForLevel(int level) => LevelProgressionData.XpSpan(level);

    /// <summary>Which pair of celebrities flies next.</summary>
    public int GetCelebrityPairIndex() => SaveGameBridge.GetCelebrityPairIndex();

    /// <summary>False for an unknown key.</summary>
    public bool IsUiUnlocked(string unlockKey) => SaveGameBridge.IsUiUnlock(unlockKey);

    // Nothing here calls what follows.

    /// <inheritdoc cref="FlightScore.EstimatedMax"/>
    public int HudSatisfactionEstimatedMax => Score.EstimatedMax;

    /// <summary>Grows with every change of the ledger.</summary>
    public int SatisfactionFlowRevision => Score.Ledger.Revision;

    /// <summary>Whether every passenger is a result of this type.</summary>
    public static bool IsPerPassengerGreetingFarewellType(SatisfactionType type) =>
        SatisfactionLedger.IsPerPassenger(type);

    /// <summary>The share of its points that a missed result costs.</summary>
    public float GetMissMultiplier(SatisfactionType type) => SatisfactionManager.Instance.GetMissMultiplier(type);

    /// <summary>The points that a missed result costs.</summary>
    public int GetMissPenaltyMagnitude(SatisfactionType type) =>
        SatisfactionManager.Instance.GetMissPenaltyMagnitude(type);

    /// <inheritdoc cref="FlightScore.Miss"/>
    public void UpdateSatisfactionPenaltyByTypeCount(SatisfactionType satisfactionType, int count) =>
        Score.Miss(satisfactionType, count);

    /// <summary>The ledger as it stands, in a copy that later results leave alone.</summary>
    public TaskFlowSatisfactionData GetTaskFlowSatisfactionData() => GetTaskFlowSatisfactionDataView().Copy();

    /// <summary>The saved name, for callers that run before this manager exists.</summary>
    public static string GetPlayerNameFromPrefs() => SaveGameBridge.GetPlayerName();

    /// <summary>Forgets every skill.</summary>
    public void ResetSkillsInEditor() => SkillManager.Instance.ResetAllSkills();

    /// <summary>Level-end screens reached so far.</summary>
    public int GetPlaythroughCount() => SaveGameBridge.GetPlaythroughCount();

    /// <summary>Passes the turn to the next of so many pairs.</summary>
    public void AdvanceCelebrityPairIndex(int pairCount) => SaveGameBridge.AdvanceCelebrityPairIndex(pairCount);
}

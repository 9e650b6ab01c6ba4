using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Progress;

/// <summary>Who reports a satisfaction result.</summary>
public enum SatisfactionRecordSource
{
    /// <summary>The player's dealing with one object or passenger.</summary>
    Interaction = 0,

    /// <summary>A task as a whole.</summary>
    TaskOutcome = 1,
}

// The flight's satisfaction: every result goes into the ledger, into the summary and onto the screen.
public sealed partial class DataManager
{
    readonly SatisfactionLedger ledger = new();
    int pendingAirportApprovedTicketCount;

    /// <summary>What the flight's satisfaction is expected to reach at most; 0 before its flow is known.</summary>
    public int HudSatisfactionEstimatedMax { get; private set; }

    /// <summary>Grows with every change of the ledger.</summary>
    public int SatisfactionFlowRevision => ledger.Revision;

    static FlightEndSummaryTracker Summary => FlightEndSummaryTracker.Instance;

    /// <summary>Whether every passenger is a result of this type.</summary>
    public static bool IsPerPassengerGreetingFarewellType(SatisfactionType type) =>
        SatisfactionLedger.IsPerPassenger(type);

    /// <summary>The points of one result.</summary>
    public int GetSatisfactionValue(SatisfactionType type) => SatisfactionManager.Instance.GetSatisfactionValue(type);

    /// <summary>The share of its points that a missed result costs.</summary>
    public float GetMissMultiplier(SatisfactionType type) => SatisfactionManager.Instance.GetMissMultiplier(type);

    /// <summary>The points that a missed result costs.</summary>
    public int GetMissPenaltyMagnitude(SatisfactionType type) =>
        SatisfactionManager.Instance.GetMissPenaltyMagnitude(type);

    /// <summary>Scores one result, unless it is an interaction whose task will be scored as a whole.</summary>
    public void UpdateSatisfaction(
        SatisfactionType satisfactionType, SatisfactionRecordSource source = SatisfactionRecordSource.Interaction)
    {
        if (source != SatisfactionRecordSource.Interaction || !ledger.IsScoredByItsTask(satisfactionType))
            Register(satisfactionType, 1, "UpdateSatisfaction");
    }

    /// <summary>Scores several results at once.</summary>
    public void UpdateSatisfactionByTypeCount(SatisfactionType satisfactionType, int count)
    {
        if (count >= 1 && GetSatisfactionValue(satisfactionType) != 0)
            Register(satisfactionType, count, $"UpdateSatisfactionByTypeCount x{count}");
    }

    /// <summary>Charges results that never came.</summary>
    public void UpdateSatisfactionPenaltyByTypeCount(SatisfactionType satisfactionType, int count)
    {
        var penalty = GetMissPenaltyMagnitude(satisfactionType);
        if (count < 1 || penalty == 0)
            return;

        Enter(satisfactionType, -count * penalty, count, $"MissPenalty x{count}");
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Scores a plain amount under a type, without counting it as a result.</summary>
    public void UpdateSatisfaction(int value, SatisfactionType sourceType)
    {
        if (value == 0)
            return;

        Summary.RecordSatisfactionEvent(sourceType, value, value >= 0);
        SatisfactionManager.Instance.UpdateSatisfaction(value);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Scores a plain amount that belongs to no type.</summary>
    public void UpdateSatisfaction(int value)
    {
        Summary.RecordSatisfactionValue(value);
        SatisfactionManager.Instance.UpdateSatisfaction(value);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Notes that a task expects so many results of a type.</summary>
    public void BeginSatisfactionOpportunity(SatisfactionType satisfactionType, int expectedCount)
    {
        ledger.Open(satisfactionType, expectedCount);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Ends a task's wait for results, charging those that never came if asked to.</summary>
    public void EndSatisfactionOpportunity(SatisfactionType satisfactionType, bool applyMissPenalty)
    {
        var missing = ledger.Close(satisfactionType);
        if (applyMissPenalty && missing > 0)
            UpdateSatisfactionPenaltyByTypeCount(satisfactionType, missing);
    }

    /// <summary>Whether a task is waiting for results of a type.</summary>
    public bool IsSatisfactionOpportunityActive(SatisfactionType satisfactionType) => ledger.IsOpen(satisfactionType);

    /// <summary>Clears the ledger for a new flight.</summary>
    public void ResetTaskFlowSatisfactionData()
    {
        ledger.Reset();
        HudSatisfactionEstimatedMax = 0;
    }

    /// <summary>Sizes the satisfaction bar for a flight, given the type of every task that is scored.</summary>
    internal void RegisterPotential(IEnumerable<SatisfactionType> potentialTypes, IEnumerable<SatisfactionType> scored)
    {
        ledger.SetPotentialTypes(potentialTypes);

        var estimate = scored.Sum(type => Math.Abs(GetSatisfactionValue(type)));
        var minimum = Math.Max(1, SatisfactionManager.Instance.MinimumFlightSatisfactionPotential);
        HudSatisfactionEstimatedMax = Math.Max(estimate, minimum);

        var authored = LevelManager.InstanceIfExists?.ActiveLevel?.MaxSatisfactionPotential ?? 0;
        Summary.InitializeSatisfactionProgress(0, HudSatisfactionEstimatedMax, authored);
    }

    /// <summary>Notes that one more result of a type has become possible.</summary>
    internal void RegisterActivatedPotential(SatisfactionType satisfactionType)
    {
        ledger.Activate(satisfactionType, 1);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>The ledger as it stands.</summary>
    public TaskFlowSatisfactionData GetTaskFlowSatisfactionDataView() => ledger.View(GetSatisfactionValue);

    /// <summary>The ledger as it stands, in a copy that later results leave alone.</summary>
    public TaskFlowSatisfactionData GetTaskFlowSatisfactionData() => GetTaskFlowSatisfactionDataView().Copy();

    /// <summary>Notes a ticket approved at the gate; it is scored when the flight starts.</summary>
    public void RegisterAirportTicketApproved() => pendingAirportApprovedTicketCount++;

    /// <summary>Scores the tickets approved at the gate.</summary>
    public void ApplyPendingAirportTicketSatisfactionAtFlightStart()
    {
        var tickets = pendingAirportApprovedTicketCount;
        pendingAirportApprovedTicketCount = 0;
        UpdateSatisfactionByTypeCount(SatisfactionType.ApproveTicket, tickets);
    }

    void Register(SatisfactionType type, int count, string reason)
    {
        var total = GetSatisfactionValue(type) * count;
        Enter(type, total, count, reason);
        EventManager.Trigger(
            Consts.EventNames.SatisfactionRegistered, new SatisfactionRegistered(type, total >= 0, count));
        Summary.PublishSatisfactionProgressChanged();
    }

    void Enter(SatisfactionType type, int total, int count, string reason)
    {
        var isSuccess = total >= 0;
        if (!isSuccess)
            Log.Info($"[XPLoss] type={type} value={total} reason={reason}");

        Summary.RecordSatisfactionEvent(type, total, isSuccess, isSuccess ? count : 0, isSuccess ? 0 : count);
        ledger.Enter(type, isSuccess, count);
        SatisfactionManager.Instance.UpdateSatisfaction(total);
    }
}

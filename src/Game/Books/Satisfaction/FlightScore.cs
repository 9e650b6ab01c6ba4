using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>A flight's satisfaction: every result goes into the ledger, into the summary and onto the screen.</summary>
public sealed class FlightScore
{
    /// <summary>The player looks round the cabin before the gate's points fly through the picture.</summary>
    const float FirstLookSeconds = 5;

    int approvedTickets;

    /// <summary>The running flight's satisfaction.</summary>
    public static FlightScore Current => World.Local<FlightScore>();

    /// <summary>Which results were possible, which came and which did not.</summary>
    public SatisfactionLedger Ledger { get; } = new();

    /// <summary>What the satisfaction is expected to reach at most; 0 before the flight's flow is known.</summary>
    public int EstimatedMax { get; private set; }

    static SatisfactionManager Points => SatisfactionManager.Instance;

    static FlightEndSummaryTracker Summary => FlightEndSummaryTracker.Instance;

    /// <summary>The ledger as it stands, with what each result is worth.</summary>
    public TaskFlowSatisfactionData View() => Ledger.View(Points.GetSatisfactionValue);

    /// <summary>Scores one result, unless it is an interaction whose task will be scored as a whole.</summary>
    public void Add(
        SatisfactionType type, SatisfactionRecordSource source = SatisfactionRecordSource.Interaction)
    {
        if (source != SatisfactionRecordSource.Interaction || !Ledger.IsScoredByItsTask(type))
            Register(type, 1, "UpdateSatisfaction");
    }

    /// <summary>Scores several results at once.</summary>
    /// <param name="type">What was done.</param>
    /// <param name="count">How often.</param>
    /// <param name="delay">Seconds after which the points are shown.</param>
    public void AddMany(SatisfactionType type, int count, float delay = 0)
    {
        if (count >= 1 && Points.GetSatisfactionValue(type) != 0)
            Register(type, count, $"UpdateSatisfactionByTypeCount x{count}", delay);
    }

    /// <summary>Charges results that never came.</summary>
    public void Miss(SatisfactionType type, int count)
    {
        var penalty = Points.GetMissPenaltyMagnitude(type);
        if (count < 1 || penalty == 0) return;
        var missed = Points.Settings.GetSatisfactionDisplayName(type) ?? $"{type}";
        Enter(type, -count * penalty, count, $"MissPenalty x{count}", missed);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>
    /// Scores a plain amount under a type. Nobody hears of a result then, so no daily task can count it.
    /// </summary>
    public void AddAmount(int value, SatisfactionType type)
    {
        if (value == 0) return;
        Summary.RecordSatisfactionEvent(type, value, value >= 0);
        Points.UpdateSatisfaction(value);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Scores a plain amount that belongs to no type.</summary>
    public void AddAmount(int value)
    {
        Summary.RecordSatisfactionValue(value);
        Points.UpdateSatisfaction(value);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Notes that a task expects so many results of a type.</summary>
    public void Expect(SatisfactionType type, int count)
    {
        Ledger.Open(type, count);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Ends a task's wait for results, charging those that never came if asked to.</summary>
    public void StopExpecting(SatisfactionType type, bool chargeMissing)
    {
        var missing = Ledger.Close(type);
        if (chargeMissing) Miss(type, missing);
    }

    /// <summary>Clears the ledger for a new flight.</summary>
    public void Reset()
    {
        Ledger.Reset();
        EstimatedMax = 0;
    }

    /// <summary>Sizes the satisfaction bar for a flight.</summary>
    /// <param name="potentialTypes">All that its tasks can produce.</param>
    /// <param name="scored">The type of every task that is scored.</param>
    /// <param name="authoredMax">The level's own end of the bar; 0 when it has none.</param>
    public void Plan(
        IEnumerable<SatisfactionType> potentialTypes, IEnumerable<SatisfactionType> scored, int authoredMax)
    {
        Ledger.SetPotentialTypes(potentialTypes);
        var estimate = scored.Sum(type => Math.Abs(Points.GetSatisfactionValue(type)));
        EstimatedMax = Math.Max(estimate, Math.Max(1, Points.MinimumFlightSatisfactionPotential));
        Summary.InitializeSatisfactionProgress(0, EstimatedMax, authoredMax);
    }

    /// <summary>For a scene without a flow, in which nothing can be scored.</summary>
    public void PlanNothing()
    {
        Ledger.SetPotentialTypes([]);
        EstimatedMax = 0;
    }

    /// <summary>Notes that one more result of a type has become possible.</summary>
    public void MakePossible(SatisfactionType type)
    {
        Ledger.Activate(type, 1);
        Summary.PublishSatisfactionProgressChanged();
    }

    /// <summary>Notes a ticket approved at the gate; it is scored when the flight starts.</summary>
    public void ApproveTicket() => approvedTickets++;

    /// <summary>Forgets the tickets of an earlier visit to the gate.</summary>
    public void DropTickets() => approvedTickets = 0;

    /// <summary>Scores the tickets approved at the gate.</summary>
    public void ScoreTickets()
    {
        var tickets = approvedTickets;
        DropTickets();
        AddMany(SatisfactionType.ApproveTicket, tickets, FirstLookSeconds);
    }

    void Register(SatisfactionType type, int count, string reason, float delay = 0)
    {
        var total = Points.GetSatisfactionValue(type) * count;
        Enter(type, total, count, reason, delay: delay);
        EventManager.Trigger(new SatisfactionRegistered(type, total >= 0, count));
        Summary.PublishSatisfactionProgressChanged();
    }

    void Enter(
        SatisfactionType type, int total, int count, string reason, string? missed = null, float delay = 0)
    {
        var isSuccess = total >= 0;
        if (!isSuccess) Log.Info($"[XPLoss] type={type} value={total} reason={reason}");
        Summary.RecordSatisfactionEvent(type, total, isSuccess, isSuccess ? count : 0, isSuccess ? 0 : count);
        Ledger.Enter(type, isSuccess, count);
        Points.UpdateSatisfaction(total, missed, delay);
    }
}

/// <summary>Who reports a satisfaction result.</summary>
public enum SatisfactionRecordSource
{
    /// <summary>The player's dealing with one object or passenger.</summary>
    Interaction = 0,

    /// <summary>A task as a whole.</summary>
    TaskOutcome = 1,
}

using Sunmerra.Core;
using static Sunmerra.Core.SatisfactionType;

namespace Sunmerra.Books;

/// <summary>Counts, for one flight, which results were made possible, which came and which did not.</summary>
public sealed class SatisfactionLedger
{
    readonly HashSet<SatisfactionType> potentialTypes = [];
    readonly Dictionary<SatisfactionType, int> activated = [];
    readonly Dictionary<SatisfactionType, int> successes = [];
    readonly Dictionary<SatisfactionType, int> failures = [];

    /// <summary>For every open opportunity, how many results it still expects.</summary>
    readonly Dictionary<SatisfactionType, int> outstanding = [];

    /// <summary>Grows with every change, so that readers know when to look again.</summary>
    public int Revision { get; private set; }

    /// <summary>Whether every passenger is a result of this type.</summary>
    public static bool IsPerPassenger(SatisfactionType type) => type is Greeting or Farewell;

    /// <summary>Whether every occurrence of this type adds to what was possible.</summary>
    public static bool IsEmergency(SatisfactionType type) =>
        type is ExtinguishFire or TurbulenceFirstAid or GiveVomitBag or PilotFirstAidKit
            or CalmNervousPassenger or VerifyBoardingPass or ResolveCabinTemperature;

    /// <summary>Whether an interaction of this type is left unscored, because its task is scored as a whole.</summary>
    public bool IsScoredByItsTask(SatisfactionType type) =>
        !IsManual(type) && !IsEmergency(type) && potentialTypes.Contains(type);

    /// <summary>Whether a task is waiting for results of this type.</summary>
    public bool IsOpen(SatisfactionType type) => outstanding.ContainsKey(type);

    /// <summary>Forgets the counts of the last flight.</summary>
    public void Reset()
    {
        activated.Clear();
        successes.Clear();
        failures.Clear();
        outstanding.Clear();
        Revision++;
    }

    /// <summary>Notes the types that the flight's tasks can produce.</summary>
    public void SetPotentialTypes(IEnumerable<SatisfactionType> types)
    {
        potentialTypes.Clear();
        potentialTypes.UnionWith(types);
        Revision++;
    }

    /// <summary>Notes that so many more results have become possible.</summary>
    public void Activate(SatisfactionType type, int count) => Add(activated, type, count);

    /// <summary>Enters results, and counts them against the open opportunity of their type.</summary>
    public void Enter(SatisfactionType type, bool isSuccess, int count)
    {
        Add(isSuccess ? successes : failures, type, count);
        if (IsOpen(type))
            outstanding[type] -= count;
    }

    /// <summary>Opens an opportunity, in place of any of its type that is still open.</summary>
    public void Open(SatisfactionType type, int expectedCount)
    {
        // The task that opens it has already registered one result by starting.
        if (IsManual(type))
            Activate(type, activated.ContainsKey(type) ? expectedCount - 1 : expectedCount);
        else if (IsEmergency(type))
            Activate(type, expectedCount);

        outstanding[type] = Math.Max(0, expectedCount);
        Revision++;
    }

    /// <summary>Closes an opportunity and returns how many of its results never came.</summary>
    public int Close(SatisfactionType type)
    {
        Revision++;
        return outstanding.Remove(type, out var missing) ? Math.Max(0, missing) : 0;
    }

    /// <summary>The live counts, valued with the points of each type.</summary>
    public TaskFlowSatisfactionData View(Func<SatisfactionType, int> pointsOf) => new(
        potentialTypes,
        activated,
        activated.Sum(entry => entry.Value * Math.Abs(pointsOf(entry.Key))),
        successes,
        failures,
        Revision);

    static bool IsManual(SatisfactionType type) => IsPerPassenger(type) || type == CollectTrash;

    void Add(Dictionary<SatisfactionType, int> counts, SatisfactionType type, int amount)
    {
        if (amount < 1)
            return;

        counts[type] = counts.GetValueOrDefault(type) + amount;
        Revision++;
    }
}

/// <summary>The ledger as its readers see it. The collections are the live ones and go on changing.</summary>
public readonly record struct TaskFlowSatisfactionData(
    IReadOnlyCollection<SatisfactionType> PotentialTypes,
    IReadOnlyDictionary<SatisfactionType, int> ActivatedPotentialCounts,
    int ActivatedPotentialTotalXp,
    IReadOnlyDictionary<SatisfactionType, int> SuccessCounts,
    IReadOnlyDictionary<SatisfactionType, int> FailCounts,
    int Revision)
{
    /// <summary>The same numbers in collections of their own.</summary>
    public TaskFlowSatisfactionData Copy() => this with
    {
        PotentialTypes = [.. PotentialTypes],
        ActivatedPotentialCounts = ActivatedPotentialCounts.ToDictionary(),
        SuccessCounts = SuccessCounts.ToDictionary(),
        FailCounts = FailCounts.ToDictionary(),
    };
}

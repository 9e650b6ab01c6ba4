using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>The authored work of one scene: its tasks in order, and the ways it varies from flight to flight.</summary>
public sealed class TaskFlowSO : Asset
{
    /// <summary>A plain list of tasks, enough for a flow without windows. Read only when there are no slots.</summary>
    [Authored] BaseTaskSo?[] tasks = [];

    /// <summary>The slots, in order.</summary>
    [Authored] public FlowTaskEntry?[] FlowEntries { get; set; } = [];

    /// <summary>Slots that trade places from one flight to the next.</summary>
    [Authored] public ReorderWindow?[] ReorderWindows { get; init; } = [];

    /// <summary>Bundles of slots of which only one runs in a flight.</summary>
    [Authored] public PlacementWindow?[] PlacementWindows { get; init; } = [];

    /// <summary>The tasks in slot order; an empty slot gives null.</summary>
    public BaseTaskSo?[] Tasks => FlowEntries.Length > 0 ? [.. FlowEntries.Select(entry => entry?.Task)] : tasks;

    /// <summary>Whether the flow has a reorder window.</summary>
    public bool HasReorderProfiles => ReorderWindows.Length > 0;

    /// <summary>Whether the flow has a placement window.</summary>
    public bool HasPlacementWindows => PlacementWindows.Length > 0;

    /// <summary>Whether the flow differs from flight to flight.</summary>
    public bool HasFlowVariants => HasReorderProfiles || HasPlacementWindows;

    /// <summary>Everything that the outcomes of the flow's tasks can score.</summary>
    public HashSet<SatisfactionType> GetPotentialSatisfactionTypes() =>
        [.. TaskGroupSO.Unfold(Tasks).Where(task => task.HasSatisfactionType).Select(task => task.SatisfactionType)];

    /// <summary>Whether a task of this kind is anywhere in the flow, inside groups too.</summary>
    public bool ContainsTaskOfType<T>() where T : BaseTaskSo => TaskGroupSO.Unfold(Tasks).Any(task => task is T);

    /// <summary>
    /// Whether any task, also inside a group, is about the objects of a class, for somebody who has finished so many
    /// flights.
    /// </summary>
    public bool Targets(string className, int variant) =>
        TaskGroupSO.Unfold(TasksInTurn(variant)).Any(task => task.TargetObjectTypeName == className);

    /// <summary>The tasks without those that a placement window lets rest after so many flights.</summary>
    public IEnumerable<BaseTaskSo?> TasksInTurn(int variant)
    {
        var resting = PlacementWindows.SelectMany(window => window?.KeysAtRest(variant) ?? []).ToHashSet();
        return resting.Count == 0
            ? Tasks
            : FlowEntries.Where(entry => !resting.Contains(entry?.SlotKey ?? "")).Select(entry => entry?.Task);
    }

    /// <summary>Copies the slots' tasks into the plain list.</summary>
    public void SyncTasksMirror() => tasks = Tasks;

    public override void Check(Problems problems)
    {
        if (HasFlowVariants && !TaskFlowOrderProfileValidator.TryValidateFlow(this, out var message))
            problems.Add("windows", message);

        var empty = Array.IndexOf(Tasks, null);
        problems.Require(empty < 0, nameof(tasks), $"slot {empty} has no task");

        // Rows are keyed by name, so two tasks of one name would write into each other's row.
        var named = TaskGroupSO.Unfold(Tasks).Distinct().Where(task => task.TaskName.Length > 0);
        foreach (var twins in named.GroupBy(task => task.TaskName).Where(tasksOfName => tasksOfName.Count() > 1))
            problems.Add(nameof(tasks), $"several tasks are called '{twins.Key}'");
    }

    /// <summary>One slot of a flow.</summary>
    [Authored]
    public sealed class FlowTaskEntry
    {
        /// <summary>What runs in the slot.</summary>
        public BaseTaskSo? Task { get; init; }

        /// <summary>What windows call the slot; unique within the flow. Slots that no window names need none.</summary>
        public string SlotKey { get; set; } = "";

        /// <summary>First flight on which the slot runs; 0 for any.</summary>
        public int MinimumLevel { get; init; }
    }

    /// <summary>A few slots whose places stay while their tasks trade them.</summary>
    [Authored]
    public sealed class ReorderWindow
    {
        /// <summary>The window's name in log lines.</summary>
        public string Id { get; init; } = "";

        /// <summary>The slots that trade places.</summary>
        public string[] MovableSlotKeys { get; set; } = [];

        /// <summary>How many profiles the generator makes.</summary>
        public int ProfileGenerationCount { get; init; } = 4;

        /// <summary>The orders that flights take in turn.</summary>
        public OrderProfile?[] Profiles { get; set; } = [];
    }

    /// <summary>One order of a reorder window's slots.</summary>
    [Authored]
    public sealed class OrderProfile
    {
        /// <summary>The window's keys in the order in which they run.</summary>
        public string[] OrderedSlotKeys { get; set; } = [];
    }

    /// <summary>Candidates of which flights take one in turn; the slots of the others are skipped.</summary>
    [Authored]
    public sealed class PlacementWindow
    {
        /// <summary>The window's name in log lines.</summary>
        public string Id { get; init; } = "";

        public PlacementCandidateBundle?[] CandidateBundles { get; init; } = [];

        /// <summary>Whether there is anything to choose between.</summary>
        public bool HasCandidates => CandidateBundles.Length > 1;

        /// <summary>The candidate whose turn it is after so many flights; null for an empty one.</summary>
        public PlacementCandidateBundle? InTurn(int variant) => CandidateBundles[variant % CandidateBundles.Length];

        /// <summary>The keys of the slots that rest meanwhile.</summary>
        public IEnumerable<string> KeysAtRest(int variant) => !HasCandidates ? []
            : CandidateBundles.SelectMany(bundle => bundle?.Keys ?? []).Except(InTurn(variant)?.Keys ?? []);
    }

    /// <summary>The slots of one candidate.</summary>
    [Authored]
    public sealed class PlacementCandidateBundle
    {
        public string[] SlotKeys { get; set; } = [];

        /// <summary>Those that name a slot.</summary>
        public IEnumerable<string> Keys => SlotKeys.Where(key => !string.IsNullOrWhiteSpace(key));
    }
}

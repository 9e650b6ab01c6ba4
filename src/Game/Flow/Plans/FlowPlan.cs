/*
 * Rolls each slot of a flow into a record, marks the records whose placement variant rests on this
 * flight, then moves records between slots as the reorder windows ask. Build is the way in, and
 * the steps share one array of records and one map from slot key to authored position. That map is
 * not updated when records move, so placement has to run before reordering, or a key would lead to
 * another slot's record.
 */
using static Sunmerra.Flow.TaskFlowSO;

namespace Sunmerra.Flow;

/// <summary>
/// Turns a flow into this flight's list of records: the dice are rolled, and each window takes the variant whose turn
/// it is. A window is checked first and then applied whole, so a faulty one leaves the authored order as it is.
/// </summary>
public sealed class FlowPlan
{
    readonly TaskFlowSO flow;
    readonly int variant;
    readonly Dictionary<string, int> positions;

    // One element per slot, empty slots too, so that a key's position always finds its record.
    readonly RuntimeTask?[] records;

    FlowPlan(TaskFlowSO flow, int variant)
    {
        this.flow = flow;
        this.variant = variant;
        positions = TaskFlowSlotResolver.BuildIndexBySlotKey(flow.FlowEntries);
        // A flow without entries falls back to its plain task list, whose records get no slot
        // minimum level.
        records = flow.FlowEntries.Length > 0
            ? [.. flow.FlowEntries.Select(RecordOfSlot)]
            : [.. flow.Tasks.Select(task => task is null ? null : RuntimeTask.Rolled(task))];
    }

    /// <summary>The records of a flow in run order, for a player who has finished so many flights.</summary>
    public static List<RuntimeTask> Build(TaskFlowSO flow, int variantIndex)
    {
        // The variant must not be negative, as its remainder serves as an array index.
        var plan = new FlowPlan(flow, variantIndex);
        plan.ApplyAll(flow.PlacementWindows, plan.TryPlace, "placement");
        plan.ApplyAll(flow.ReorderWindows, plan.TryReorder, "reorder");
        // Empty slots drop out only here, once positions no longer matter; suppressed records stay
        // in the list with their mark.
        return [.. plan.records.OfType<RuntimeTask>()];
    }

    RuntimeTask? RecordOfSlot(FlowTaskEntry? entry, int position)
    {
        if (entry?.Task is { } task) return RuntimeTask.Rolled(task, slotMinimumLevel: entry.MinimumLevel);
        Log.Error($"TaskFlow '{flow.Name}' has an empty task slot at index {position}; skipping slot.");
        return null;
    }

    void ApplyAll<T>(T?[] windows, Func<T?, int, bool> tryApply, string sort)
    {
        var isAnyApplied = false;
        // The operator does not short-circuit, so later windows are still tried after one has been
        // applied.
        foreach (var (position, window) in windows.Index()) isAnyApplied |= tryApply(window, position);
        if (windows.Length > 0 && !isAnyApplied) Refuse($"No {sort} window applied on flow '{flow.Name}'.");
    }

    bool TryPlace(PlacementWindow? window, int position)
    {
        if (window is not { HasCandidates: true })
            return Refuse($"Placement window '{Label(window?.Id, position)}' has fewer than 2 candidates; skipping.");

        // Used only in messages; the window picks its own keys from the variant.
        var chosen = variant % window.CandidateBundles.Length;
        var kept = window.InTurn(variant)?.Keys.Distinct().Count() ?? 0;
        if (kept == 0) return Refuse($"Placement window '{window.Id}' candidate {chosen} is empty; skipping.");

        var resting = window.KeysAtRest(variant).ToArray();
        var suppressed = TaskFlowSlotResolver.ResolveIndices(positions, resting, out var unknown);
        if (unknown is not null) return Refuse($"Window '{window.Id}' could not resolve slotKey '{unknown}'.");

        Log.Info($"[TaskRunner] Applying placement on window '{window.Id}': "
            + $"active candidate {chosen} ({kept} slot(s)).");
        // The record is marked rather than removed, which keeps the positions behind it valid.
        foreach (var slot in suppressed) records[slot]?.PlacementSuppressed = true;
        return true;
    }

    bool TryReorder(ReorderWindow? window, int position)
    {
        if (window is not { Profiles.Length: > 0 })
            return Refuse($"Reorder window '{Label(window?.Id, position)}' has no profiles; skipping.");

        // With 3 profiles, variant 4 takes profile 1; the length check above rules out a division
        // by zero.
        var chosen = variant % window.Profiles.Length;
        Log.Info($"[TaskRunner] Applying reorder profile {chosen} (saved index {variant}, "
            + $"profileCount {window.Profiles.Length}) on window '{window.Id}' in flow '{flow.Name}'.");

        var name = $"Window '{window.Id}'";
        if (window.Profiles[chosen] is not { OrderedSlotKeys: var order })
            return Refuse($"{name} profile [{chosen}] is null; skipping.");
        if (order.Length == 0) return Refuse($"{name} profile [{chosen}] has no orderedSlotKeys; skipping.");

        var places = TaskFlowSlotResolver.ResolveIndices(positions, window.MovableSlotKeys, out var unknown);
        if (unknown is not null) return Refuse($"{name} could not resolve movableSlotKey '{unknown}'.");
        if (places.Count == 0) return Refuse($"{name} slot error: movable slot indices are empty.");
        if (TaskFlowOrderProfileValidator.Mismatch(window.MovableSlotKeys, order) is { } mismatch)
            return Refuse($"{name} profile [{chosen}]: {mismatch}");

        // Copied before the first write, since a lazy read would pick up records already
        // overwritten. With keys a, b, c at 2, 5, 7 and the order c, a, b, slots 2, 5, 7 receive
        // the records from 7, 2, 5; slots in between keep theirs.
        var moved = order.Select(key => records[positions[key]]).ToArray();
        foreach (var (place, record) in places.Order().Zip(moved)) records[place] = record;
        return true;
    }

    static string Label(string? id, int position) => string.IsNullOrEmpty(id) ? $"{position}" : id;

    /// <summary>
    /// Returns false so that a caller can log and give up in one statement.
    /// </summary>
    static bool Refuse(string reason)
    {
        Log.Warning("[TaskRunner] " + reason);
        return false;
    }
}

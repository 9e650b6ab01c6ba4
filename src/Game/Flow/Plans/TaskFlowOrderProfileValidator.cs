/*
 * Finds the first thing that makes a flow's reorder and placement windows unusable and puts it
 * into one message. TryValidateFlow has the flow's slot keys repaired, then builds a validator for
 * that single check, which maps each key to its task. Faults and its two overloads are lazy
 * iterators that run only as far as the first message: reorder windows, then placement windows,
 * then keys that both kinds claim. The window checks record claimed keys as they go, so their
 * order matters.
 */
using static Sunmerra.Flow.TaskFlowSO;

namespace Sunmerra.Flow;

/// <summary>Checks that a flow's windows agree with its slots and with each other.</summary>
public sealed class TaskFlowOrderProfileValidator
{
    readonly TaskFlowSO flow;
    readonly Dictionary<string, BaseTaskSo?> taskByKey;
    readonly HashSet<string> reorderedKeys = [];
    /// <summary>
    /// Key to the Id of the placement window that claimed it, so that a clash can name both
    /// windows.
    /// </summary>
    readonly Dictionary<string, string> placementWindowByKey = [];

    TaskFlowOrderProfileValidator(TaskFlowSO flow)
    {
        this.flow = flow;
        // ToDictionary throws on a repeated key, so EnsureFlowEntryKeys must have run before. A
        // slot without a task stays in the map with null, which keeps an unknown key apart from a
        // missing task.
        taskByKey = flow.FlowEntries.ToDictionary(entry => entry!.SlotKey, entry => entry!.Task);
    }

    /// <summary>
    /// Whether the windows are sound; if not, the first fault. Slots without a key of their own get one.
    /// </summary>
    public static bool TryValidateFlow(TaskFlowSO? flow, out string message)
    {
        // This changes the flow: an empty slot list is filled from the plain tasks, and null slots
        // become empty ones. Of two slots with one key the later gets a new key, so windows that
        // use the old one mean the earlier slot.
        flow?.EnsureFlowEntryKeys();
        message = flow is null ? "Flow is null." : new TaskFlowOrderProfileValidator(flow).Faults().FirstOrDefault("");
        return message.Length == 0;
    }

    // Only the first fault is ever asked for, so each check may rely on those before it.
    IEnumerable<string> Faults()
    {
        if (!flow.HasFlowVariants) yield return "No reorder or placement windows configured.";
        if (flow.FlowEntries.Length == 0) yield return "Flow has no entries.";

        var ofWindows = Enumerable.Concat(
            flow.ReorderWindows.SelectMany((window, index) =>
                window is null ? [$"Reorder window [{index}] is null."] : Faults(window)),
            flow.PlacementWindows.SelectMany((window, index) =>
                window is null ? [$"Placement window [{index}] is null."] : Faults(window)));
        foreach (var fault in ofWindows) yield return fault;

        // The claimed keys are complete only here, once the loop above has gone through all
        // windows without a fault.
        foreach (var key in reorderedKeys.Where(placementWindowByKey.ContainsKey))
            yield return $"slotKey '{key}' is used by both a reorder window and a placement window.";
    }

    IEnumerable<string> Faults(ReorderWindow window)
    {
        var (name, keys) = ($"Reorder window '{window.Id}'", window.MovableSlotKeys);
        if (keys.Length == 0) yield return $"{name} has no movableSlotKeys.";
        if (FirstBlankOrRepeated(keys) is { } repeated)
            yield return $"{name} has duplicate movableSlotKey '{repeated}'.";

        var tasks = new HashSet<BaseTaskSo>();
        foreach (var key in keys)
        {
            if (!taskByKey.TryGetValue(key, out var task)) yield return $"{name} references unknown slotKey '{key}'.";
            // Repeats within this window were ruled out above, so a key that is already in the set
            // belongs to another window.
            if (!reorderedKeys.Add(key)) yield return $"slotKey '{key}' is used by multiple reorder windows.";
            if (task is null) yield return $"{name} slotKey '{key}' points to a null task.";
            else if (!tasks.Add(task))
                yield return $"{name} contains duplicate task '{task.Name}' across movableSlotKeys.";
        }

        if (window.Profiles.Length == 0) yield return $"{name} has no profiles.";
        foreach (var (index, profile) in window.Profiles.Index())
        {
            if (profile is not { OrderedSlotKeys.Length: > 0 })
                yield return $"{name} profile [{index}] has no orderedSlotKeys.";
            else if (Mismatch(keys, profile.OrderedSlotKeys) is { } mismatch)
                yield return $"{name} profile [{index}]: {mismatch}";
        }
    }

    IEnumerable<string> Faults(PlacementWindow window)
    {
        var name = $"Placement window '{window.Id}'";
        if (!window.HasCandidates) yield return $"{name} needs at least 2 candidates.";
        foreach (var (index, bundle) in window.CandidateBundles.Index())
        {
            if (bundle is not { SlotKeys.Length: > 0 }) yield return $"{name} bundle [{index}] has no slotKeys.";
        }

        // A null bundle was reported in the loop above, which ends the enumeration, so none gets
        // this far.
        var keys = window.CandidateBundles.SelectMany(bundle => bundle!.SlotKeys).ToArray();
        if (FirstBlankOrRepeated(keys) is { } repeated)
            yield return $"{name} has duplicate slotKey '{repeated}' across bundles.";
        foreach (var key in keys)
        {
            if (!taskByKey.TryGetValue(key, out var task)) yield return $"{name} references unknown slotKey '{key}'.";
            if (task is null) yield return $"{name} candidate slotKey '{key}' references a null task.";
            if (placementWindowByKey.TryGetValue(key, out var owner))
                yield return $"slotKey '{key}' is used by placement windows '{owner}' and '{window.Id}'.";
            placementWindowByKey[key] = window.Id;
        }
    }

    /// <summary>Why a profile is not the movable keys in some order; null when it is.</summary>
    internal static string? Mismatch(string[] movable, string[] ordered)
    {
        if (ordered.Length != movable.Length)
            return $"orderedSlotKeys length {ordered.Length} does not match movableSlotKeys length {movable.Length}.";
        // Sorting makes the order irrelevant but still counts repeats: for movable a, b, c the
        // profile c, a, b matches, while a, a, b has the right length and fails.
        return movable.Order(StringComparer.Ordinal).SequenceEqual(ordered.Order(StringComparer.Ordinal))
            ? null
            : "orderedSlotKeys does not contain the same slotKey set as movableSlotKeys.";
    }

    /// <summary>
    /// Null means that all keys are usable. A blank key comes back as "(empty)", so callers need
    /// only test for null; a, b, a gives a.
    /// </summary>
    static string? FirstBlankOrRepeated(string[] keys)
    {
        var seen = new HashSet<string>();
        foreach (var key in keys)
        {
            if (string.IsNullOrWhiteSpace(key)) return "(empty)";
            if (!seen.Add(key)) return key;
        }
        return null;
    }
}

using static Sunmerra.Flow.TaskFlowSO;

namespace Sunmerra.Flow;

/// <summary>What an author does to a flow: keys for its slots, orders for its windows, a verdict on both.</summary>
public static class TaskFlowAuthoring
{
    /// <summary>Turns a plain list of tasks into slots.</summary>
    public static void EnsureFlowEntriesInitialized(this TaskFlowSO flow)
    {
        if (flow.FlowEntries.Length > 0) return;
        flow.FlowEntries = Array.ConvertAll(
            flow.Tasks, task => new FlowTaskEntry { Task = task, SlotKey = TaskFlowSlotResolver.CreateSlotKey() });
    }

    /// <summary>Gives a new key to every slot that has none or repeats an earlier one.</summary>
    public static void EnsureFlowEntryKeys(this TaskFlowSO flow)
    {
        flow.EnsureFlowEntriesInitialized();
        var seen = new HashSet<string>();
        for (var position = 0; position < flow.FlowEntries.Length; position++)
        {
            var entry = flow.FlowEntries[position] ??= new FlowTaskEntry();
            if (string.IsNullOrWhiteSpace(entry.SlotKey) || !seen.Add(entry.SlotKey))
                entry.SlotKey = TaskFlowSlotResolver.CreateSlotKey();
        }
    }

    /// <summary>Brings keys and the plain list in step after an edit.</summary>
    public static void OnValidate(this TaskFlowSO flow)
    {
        flow.EnsureFlowEntryKeys();
        flow.SyncTasksMirror();
    }

    /// <summary>Takes the keys of slots that are gone out of all windows.</summary>
    public static void PruneVariantWindowsMissingSlotKeys(this TaskFlowSO flow)
    {
        var positions = TaskFlowSlotResolver.BuildIndexBySlotKey(flow.FlowEntries);
        string[] Known(string[] keys) => [.. keys.Where(positions.ContainsKey)];

        foreach (var window in flow.ReorderWindows.OfType<ReorderWindow>())
        {
            window.MovableSlotKeys = Known(window.MovableSlotKeys);
            foreach (var profile in window.Profiles.OfType<OrderProfile>())
                profile.OrderedSlotKeys = Known(profile.OrderedSlotKeys);
        }
        var bundles = flow.PlacementWindows.SelectMany(window => window?.CandidateBundles ?? []);
        foreach (var bundle in bundles.OfType<PlacementCandidateBundle>()) bundle.SlotKeys = Known(bundle.SlotKeys);
    }

    /// <summary>Makes new profiles for every reorder window and logs them.</summary>
    public static void GenerateReorderProfiles(this TaskFlowSO flow)
    {
        if (!HasWindowsToFill(flow)) return;
        List<string> report = [$"[TaskFlow] {flow.Name}: generated reorder profiles"];
        for (var index = 0; index < flow.ReorderWindows.Length; index++)
        {
            if (flow.TryGenerateProfilesForWindow(index, out var previewOrWarning)) report.Add(previewOrWarning);
            else Log.Warning(previewOrWarning);
        }
        Log.Info(string.Join('\n', report));
    }

    /// <summary>Replaces one window's profiles; gives a line for each, or the reason why there are none.</summary>
    public static bool TryGenerateProfilesForWindow(this TaskFlowSO flow, int index, out string previewOrWarning)
    {
        var window = flow.ReorderWindows[index];
        if (window is not { MovableSlotKeys.Length: > 0 })
        {
            previewOrWarning = window is null
                ? $"[TaskFlow] {flow.Name}: window [{index}] is null."
                : $"[TaskFlow] {flow.Name}: window '{window.Id}' has no movableSlotKeys.";
            return false;
        }

        var orders = TaskFlowReorderProfileGenerator.GenerateSlotKeys(
            window.MovableSlotKeys, Math.Max(window.ProfileGenerationCount, 1));
        window.Profiles = [.. orders.Select(keys => new OrderProfile { OrderedSlotKeys = keys })];
        previewOrWarning = string.Join('\n',
            orders.Select((keys, number) => $"  [{window.Id}] profile {number}: {flow.FormatOrderedSlotKeys(keys)}"));
        return true;
    }

    /// <summary>One order as a line that names its slots and their tasks.</summary>
    public static string FormatOrderedSlotKeys(this TaskFlowSO flow, string[] keys)
    {
        var positions = TaskFlowSlotResolver.BuildIndexBySlotKey(flow.FlowEntries);
        return keys.Length == 0 ? "(empty)" : string.Join(" → ", keys.Select(Describe));

        string Describe(string key)
        {
            var label = TaskFlowSlotResolver.FormatSlotKeyLabel(key);
            return TaskFlowSlotResolver.TryResolveSlotKey(positions, key, out var position)
                ? $"[{label}@{position}] {flow.FlowEntries[position]!.Task?.Name ?? "(missing)"}"
                : $"[{label}] (unresolved)";
        }
    }

    /// <summary>Logs whether the flow's windows are sound.</summary>
    public static void ValidateFlowVariants(this TaskFlowSO flow)
    {
        if (!flow.HasFlowVariants)
            Log.Info($"[TaskFlow] {flow.Name}: no variant windows configured.");
        else if (TaskFlowOrderProfileValidator.TryValidateFlow(flow, out var message))
            Log.Info($"[TaskFlow] {flow.Name}: flow variant validation passed.");
        else
            Log.Warning($"[TaskFlow] {flow.Name}: {message}");
    }

    static bool HasWindowsToFill(TaskFlowSO flow)
    {
        if (!flow.HasReorderProfiles) Log.Warning($"[TaskFlow] {flow.Name}: no reorder windows configured.");
        return flow.HasReorderProfiles;
    }

    // Nothing here calls what follows.

    /// <summary>Makes new profiles for one reorder window and logs them.</summary>
    public static void GenerateReorderProfilesForWindow(this TaskFlowSO flow, int index)
    {
        if (!HasWindowsToFill(flow)) return;
        if (index < 0 || index >= flow.ReorderWindows.Length)
            Log.Warning($"[TaskFlow] {flow.Name}: window index {index} is out of range.");
        else if (flow.TryGenerateProfilesForWindow(index, out var previewOrWarning))
            Log.Info($"[TaskFlow] {flow.Name}: regenerated reorder profiles for group {index} "
                + $"(count={flow.ReorderWindows[index]!.ProfileGenerationCount})\n{previewOrWarning}");
        else
            Log.Warning(previewOrWarning);
    }
}

/// <summary>Makes random orders of a window's slots. It lists all n! of them first, so keep windows small.</summary>
public static class TaskFlowReorderProfileGenerator
{
    /// <summary>So many orders, all different until every possible one has been used.</summary>
    public static string[][] GenerateSlotKeys(string[] movableKeys, int count)
    {
        if (movableKeys.Length == 0 || count < 1) return [];
        var orders = BuildUniquePermutations(movableKeys);
        Chance.Shuffle(orders);
        return [.. Enumerable.Range(0, count).Select(number => orders[number % orders.Count].ToArray())];
    }

    /// <summary>Every different order of the keys.</summary>
    public static List<string[]> BuildUniquePermutations(string[] keys)
    {
        var orders = new List<string[]>();
        Permute([.. keys], 0, orders);
        return [.. orders.DistinctBy(order => string.Join('|', order))];
    }

    static void Permute(string[] keys, int start, List<string[]> orders)
    {
        if (start == keys.Length) orders.Add([.. keys]);
        for (var other = start; other < keys.Length; other++)
        {
            (keys[start], keys[other]) = (keys[other], keys[start]);
            Permute(keys, start + 1, orders);
            (keys[start], keys[other]) = (keys[other], keys[start]);
        }
    }
}

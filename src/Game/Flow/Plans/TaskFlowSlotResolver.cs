namespace Sunmerra.Flow;

/// <summary>Makes slot keys and finds the slots they stand for.</summary>
public static class TaskFlowSlotResolver
{
    const int LabelLength = 8;

    /// <summary>A key that no other slot has: 32 hexadecimal digits.</summary>
    public static string CreateSlotKey() => Guid.NewGuid().ToString("N");

    /// <summary>The position of every key; of two slots with one key the later wins.</summary>
    public static Dictionary<string, int> BuildIndexBySlotKey(TaskFlowSO.FlowTaskEntry?[] entries)
    {
        var positions = new Dictionary<string, int>();
        for (var position = 0; position < entries.Length; position++)
        {
            if (entries[position]?.SlotKey is { } key && !string.IsNullOrWhiteSpace(key)) positions[key] = position;
        }
        return positions;
    }

    /// <summary>The position of one key; -1 when no slot has it.</summary>
    public static bool TryResolveSlotKey(Dictionary<string, int> positions, string key, out int position)
    {
        position = positions.GetValueOrDefault(key, -1);
        return position >= 0;
    }

    /// <summary>The positions of the keys in their order, or nothing and the first key that no slot has.</summary>
    public static List<int> ResolveIndices(Dictionary<string, int> positions, string[] keys, out string? missingKey)
    {
        missingKey = keys.FirstOrDefault(key => !positions.ContainsKey(key));
        return missingKey is null ? [.. keys.Select(key => positions[key])] : [];
    }

    /// <summary>A key, short enough for a log line.</summary>
    public static string FormatSlotKeyLabel(string key) =>
        string.IsNullOrWhiteSpace(key) ? "(no key)" : key[..Math.Min(key.Length, LabelLength)];
}

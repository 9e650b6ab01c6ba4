namespace Tervani.Remote;

/// <summary>A patch for the configuration that came from outside, and so may be anything.</summary>
static class RemoteDiff
{
    /// <summary>Makes it the permanent patch. An empty one is passed over, an unreadable one logged.</summary>
    public static void Apply(string? diff)
    {
        if (Read(diff) is null) return;
        try
        {
            ConfigTools.ApplyPatch(diff!, permanent: true);
        }
        catch (Exception failure)
        {
            Log.Error($"A remote diff cannot be applied: {failure.Message}");
        }
    }

    /// <summary>Its tree; null if it is empty, or unreadable, which is logged.</summary>
    public static PropertyTree? Read(string? diff)
    {
        if (string.IsNullOrEmpty(diff)) return null;
        try
        {
            return Json.GetPropertyTreeFromJson(diff);
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
        {
            Log.Error($"A remote diff cannot be read: {failure.Message}");
            return null;
        }
    }

    /// <summary>Whether a remote value is "true", in any case.</summary>
    public static bool IsOn(this IReadOnlyDictionary<string, string> values, string key, bool whenMissing = false) =>
        values.TryGetValue(key, out var value) ? value.Equals("true", StringComparison.OrdinalIgnoreCase) : whenMissing;
}

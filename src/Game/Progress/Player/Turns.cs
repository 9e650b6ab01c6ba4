namespace Sunmerra.Progress;

/// <summary>Saved indices that make repeated content take turns from flight to flight.</summary>
static class Turns
{
    /// <summary>Whose turn a saved index names among so many.</summary>
    public static int Current(int saved, int count) => count < 1 ? 0 : Math.Max(0, saved) % count;

    /// <summary>The index to save once one of so many has had its turn.</summary>
    public static int After(int used, int count) => (Math.Clamp(used, 0, count - 1) + 1) % count;
}

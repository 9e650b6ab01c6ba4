using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>For whatever may be enabled before the save has been read.</summary>
static class SaveWait
{
    /// <summary>Ends when the save is ready, or after so many real seconds without it.</summary>
    public static Wait AtMost(float seconds)
    {
        var end = Clock.UnscaledTime + seconds;
        return Wait.Until(() => SaveGameBridge.IsReady || Clock.UnscaledTime >= end);
    }
}

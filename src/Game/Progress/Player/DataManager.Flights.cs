using Sunmerra.Core;

namespace Sunmerra.Progress;

// The flight timer, and the counters that make one flight differ from the last.
public sealed partial class DataManager
{
    float? flightStartedAt;

    /// <summary>How long the last flight took.</summary>
    public float LastFlightDurationSeconds { get; private set; }

    /// <summary>Whether a flight is being timed.</summary>
    public bool IsFlightDurationTimerRunning => flightStartedAt is not null;

    /// <summary>The saved turn among the safety briefings.</summary>
    public int SafetyBriefingTimelineIndex => Math.Max(0, Record.SafetyBriefingTimelineIndex);

    /// <summary>A duration in whole minutes: "2m", "1h 02m".</summary>
    public static string FormatDurationSeconds(float totalSeconds)
    {
        var minutes = Math.Max(0, (int)(totalSeconds / 60));
        return minutes < 60 ? $"{minutes}m" : $"{minutes / 60}h {minutes % 60:00}m";
    }

    /// <summary>Starts timing a flight.</summary>
    public void BeginLastFlightDurationTimer() => flightStartedAt = Clock.UnscaledTime;

    /// <summary>Stops the timer, if it runs, and returns the flight's duration.</summary>
    public float EndLastFlightDurationTimer()
    {
        if (!IsFlightDurationTimerRunning)
            return LastFlightDurationSeconds;

        var seconds = LastFlightDurationSeconds = GetActiveFlightDurationSeconds();
        flightStartedAt = null;
        Log.Info($"[Flight] Last flight duration: {FormatDurationSeconds(seconds)} ({seconds:F1}s)");
        EventManager.Trigger(new LastFlightDuration(seconds));
        return seconds;
    }

    /// <summary>The running flight's time so far; between flights, the last one's.</summary>
    public float GetActiveFlightDurationSeconds() =>
        flightStartedAt is { } start ? Clock.UnscaledTime - start : LastFlightDurationSeconds;

    /// <summary>Picks the order of a flow's tasks; it only grows.</summary>
    public int GetTaskFlowOrderVariantIndex() => Math.Max(0, Record.TaskFlowOrderVariantIndex);

    /// <summary>Moves on to the next order of tasks.</summary>
    public void AdvanceTaskFlowOrderVariant()
    {
        Record.TaskFlowOrderVariantIndex = GetTaskFlowOrderVariantIndex() + 1;
        SaveGameBridge.Persist();
    }

    /// <summary>Which of so many safety briefings is due.</summary>
    public int GetSafetyBriefingTimelineIndex(int timelineCount) =>
        Turns.Current(Record.SafetyBriefingTimelineIndex, timelineCount);

    /// <summary>Passes the turn to the briefing after the one just played.</summary>
    public void AdvanceSafetyBriefingTimelineIndex(int timelineCount, int completedIndex)
    {
        if (timelineCount < 1)
            return;

        Record.SafetyBriefingTimelineIndex = Turns.After(completedIndex, timelineCount);
        SaveGameBridge.Persist();
    }

    /// <summary>The briefing that is due, passing the turn on at once.</summary>
    public int ConsumeNextSafetyBriefingTimelineIndex(int timelineCount)
    {
        var due = GetSafetyBriefingTimelineIndex(timelineCount);
        AdvanceSafetyBriefingTimelineIndex(timelineCount, due);
        return due;
    }

    /// <summary>Which of so many requests of the pilot is due.</summary>
    public int GetLastPilotActionIndex(int pilotCount) => Turns.Current(Record.LastPilotActionIndex, pilotCount);

    /// <summary>Passes the turn to the request after the one just made.</summary>
    public void AdvanceLastPilotActionIndex(int pilotCount, int usedIndex)
    {
        if (pilotCount < 1)
            return;

        Record.LastPilotActionIndex = Turns.After(usedIndex, pilotCount);
        SaveGameBridge.Persist();
    }

    /// <summary>Counts one more level-end screen and returns the new count.</summary>
    public int IncrementPlaythroughCount() =>
        SaveGameBridge.SetPlaythroughCount(SaveGameBridge.GetPlaythroughCount() + 1);
}

/// <summary>Saved indices that make repeated content take turns from flight to flight.</summary>
static class Turns
{
    /// <summary>Whose turn a saved index names among so many.</summary>
    public static int Current(int saved, int count) => count < 1 ? 0 : Math.Max(0, saved) % count;

    /// <summary>The index to save once one of so many has had its turn.</summary>
    public static int After(int used, int count) => (Math.Clamp(used, 0, count - 1) + 1) % count;
}

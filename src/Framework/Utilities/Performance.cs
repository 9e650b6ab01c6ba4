using System.Diagnostics;

namespace Tervani;

/// <summary>Named stopwatches that report to the log. They measure the machine, not the world's clock.</summary>
public static class Performance
{
    public const string Preamble = "Performance:";

    static Dictionary<string, Stopwatch> RegisteredExecutions => World.Local<Dictionary<string, Stopwatch>>();

    public static bool TryGetExecutionTimeTicks(string key, out long ticks)
    {
        var watch = RegisteredExecutions.GetValueOrDefault(key);
        ticks = watch?.ElapsedTicks ?? 0;
        return watch is not null;
    }

    // Nothing here calls what follows.

    public static void StartExecution(string key) => RegisteredExecutions[key] = Stopwatch.StartNew();

    public static void EndExecution(string key)
    {
        if (!RegisteredExecutions.TryGetValue(key, out var watch))
        {
            Log.InfoFormat("{0} The key \"{1}\" not being currently measured. ignoring", Preamble, key);
            return;
        }
        watch.Stop();
        Log.InfoFormat("{0} Execution of \"{1}\" took {2} ms ({3} ticks)",
            Preamble, key, watch.ElapsedMilliseconds, watch.ElapsedTicks);
    }

    /// <summary>These two mark a stretch for an editor's profiler. In a shipped program they do nothing.</summary>
    public static void BeginProfilerSample(string name) { }

    /// <inheritdoc cref="BeginProfilerSample"/>
    public static void EndProfilerSample() { }

    public static bool TryGetExecutionTimeSeconds(string key, out double seconds)
    {
        var isKnown = TryGetExecutionTimeTicks(key, out var ticks);
        seconds = (double)ticks / Stopwatch.Frequency;
        return isKnown;
    }
}

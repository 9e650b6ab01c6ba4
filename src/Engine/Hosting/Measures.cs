using System.Diagnostics;
using System.Text.Json;

namespace Engine.Hosting;

/// <summary>Times a run. Once the scene of interest is loaded, only the frames after that count.</summary>
/// <param name="sceneOfInterest">The scene whose loading and frames are to be measured.</param>
public sealed class Measures(string sceneOfInterest)
{
    readonly List<double> work = [], allocations = [], drawing = [], emptyDrawing = [];
    long frameStart, allocatedBefore;
    TimeSpan waitedBefore;
    double loadingWork;
    double? loadMilliseconds, firstPictureMilliseconds;
    int? drawCalls;
    int frames;
    Scene? measured;
    bool wasReplacing;

    /// <summary>For hosts: a frame of the game was drawn.</summary>
    public void Drawn(TimeSpan time, int calls)
    {
        // The black frames before the first scene is there are no picture.
        if (Scenes.Active.Roots.Count > 0)
            firstPictureMilliseconds ??= (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        drawing.Add(time.TotalMilliseconds);
        drawCalls = calls;
    }

    /// <summary>For hosts: a frame with nothing in it was drawn, to compare with.</summary>
    public void DrawnEmpty(TimeSpan time) => emptyDrawing.Add(time.TotalMilliseconds);

    public string ToJsonLine() => JsonSerializer.Serialize(new
    {
        frames,
        work_ms_p50 = Percentile(work, 50),
        work_ms_p99 = Percentile(work, 99),
        work_ms_max = Percentile(work, 100),
        draw_ms_p50 = Percentile(drawing, 50),
        draw_ms_p99 = Percentile(drawing, 99),
        empty_ms_p50 = Percentile(emptyDrawing, 50),
        alloc_bytes_per_frame = Percentile(allocations, 50),
        draw_calls = drawCalls,
        load_ms = Rounded(loadMilliseconds),
        first_picture_ms = Rounded(firstPictureMilliseconds),
        peak_mb = Process.GetCurrentProcess().PeakWorkingSet64 >> 20,
    });

    internal void BeginFrame() =>
        (allocatedBefore, frameStart) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());

    internal void EndFrame()
    {
        var waited = World.Current.Scheduler.TimeSpentWaiting;
        var milliseconds = (Stopwatch.GetElapsedTime(frameStart) - (waited - waitedBefore)).TotalMilliseconds;
        waitedBefore = waited;
        allocations.Add(GC.GetAllocatedBytesForCurrentThread() - allocatedBefore);
        work.Add(milliseconds);
        frames++;

        // A trip begins with a load that replaces all scenes and ends when the scene of interest takes over.
        var isReplacing = World.Current.Scenes.IsReplacing;
        loadingWork = (isReplacing && !wasReplacing ? 0 : loadingWork) + milliseconds;
        wasReplacing = isReplacing;
        if (Scenes.Active.Name != sceneOfInterest || Scenes.Active == measured) return;
        (measured, loadMilliseconds) = (Scenes.Active, loadingWork);
        work.Clear();
        allocations.Clear();
        drawing.Clear();
    }

    static double? Percentile(List<double> values, int percent) =>
        values.Count == 0 ? null : Rounded(values.Order().ElementAt((values.Count - 1) * percent / 100));

    static double? Rounded(double? value) => value is { } known ? Math.Round(known, 3) : null;
}

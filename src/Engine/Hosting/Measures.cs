using System.Diagnostics;
using System.Text.Json;
using Engine.Interface;
using Engine.Picture;

namespace Engine.Hosting;

/// <summary>Times a run. Once the scene of interest is there, only the frames from that one on count.</summary>
/// <param name="sceneOfInterest">The scene whose loading and frames are to be measured.</param>
/// <param name="isDrawn">
/// Whether a window draws every frame. If not, finding out what there is to draw counts as the game's own work.
/// </param>
public sealed class Measures(string sceneOfInterest, bool isDrawn)
{
    const double SlowStep = 16;
    const int MostSlowStepsTold = 12;

    readonly List<double> work = [], workInSight = [], allocations = [], drawing = [], emptyDrawing = [];
    readonly List<(float Second, double Milliseconds, bool IsHidden)> slowSteps = [];
    readonly DetailControl details = new();
    readonly DrawList picture = new(Purpose.Picture), shadows = new(Purpose.Shadow);
    FrameCounts most;
    long frameStart, allocatedBefore;
    TimeSpan waitedBefore;
    double loadingWork;
    double? loadMilliseconds, firstPictureMilliseconds;
    int frames;
    Scene? measured;
    bool wasReplacing, wasHidden;

    /// <summary>For hosts: how many times longer a frame takes to draw than its triangles in one flat colour.</summary>
    public double? BareRatio { get; set; }

    /// <summary>For hosts: a frame of the game was drawn.</summary>
    public void Drawn(TimeSpan time, long allocatedBytes, in FrameCounts counts)
    {
        // The black frames before the first scene is there are no picture.
        if (Scenes.Active.Roots.Count > 0)
            firstPictureMilliseconds ??= (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        drawing.Add(time.TotalMilliseconds);
        if (allocations.Count > 0) allocations[^1] += allocatedBytes;
        most = FrameCounts.Max(most, counts);
    }

    /// <summary>For hosts: a frame with nothing in it was drawn, to compare with.</summary>
    public void DrawnEmpty(TimeSpan time) => emptyDrawing.Add(time.TotalMilliseconds);

    public string ToJsonLine() => JsonSerializer.Serialize(new
    {
        frames,
        work_ms_p50 = Percentile(work, 50),
        work_ms_p99 = Percentile(work, 99),
        work_ms_max = Percentile(work, 100),
        work_ms_max_in_sight = Percentile(workInSight, 100),
        slow_steps = slowSteps.OrderByDescending(step => step.Milliseconds).Take(MostSlowStepsTold).Order()
            .Select(step =>
                new { second = Rounded(step.Second), ms = Rounded(step.Milliseconds), hidden = step.IsHidden }),
        draw_ms_p50 = Percentile(drawing, 50),
        draw_ms_p99 = Percentile(drawing, 99),
        empty_ms_p50 = Percentile(emptyDrawing, 50),
        bare_ratio = Rounded(BareRatio),
        alloc_bytes_per_frame = Percentile(allocations, 50),
        alloc_bytes_mean = allocations.Count == 0 ? null : Rounded(allocations.Average()),
        alloc_bytes_max = Percentile(allocations, 100),
        draw_calls = drawing.Count == 0 ? (int?)null : most.Calls,
        triangles = most.Triangles,
        triangles_all_passes = drawing.Count == 0 ? (int?)null : most.TrianglesInAllPasses,
        late_shaders = most.LateShaders,
        load_ms = Rounded(loadMilliseconds),
        first_picture_ms = Rounded(firstPictureMilliseconds),
        peak_mb = Process.GetCurrentProcess().PeakWorkingSet64 >> 20,
    });

    internal void BeginFrame()
    {
        wasHidden = Scenes.AreHidden;
        (allocatedBefore, frameStart) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
    }

    internal void EndFrame()
    {
        if (!isDrawn) FillDrawLists();
        var waited = World.Current.Scheduler.TimeSpentWaiting;
        var milliseconds = (Stopwatch.GetElapsedTime(frameStart) - (waited - waitedBefore)).TotalMilliseconds;
        var allocated = GC.GetAllocatedBytesForCurrentThread() - allocatedBefore;
        waitedBefore = waited;

        FollowTrip(milliseconds);
        frames++;
        work.Add(milliseconds);
        var isHidden = wasHidden && Scenes.AreHidden; // The step that lifts a loading screen holds up what it shows.
        if (!isHidden) workInSight.Add(milliseconds);
        allocations.Add(allocated);
        if (milliseconds > SlowStep) slowSteps.Add((Clock.UnscaledTime, milliseconds, isHidden));
        most = FrameCounts.Max(most, new FrameCounts { Triangles = picture.Triangles });
    }

    static double? Percentile(List<double> values, int percent) =>
        values.Count == 0 ? null : Rounded(values.Order().ElementAt((values.Count - 1) * percent / 100));

    static double? Rounded(double? value) => value is { } known ? Math.Round(known, 3) : null;

    void FillDrawLists()
    {
        World.Local<InterfaceSystem>().Paint();
        if (Camera.Main is not { } camera) return;
        var recipe = QualityRecipe.Of(QualityControl.Instance.Current);
        details.Fill(picture, camera, Camera.ScreenAspect, recipe);
        if (Lighting.Current is not { CastsShadows: true } lighting) return;

        shadows.TakesBodies = recipe.BodyShadows;
        shadows.Begin(camera.View, lighting.SunView().Matrix);
        World.Local<Stage>().Collect(camera, shadows);
    }

    /// <summary>A trip begins with a load that replaces all scenes, and ends in the scene of interest.</summary>
    void FollowTrip(double milliseconds)
    {
        var isReplacing = World.Current.Scenes.IsReplacing;
        loadingWork = (isReplacing && !wasReplacing ? 0 : loadingWork) + milliseconds;
        wasReplacing = isReplacing;
        if (Scenes.Active.Name != sceneOfInterest || Scenes.Active == measured) return;

        (measured, loadMilliseconds, most) = (Scenes.Active, loadingWork, default);
        work.Clear();
        workInSight.Clear();
        slowSteps.Clear();
        allocations.Clear();
        drawing.Clear();
    }
}

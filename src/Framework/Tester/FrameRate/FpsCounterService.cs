using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Measures how long every frame takes, and shows the latest as a graph over everything.</summary>
[RequiredServices(typeof(TesterGUIService), typeof(IFrameHostService))]
public sealed class FpsCounterService : CoreService
{
    readonly Scope measuring = new();
    FPSCounterSettings settings = new();
    bool isMeasuring;

    public FrameTimeBuffer Samples => field ??= new(Math.Max(1, settings.sampleCount));

    /// <summary>The graph, while it is shown.</summary>
    public FpsGraphDisplayer? Displayer { get; private set; }

    public bool IsVisible => Displayer is not null;

    /// <summary>Where the graph lies, in shares of the window from its top left.</summary>
    public Rect Area
    {
        get;
        set
        {
            field = value;
            Displayer?.SetRect(value.Min, value.Max);
        }
    }

    public float Opacity { get => settings.opacity; set => settings.opacity = value; }

    public void Show() => SetVisible(true);

    public void Hide() => SetVisible(false);

    /// <summary>Shows the graph where it was stored last, or hides it. Measuring goes on either way.</summary>
    public void SetVisible(bool isVisible)
    {
        if (isVisible == IsVisible)
            return;
        if (!isVisible)
        {
            Displayer.IfAlive()?.Canvas!.Object.Destroy();
            Displayer = null;
            return;
        }
        Displayer = Content.Template("TesterFrameGraph").Spawn(Core.Scene).GetInChildren<FpsGraphDisplayer>()!;
        Displayer.Follow(Samples, settings);
        SetBounds([.. GraphBound.All.Select(bound => new FloatParam(bound.Key, bound.OnBottom).Value)]);
        StartMeasurements();
    }

    public void PlaceFPSMarker(string description) => Samples.Add(FrameTimeBuffer.Marker);

    public void Reset() => Samples.Clear();

    public void StartMeasurements()
    {
        if (isMeasuring || Core.FrameHost is not { } host)
            return;
        isMeasuring = true;
        host.FrameUpdate += CaptureSample;
        measuring.Add(() => host.FrameUpdate -= CaptureSample).Add(() => isMeasuring = false);
    }

    public void StopMeasurements() => measuring.Dispose();

    /// <summary>Places the graph by one number for each of <see cref="GraphBound.All"/>.</summary>
    internal void SetBounds(float[] edges) =>
        Area = new Rect(edges[0], edges[2], edges[1] - edges[0], edges[3] - edges[2]);

    protected override void Initialize()
    {
        settings = TesterGUIConfigNode.Current.fpsCounterSettings;
        Area = settings.initialRectNormalized;
        if (settings.captureInTheBackground)
            StartMeasurements();
        else
            Core.GetService<ITesterGUIService>()?.OnVisibilityChanged += MeasureOnceShown;
    }

    protected override void Deinitialize()
    {
        Hide();
        StopMeasurements();
    }

    void MeasureOnceShown(bool isOverlayVisible)
    {
        if (isOverlayVisible)
            StartMeasurements();
    }

    void CaptureSample()
    {
        Samples.Add(Clock.UnscaledDelta);
        Displayer?.Redraw();
    }

    // Nothing here calls what follows.

    public float GetAverageOfLastFrameTimes(int frameCount) => Samples.GetAverageFrameTime(frameCount);
}

namespace Engine.Hosting;

/// <summary>Steps a world at the caller's pace and plays it through the same input as a window does.</summary>
public class HeadlessHost(WorldOptions options) : IDisposable
{
    public const int FramesPerSecond = 60;
    public const float FrameSeconds = 1f / FramesPerSecond;

    public World World { get; } = new(options);

    public InputFeed Feed => World.InputFeed;

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) StepOnce();
    }

    public void Run(float seconds) => Step(Maths.RoundToInt(seconds * FramesPerSecond));

    /// <summary>Steps until a condition holds; false if it still doesn't after some seconds.</summary>
    public bool TryRunUntil(Func<bool> condition, float seconds)
    {
        for (var left = seconds * FramesPerSecond; left > 0 && !condition(); left--) StepOnce();
        return condition();
    }

    /// <summary>Loads a scene and steps until its components have started.</summary>
    public Scene Load(string scene, LoadMode mode = LoadMode.Single)
    {
        var load = Scenes.Load(scene, mode);
        while (!load.IsDone) StepOnce();
        return load.Scene;
    }

    /// <summary>Presses and releases a key, in two frames.</summary>
    public void Tap(Key key) => Hold(key, FrameSeconds);

    public void Hold(Key key, float seconds)
    {
        Feed.KeyDown(key);
        Run(seconds);
        Feed.KeyUp(key);
        Step();
    }

    /// <summary>Presses and releases the pointer, at a pixel or where it is, in two frames.</summary>
    public void Click(Vector2? pixel = null)
    {
        if (pixel is { } place) Feed.MovePointer(place);
        Feed.PointerDown();
        Feed.PointerUp();
        Step(2);
    }

    /// <summary>Moves the captured mouse, in one frame.</summary>
    public void Look(Vector2 pixels)
    {
        Feed.Look(pixels);
        Step();
    }

    public virtual void Dispose() => World.Dispose();

    protected virtual void StepOnce() => World.Step(FrameSeconds);
}

using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>
/// Plays a clip into a texture, silently and in real time. A clip is an animated GIF, decoded as it goes. One that
/// breaks off ends there, and one without a single picture is never over.
/// </summary>
public sealed class VideoPlayer : Component
{
    const float ShortestFrame = 0.02f;

    readonly GifDecoder decoder = new();
    byte[]? clip;
    float untilNextFrame;

    /// <summary>The clip has reached its end.</summary>
    public event Action? LoopPointReached;

    public Texture? TargetTexture { get; set; }

    public bool IsLooping { get; set; }

    public bool IsPlaying => clip is not null;

    /// <summary>Shows a file's first picture at once.</summary>
    public void Play(string path)
    {
        decoder.Load(clip = FileUtility.ReadBinaryFile(path, TargetDirectory.Global));
        untilNextFrame = 0;
        if (ShowNextFrame()) return;
        Log.Warning($"[CP] The clip {path} cannot be played.");
        Stop();
    }

    public void Stop() => clip = null;

    protected override void Step()
    {
        if (!IsPlaying || (untilNextFrame -= Clock.UnscaledDelta) > 0 || ShowNextFrame()) return;
        if (IsLooping)
        {
            decoder.Load(clip);
            ShowNextFrame();
        }
        else
        {
            Stop();
        }
        LoopPointReached?.Invoke();
    }

    bool ShowNextFrame()
    {
        GifImage? frame;
        try { frame = decoder.NextImage(); }
        catch (InvalidDataException) { return false; }
        if (frame is null) return false;

        if (TargetTexture is not null) frame.CopyTo(TargetTexture);
        untilNextFrame = Math.Max(0, untilNextFrame + Math.Max(ShortestFrame, frame.DelayInMilliseconds / 1000f));
        return true;
    }
}

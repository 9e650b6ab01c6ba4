using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>Loads an icon's file beside the frame loop, and keeps its animation going.</summary>
public sealed class IconDisplay : IDisposable
{
    /// <summary>A file that asks for no delay would otherwise flicker.</summary>
    const int ShortestDelay = 50;

    Routine? cycle;
    bool isDisposed;

    /// <param name="id">The icon's.</param>
    /// <param name="assetPath">A picture or an animated GIF.</param>
    /// <param name="shownCallback">Hears whether there is anything to show, unless this is disposed first.</param>
    public IconDisplay(string id, string assetPath, Action<bool> shownCallback)
    {
        Id = id;
        Load(assetPath, shownCallback).Forget();
    }

    public string Id { get; }

    /// <summary>The picture of the moment.</summary>
    public Texture? Tex { get; private set; }

    public bool IsReady => Tex is not null;

    /// <summary>Until it is ready, or has turned out to have no picture.</summary>
    public bool IsLoading { get; private set; } = true;

    public void Dispose()
    {
        cycle?.Stop();
        (isDisposed, IsLoading, Tex) = (true, false, null);
    }

    async Task Load(string path, Action<bool> shown)
    {
        var elapsed = new TimeTracker();
        var frames = await Jobs.Run(() => DisplayFrame.ReadAll(path));
        if (isDisposed) return;

        (IsLoading, Tex) = (false, frames.FirstOrDefault().Texture);
        if (frames.Count > 1)
        {
            Log.Info($"Gif loaded in {elapsed.Millis}ms.");
            cycle = Core.FrameHost?.StartRoutine(CycleGif(frames));
        }
        shown(IsReady);
    }

    /// <summary>Holds every picture for as long as the first one asks.</summary>
    IEnumerator<Wait> CycleGif(List<DisplayFrame> frames)
    {
        var seconds = Math.Max(ShortestDelay, frames[0].DelayInMilliseconds) / 1000f;
        for (var index = 0; ; index = (index + 1) % frames.Count)
        {
            Tex = frames[index].Texture;
            yield return Wait.Seconds(seconds);
        }
    }
}

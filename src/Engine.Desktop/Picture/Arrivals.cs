using System.Collections;
using System.Diagnostics;
using Engine.Interface;
using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>
/// Sends scenes to the graphics card: their meshes before they come in, the rest behind a loading screen, and pictures
/// of screens that may open later as far as frames of play have time for them.
/// </summary>
sealed class Arrivals
{
    /// <summary>Bytes from which a picture takes longer than a frame in sight has to spare.</summary>
    const int LargePicture = 4 << 20;

    /// <summary>Draw calls that take a few milliseconds together.</summary>
    const int CallsAtOnce = 50;

    readonly Card card;
    readonly SurfacePass surfaces;
    readonly HashSet<Scene> announced = [];
    readonly Queue<MeshPart> parts = [];
    readonly Queue<Texture> pictures = [];
    IEnumerator? readying;
    bool isNew;

    public Arrivals(Card card, SurfacePass surfaces)
    {
        (this.card, this.surfaces) = (card, surfaces);
        Scenes.Loaded += (arrived, _) =>
        {
            isNew |= Scenes.AreHidden;
            readying = null;
            announced.Remove(arrived);
        };
        if (!World.Current.Options.IsStepped) World.Current.Scenes.IsSent = IsSent;
    }

    /// <summary>Whether a scene has come in behind a loading screen, and has yet to be readied.</summary>
    public bool HasNewScene => isNew && !World.Current.Scenes.IsLoading;

    /// <summary>Goes on with readying it, from the frame after its arrival. True when that is done.</summary>
    /// <param name="steps">What has to be done, with a pause wherever a frame may end.</param>
    /// <param name="mayTakeFrames">Whether a loading screen has to keep moving.</param>
    public bool Ready(IEnumerable steps, bool mayTakeFrames)
    {
        var began = Stopwatch.GetTimestamp();
        if (readying is null)
        {
            readying = steps.GetEnumerator();
            if (mayTakeFrames) return false; // The player has yet to be put in place.
        }
        while (readying.MoveNext())
            if (mayTakeFrames && Stopwatch.GetElapsedTime(began) > Warmup.Slice) return false;
        (readying, isNew) = (null, false);
        return true;
    }

    /// <summary>
    /// Sends all that is on stage, also what is out of view, so that it is there when the player turns. Pauses wherever
    /// a frame may end.
    /// </summary>
    public IEnumerable SendStage(Shot shot, Target into)
    {
        const float Far = 10_000;
        var all = new DrawList(Purpose.Picture);
        all.Begin(shot.View, Matrix4x4.CreateScale(1 / Far), detail: Far);
        World.Local<Stage>().Collect(shot.Camera, all);
        for (var first = 0; first < all.Batches.Length; first += CallsAtOnce)
        {
            into.Begin(into.Width, into.Height);
            surfaces.DrawSamples(shot, all, first, Math.Min(CallsAtOnce, all.Batches.Length - first));
            yield return null;
        }
        card.DropIdle();

        pictures.Clear();
        foreach (var image in World.All<Image>(includeInactive: true))
        {
            if (image.Sprite?.Texture is not { } picture) continue;
            pictures.Enqueue(picture);
            if (picture.Pixels.Length <= LargePicture) continue;
            GpuTextures.Of(picture);
            yield return null;
        }
    }

    /// <summary>
    /// Sends what scenes on their way in will show, and pictures of screens that may open later, as far as a frame has
    /// time for them.
    /// </summary>
    public void SendAhead()
    {
        while (card.HasTime && parts.TryDequeue(out var part)) card.TrySend(part);
        while (card.HasTime && pictures.TryDequeue(out var picture)) GpuTextures.Of(picture);
    }

    /// <summary>Whether the meshes of a scene are on the card; begins to send them when first asked.</summary>
    bool IsSent(Scene arriving)
    {
        if (!announced.Add(arriving)) return parts.Count == 0;

        foreach (var thing in arriving.Holder.AllInChildren<Drawn>(includeInactive: true))
            foreach (var part in thing.Parts) parts.Enqueue(part);
        return parts.Count == 0;
    }
}

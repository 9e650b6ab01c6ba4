using System.Diagnostics;

namespace Engine.Desktop.Picture;

/// <summary>
/// Keeps the graphics card's copies of things, and counts the time spent on making them.
/// </summary>
public abstract class Uploads<TSource, TCopy> : IDisposable where TSource : class
{
    const int IdleFrames = 3600;

    readonly Dictionary<TSource, (TCopy Copy, long LastUsed)> copies = [];
    long frame;

    /// <summary>Time that uploads have taken in this frame.</summary>
    public TimeSpan Spent { get; private set; }

    /// <summary>Whether a thing is on the card already.</summary>
    public bool Has(TSource source) => copies.ContainsKey(source);

    /// <summary>Starts the count of time anew.</summary>
    public void NextFrame()
    {
        Spent = TimeSpan.Zero;
        frame++;
    }

    /// <summary>Frees the copies of what has not been drawn for about a minute, or of some of that.</summary>
    public void DropIdle(Predicate<TSource>? which = null)
    {
        foreach (var (source, entry) in copies)
            if (frame - entry.LastUsed > IdleFrames && which?.Invoke(source) != false) Drop(source);
    }

    public void Dispose()
    {
        foreach (var source in copies.Keys) Drop(source);
        GC.SuppressFinalize(this);
    }

    /// <summary>The copy of a thing, made now if there is none.</summary>
    protected TCopy CopyOf(TSource source)
    {
        if (!copies.TryGetValue(source, out var entry))
        {
            var start = Stopwatch.GetTimestamp();
            entry.Copy = Upload(source);
            Spent += Stopwatch.GetElapsedTime(start);
        }
        copies[source] = (entry.Copy, frame);
        return entry.Copy;
    }

    /// <summary>Frees the copy of a thing.</summary>
    protected void Drop(TSource source)
    {
        if (copies.Remove(source, out var entry)) Unload(entry.Copy);
    }

    /// <summary>Makes a copy on the card.</summary>
    protected abstract TCopy Upload(TSource source);

    /// <summary>Frees one.</summary>
    protected abstract void Unload(TCopy copy);
}

namespace Engine.Hosting;

/// <summary>
/// Shows every picture for the same whole number of a screen's refreshes: one of 75 Hz gets 75 pictures a second, and
/// one of 100 Hz gets 50, because 60 would be held for one refresh and two in turns.
/// </summary>
/// <param name="screenRate">How often the screen refreshes in a second; 0 if nobody knows.</param>
/// <param name="frameRate">How many pictures are wanted. There may be a sixth less, or more.</param>
public readonly struct FramePace(int screenRate, int frameRate)
{
    /// <summary>A last millisecond is not waited for: there the screen sets the pace itself.</summary>
    static readonly TimeSpan Least = TimeSpan.FromMilliseconds(1);

    readonly int rate = screenRate > 0 ? screenRate : frameRate;

    /// <summary>For how many refreshes a picture stays.</summary>
    public int Refreshes { get; } = Math.Max(1, screenRate * 6 / (frameRate * 5));

    /// <summary>How long to wait before handing a picture over, which shows it at the next refresh.</summary>
    /// <param name="elapsed">Since the frame began.</param>
    public TimeSpan LeftBeforeShowing(TimeSpan elapsed) => Refreshes == 1 ? default : Left(Refreshes - 0.75, elapsed);

    /// <summary>How long to wait after that, where the driver does not wait for the refresh.</summary>
    /// <inheritdoc cref="LeftBeforeShowing"/>
    public TimeSpan LeftAfterShowing(TimeSpan elapsed) => Left(Refreshes, elapsed);

    TimeSpan Left(double refreshes, TimeSpan elapsed)
    {
        var left = TimeSpan.FromSeconds(refreshes / rate) - elapsed;
        return left > Least ? left : default;
    }
}

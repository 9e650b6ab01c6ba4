namespace Engine;

/// <summary>Tweens and calls on one time line. What is added plays on the sequence's clock and ends with it.</summary>
/// <remarks>A tween of no length is over before it can be added; for a sudden change use <see cref="Call"/>.</remarks>
public sealed class Sequence : Tween
{
    readonly Entity owner;
    readonly List<(float Start, Tween Tween)> parts = [];
    float lastStart;

    public Sequence(Entity owner) : base(owner, 0) => this.owner = owner;

    /// <summary>Adds a tween after everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(lastStart = Length, tween);

    /// <summary>Adds a tween beside the one appended last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Adds a tween at a second of the time line.</summary>
    public Sequence Insert(float start, Tween tween)
    {
        tween.IsNested = true;
        parts.Insert(parts.FindLastIndex(part => part.Start <= start) + 1, (start, tween));
        Length = Math.Max(Length, start + tween.Duration);
        return this;
    }

    public Sequence Pause(float seconds)
    {
        lastStart = Length;
        Length += Math.Max(0, seconds);
        return this;
    }

    /// <summary>Adds a call after everything so far.</summary>
    public Sequence Call(Action call) => Append(After(owner, 0, call));

    /// <summary>Adds a call at a second of the time line.</summary>
    public Sequence CallAt(float start, Action call) => Insert(start, After(owner, 0, call));

    private protected override void Show(float share, bool isBackwards)
    {
        var time = share * Length;
        for (var i = 0; i < parts.Count && IsRunning; i++)
        {
            var (start, tween) = parts[isBackwards ? parts.Count - 1 - i : i];
            if (isBackwards && time <= start + tween.Duration) tween.ShowBackwards(time - start);
            else if (isBackwards) continue;
            else if (time >= start) tween.Seek(share >= 1 ? tween.Duration : time - start, mayEnd: true);
        }
        if (isBackwards && share <= 0) Rewind();
    }

    private protected override void Rewind()
    {
        foreach (var (_, tween) in parts) tween.Revive();
    }

    private protected override void End(bool isComplete)
    {
        base.End(isComplete);
        if (isComplete) return;
        foreach (var (_, tween) in parts) tween.Kill();
    }
}

namespace Engine;

/// <summary>How a tween repeats.</summary>
public enum Looping { Restart, BackAndForth }

/// <summary>
/// A change over time. It runs from the moment it is made and is killed when its owner is destroyed. One of no length
/// is complete at once.
/// </summary>
public class Tween
{
    /// <summary>The loop count that never ends.</summary>
    public const int Forever = -1;

    const float Tolerance = 1e-5f;

    readonly Entity owner;
    readonly Action<float>? show;
    Action? begin, onComplete, onKilled;
    Ease ease;
    Looping looping;
    float delay;
    double elapsed;
    int loops = 1, round;
    bool isUnscaled, needsActiveOwner;

    private protected Tween(Entity owner, float seconds, Action<float>? show = null, Action? begin = null)
    {
        (this.owner, Length, this.show, this.begin) = (owner, Math.Max(0, seconds), show, begin);
        World.Current.Scheduler.Tweens.Add(this);
    }

    /// <summary>Neither complete nor killed.</summary>
    public bool IsRunning { get; private set; } = true;

    public bool IsComplete { get; private set; }

    /// <summary>Seconds from its making to its end, with delay and loops.</summary>
    public float Duration => delay + Length * Math.Max(1, loops);

    internal bool IsNested { get; set; }

    internal Entity Owner => owner;

    /// <summary>Seconds of one round.</summary>
    private protected float Length { get; set; }

    /// <summary>Calls <paramref name="show"/> with the eased share of the way, from 0 to 1.</summary>
    /// <param name="begin">Runs when the tween's time comes: the place to read a start value.</param>
    public static Tween Progress(Entity owner, float seconds, Action<float> show, Action? begin = null)
    {
        var tween = new Tween(owner, seconds, show, begin);
        if (seconds <= 0) tween.Complete();
        return tween;
    }

    public static Tween Value(Entity owner, float from, float to, float seconds, Action<float> set) =>
        Progress(owner, seconds, share => set(float.Lerp(from, to, share)));

    public static Tween Value(Entity owner, Vector2 from, Vector2 to, float seconds, Action<Vector2> set) =>
        Progress(owner, seconds, share => set(Vector2.Lerp(from, to, share)));

    public static Tween Value(Entity owner, Vector3 from, Vector3 to, float seconds, Action<Vector3> set) =>
        Progress(owner, seconds, share => set(Vector3.Lerp(from, to, share)));

    public static Tween Value(Entity owner, Color from, Color to, float seconds, Action<Color> set) =>
        Progress(owner, seconds, share => set(Color.Lerp(from, to, share)));

    /// <summary>Moves a value on from wherever it is when the tween's time comes.</summary>
    public static Tween To<T>(Entity owner, Func<T> get, Action<T> set, T to, float seconds, Func<T, T, float, T> blend)
    {
        T from = default!;
        return Progress(owner, seconds, share => set(blend(from, to, share)), () => from = get());
    }

    /// <summary>A delayed call. Even after no time at all it is not made inside this call.</summary>
    public static Tween After(Entity owner, float seconds, Action call) => new Tween(owner, seconds).OnComplete(call);

    /// <summary>Kills all tweens with this owner; for an object, also those of its components.</summary>
    public static void KillAll(Entity owner, bool complete = false)
    {
        var tweens = World.Current.Scheduler.Tweens;
        for (int i = 0, count = tweens.Count; i < count; i++)
            if (tweens[i].BelongsTo(owner)) tweens[i].Kill(complete);
    }

    /// <summary>Whether <see cref="KillAll"/> would find anything.</summary>
    public static bool AnyRunning(Entity owner)
    {
        foreach (var tween in World.Current.Scheduler.Tweens)
            if (tween.BelongsTo(owner)) return true;
        return false;
    }

    /// <summary>Tweens are linear unless told otherwise.</summary>
    public Tween Eased(Ease how) => With(ease = how);

    public Tween Delayed(float seconds) => With(delay = Math.Max(0, seconds));

    /// <summary>Plays it this many times in all, or <see cref="Forever"/>.</summary>
    public Tween Looped(int count, Looping how = Looping.Restart) =>
        With((loops, looping) = (count == 0 ? 1 : count, how));

    /// <summary>Runs whatever the time scale is.</summary>
    public Tween Unscaled(bool unscaled = true) => With(isUnscaled = unscaled);

    /// <summary>Kills it as soon as its owner is found inactive.</summary>
    public Tween WhileActive() => With(needsActiveOwner = true);

    /// <summary>Called when it reaches its end; at once if it has.</summary>
    public Tween OnComplete(Action call)
    {
        if (IsComplete) call();
        return With(onComplete += call);
    }

    /// <summary>Called when it ends in any other way.</summary>
    public Tween OnKilled(Action call) => With(onKilled += call);

    /// <summary>Waits until it is complete or killed.</summary>
    public async Task Ended(CancellationToken token)
    {
        if (IsRunning) await Wait.Until(() => !IsRunning, token);
    }

    /// <summary>Jumps to the end, with the calls of a natural end.</summary>
    public void Complete()
    {
        if (IsRunning) Seek(Duration, mayEnd: true);
    }

    /// <summary>Stops it where it is, or completes it.</summary>
    public void Kill(bool complete = false)
    {
        if (complete) Complete();
        if (!IsRunning) return;
        End(isComplete: false);
        onKilled?.Invoke();
    }

    internal void Step(Clocks clocks)
    {
        if (!IsRunning || IsNested) return;
        try
        {
            elapsed += isUnscaled ? clocks.UnscaledDelta : clocks.Delta;
            if (needsActiveOwner && !owner.IsActive) Kill();
            else Seek(elapsed, mayEnd: loops != Forever);
        }
        catch (Exception failure)
        {
            End(isComplete: false);
            EngineLog.Exception(failure, $"A tween of {owner} failed");
        }
    }

    /// <summary>Shows the tween as it is some seconds after its making.</summary>
    internal void Seek(double time, bool mayEnd)
    {
        if (!owner.IsAlive()) Kill();
        if (!IsRunning || time < delay) return;
        (var first, begin) = (begin, null);
        first?.Invoke();

        var isOver = mayEnd && time >= Duration - Tolerance;
        var rounds = isOver || Length == 0 ? Math.Max(1, loops) : (time - delay) / Length;
        var reached = isOver || Length == 0 ? (int)rounds - 1 : (int)rounds;
        for (; round < reached && IsRunning; round++)
        {
            ShowRound(1);
            if (looping == Looping.Restart) Rewind();
        }
        if (IsRunning) ShowRound((float)(rounds - reached));
        if (!isOver || !IsRunning) return;
        End(isComplete: true);
        onComplete?.Invoke();
    }

    /// <summary>
    /// Lets a tween inside a looping sequence play again, from the start value it read the first time.
    /// </summary>
    internal void Revive()
    {
        if (IsComplete) (IsRunning, IsComplete) = (true, false);
        round = 0;
        Rewind();
    }

    /// <summary>Shows a tween inside a sequence that runs backwards. No calls are made on the way back.</summary>
    internal void ShowBackwards(double time)
    {
        var share = Length > 0 ? (float)(time - delay) / Length : 1;
        if (owner.IsAlive() && begin is null) Show(ease.At(share), isBackwards: true);
    }

    private protected virtual void Show(float share, bool isBackwards) => show?.Invoke(share);

    private protected virtual void Rewind() { }

    private protected virtual void End(bool isComplete) => (IsRunning, IsComplete) = (false, isComplete);

    void ShowRound(float share)
    {
        var isBackwards = looping == Looping.BackAndForth && round % 2 == 1;
        Show(ease.At(isBackwards ? 1 - share : share), isBackwards);
    }

    bool BelongsTo(Entity one) => IsRunning && !IsNested && (owner == one || (owner as Component)?.Object == one);

    Tween With<T>(T _) => this;
}

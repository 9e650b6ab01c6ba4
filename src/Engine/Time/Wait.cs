using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Something to wait for; it is never over before the next frame. A routine yields one. Async code gives it a token
/// as its owner and awaits it: when the token is cancelled, the await throws and clean-up runs.
/// </summary>
public readonly struct Wait
{
    /// <summary>Sixty sixtieths of a second must be a second, however they round.</summary>
    const double Tolerance = 1e-5;

    readonly Unit unit;
    readonly double amount;
    readonly object? subject;
    readonly int frame;

    Wait(Unit unit, double amount, object? subject = null, int frame = 0) =>
        (this.unit, this.amount, this.subject, this.frame) = (unit, amount, subject, frame);

    enum Unit { Frames, GameSeconds, RealSeconds }

    internal IEnumerator<Wait>? Nested => subject as IEnumerator<Wait>;

    public static Wait NextFrame() => Frames(1);

    public static Wait Frames(int count) => new(Unit.Frames, count);

    public static Wait Seconds(float seconds) => new(Unit.GameSeconds, seconds);

    /// <summary>Seconds that pass whatever the time scale is.</summary>
    public static Wait RealSeconds(float seconds) => new(Unit.RealSeconds, seconds);

    /// <summary>Tests a condition once a frame, first in the next.</summary>
    public static Wait Until(Func<bool> condition) => new(Unit.Frames, 1, condition);

    /// <summary>Runs another routine to its end, beginning at once.</summary>
    public static Wait For(IEnumerator<Wait> routine) => new(Unit.Frames, 0, routine);

    public static Awaiter NextFrame(CancellationToken owner) => new(NextFrame(), owner);

    public static Awaiter Frames(int count, CancellationToken owner) => new(Frames(count), owner);

    public static Awaiter Seconds(float seconds, CancellationToken owner) => new(Seconds(seconds), owner);

    /// <inheritdoc cref="RealSeconds(float)"/>
    public static Awaiter RealSeconds(float seconds, CancellationToken owner) => new(RealSeconds(seconds), owner);

    /// <inheritdoc cref="Until(Func{bool})"/>
    public static Awaiter Until(Func<bool> condition, CancellationToken owner) => new(Until(condition), owner);

    /// <summary>The same wait, counted from now.</summary>
    internal Wait Begun(Clocks clocks) => new(unit, Reading(clocks) + amount - Tolerance, subject, clocks.Frame);

    internal bool IsOver(Clocks clocks) =>
        clocks.Frame > frame && Reading(clocks) >= amount && (subject is not Func<bool> condition || condition());

    double Reading(Clocks clocks) => unit switch
    {
        Unit.GameSeconds => clocks.Game,
        Unit.RealSeconds => clocks.Real,
        _ => clocks.Frame,
    };

    /// <summary>A wait with its owner, ready for <c>await</c>.</summary>
    public readonly struct Awaiter(Wait wait, CancellationToken owner) : ICriticalNotifyCompletion
    {
        public bool IsCompleted => owner.IsCancellationRequested;

        public Awaiter GetAwaiter() => this;

        public void GetResult()
        {
            World.Current.Scheduler.ThrowIfConditionFailed();
            owner.ThrowIfCancellationRequested();
        }

        public void OnCompleted(Action resume) => UnsafeOnCompleted(resume);

        public void UnsafeOnCompleted(Action resume) => World.Current.Scheduler.Park(wait, resume, owner);
    }
}

/*
 * Plays one layer's states and tells the animator when one is entered, left or reaches an event.
 * Start puts a new playback into Next beside Current; Advance moves both on, raises events, ends a
 * blend whose time is up and, with no blend left, looks for a way out. LayOver mixes the two into
 * a pose. Calls to the animator may lead back into Start, so the methods compare the count of
 * changes before they go on.
 */
namespace Engine.Figures;

/// <summary>One layer of an animator at work: its current state, and the next one while it blends.</summary>
sealed class StateLayer
{
    readonly Animator animator;
    readonly Dictionary<StateId, State> states;
    /// <summary>
    /// The second keeps the pose in which a blend was broken off and stands in for Current during
    /// the blend that follows; the first is working space for LayOver.
    /// </summary>
    readonly Pose incoming = new(), interrupted = new();
    float fadeLength, fadeTime;
    bool wasInterrupted;

    /// <summary>Counts the changes of state, so that a step notices when one of its own events made one.</summary>
    int changes;

    public StateLayer(Animator animator, Dictionary<StateId, State> states, StateId start)
    {
        (this.animator, this.states) = (animator, states);
        Current = Begin(states[start], 0);
    }

    public Playback Current { get; private set; }

    public Playback? Next { get; private set; }

    public State? Find(StateId id) => states.GetValueOrDefault(id);

    /// <summary>Starts a state. Over a blend that is still running, it blends from the pose of this moment.</summary>
    public void Start(State state, float fade, float time)
    {
        var abandoned = Next;
        // Has to come before Next and the fade are overwritten, since LayOver reads both.
        if (abandoned is not null && fade > 0) interrupted.CopyFrom(animator.PoseUpTo(this));
        wasInterrupted = abandoned is not null;
        (Next, fadeLength, fadeTime) = (Begin(state, time), fade, 0);
        var change = ++changes;
        if (abandoned is { } other) animator.Exited(other.State.Id);
        if (changes == change) animator.Entered(state.Id);
        if (changes == change && fade <= 0) FinishBlend();
    }

    public void Advance(float seconds)
    {
        var before = Next ?? Current;
        Current = Current.After(seconds);
        Next = Next?.After(seconds);
        fadeTime += seconds;

        var change = changes;
        RaiseEvents(before, (Next ?? Current).Time);
        if (changes == change && Next is not null && fadeTime >= fadeLength) FinishBlend();
        if (Next is null) TakeOpenWay();
    }

    public void LayOver(Pose pose, Gait gait)
    {
        if (Next is not { } next)
        {
            Current.LayOver(pose, gait);
            return;
        }

        // Both sides of the blend start from the pose handed in. At 0.075 s of a 0.3 s fade, the
        // share before smoothing is 0.25.
        incoming.CopyFrom(pose);
        next.LayOver(incoming, gait);
        if (wasInterrupted) pose.CopyFrom(interrupted);
        else Current.LayOver(pose, gait);
        pose.Blend(incoming, Maths.SmoothStep(Maths.Clamp01(fadeTime / fadeLength)));
    }

    Playback Begin(State state, float time)
    {
        var sheet = state.Sheet;
        // With two variants the draw is 0, 1 or 2, and 0 keeps the state's own clip. The sheet was
        // read before, so pace and scatter stay those of the state asked for.
        if (state.Variants is { Length: > 0 } others && animator.Whim.Next(others.Length + 1) is > 0 and var chosen)
            state = others[chosen - 1];
        if (sheet.InsteadWhen is { } condition && animator.GetBool(condition)) state = state.Instead ?? state;
        if (sheet.Scatter > 0) time += sheet.Scatter * animator.Whim.NextSingle();
        // Spread 0.1 gives a factor from 0.9 to 1.1; divided by the length, it becomes passes per
        // second.
        var speed = sheet.Speed * (1 + sheet.Spread * (2 * animator.Whim.NextSingle() - 1));
        var isTurned = sheet.MirrorWhen is { } parameter && animator.GetBool(parameter);
        return new Playback(state, time, speed / state.Length, sheet.Mirror != isTurned);
    }

    void FinishBlend()
    {
        var left = Current.State.Id;
        (Current, Next) = (Next!.Value, null);
        animator.Exited(left);
    }

    /// <summary>Each event once for every pass. A state that fades out has had its say.</summary>
    void RaiseEvents(Playback before, float now)
    {
        if (before.State.Clip is not { Events.Length: > 0 } clip) return;
        var change = changes;
        var (firstPass, lastPass) = clip.Loops ? ((int)before.Time, (int)now) : (0, 0);
        for (var pass = firstPass; pass <= lastPass; pass++)
        {
            foreach (var moment in clip.Events)
            {
                // An event at 0.5 s of a looping 2 s clip is due at 0.25, 1.25 and so on; a step
                // from 0.9 to 1.3 raises only the second.
                var due = pass + moment.Time / clip.Length;
                if (due > now || due < before.Time || (due == before.Time && !before.IsFresh)) continue;
                animator.Announce(moment);
                if (changes != change) return;
            }
        }
    }

    void TakeOpenWay()
    {
        foreach (var way in Current.State.Sheet.Next)
        {
            // Time is compared first, so that a way not yet open uses up no trigger.
            if (Current.Time < way.After || (way.When is { } parameter && !animator.Take(parameter, way.Is))) continue;
            Start(states[way.To[animator.Whim.Next(way.To.Count)]], way.Fade, way.From);
            return;
        }
    }
}

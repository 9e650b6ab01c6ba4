namespace Engine.Figures;

/// <summary>A <see cref="StateSheet"/> with its names looked up.</summary>
sealed class State(StateId id, StateSheet sheet, string? clip, Func<string?, Clip?> clipCalled)
{
    public State(StateId id, StateSheet sheet, Func<string?, Clip?> clipCalled)
        : this(id, sheet, sheet.Clip, clipCalled)
    {
        Variants = [.. sheet.Variants.Select(other => new State(id, sheet, other, clipCalled))];
        if (sheet.Instead is { } other) Instead = new State(id, sheet, other, clipCalled);
    }

    public StateId Id { get; } = id;

    public StateSheet Sheet { get; } = sheet;

    public Clip? Clip { get; } = clipCalled(clip);

    /// <summary>The same with other clips.</summary>
    public State[] Variants { get; } = [];

    /// <inheritdoc cref="StateSheet.Instead"/>
    public State? Instead { get; }

    public Clip? Ahead { get; } = clipCalled(sheet.Ahead);

    public Clip? Aside { get; } = clipCalled(sheet.Aside);

    public Clip? Over { get; } = clipCalled(sheet.Over);

    /// <summary>Seconds of one pass; a state without a clip counts in seconds.</summary>
    public float Length => Clip?.Length ?? 1;
}

/// <summary>A state that is being played.</summary>
/// <param name="State">Which.</param>
/// <param name="Time">Passes of its clip so far.</param>
/// <param name="Rate">Passes a second.</param>
/// <param name="IsMirrored">Whether left and right have changed places.</param>
/// <param name="IsFresh">Whether no time has passed yet, so that an event at this very moment is still due.</param>
readonly record struct Playback(State State, float Time, float Rate, bool IsMirrored, bool IsFresh = true)
{
    public StateProgress Progress => new(State.Id, Time, State.Clip?.Loops ?? false, State.Clip);

    float OverTime => Time * State.Length / State.Over!.Length;

    public Playback After(float seconds) => this with { Time = Time + seconds * Rate, IsFresh = false };

    public void LayOver(Pose pose, Gait gait)
    {
        State.Clip?.LayOver(pose, Time, IsMirrored);
        gait.LayOver(pose, State.Ahead, State.Aside);
        State.Over?.LayOver(pose, OverTime, IsMirrored);
    }

    public FaceCue LayOver(FaceCue cue)
    {
        cue = State.Clip?.LayOver(cue, Time) ?? cue;
        return State.Over?.LayOver(cue, OverTime) ?? cue;
    }
}

using Engine.Figures;

namespace Engine.Timelines;

/// <summary>Takes an object's animator from state to state.</summary>
public sealed class StateTrack : Track
{
    /// <summary>The states, in the order of their times.</summary>
    public Step[] States { get; set; } = [];

    /// <summary>Seconds in which one state fades into the next.</summary>
    public float Fade { get; set; } = 0.3f;

    /// <summary>The animator's layer.</summary>
    public int Layer { get; set; }

    internal override bool IsInOrder => States.Zip(States.Skip(1)).All(pair => pair.First.At < pair.Second.At);

    public override void Apply(Director director, float before, float time)
    {
        if (StepAt(time) is { } step && step != StepAt(before))
            director.Find(Target).Require<Animator>()
                .CrossFade(step.State, before < 0 ? 0 : Fade, Layer, time - step.At);
    }

    Step? StepAt(float time)
    {
        Step? latest = null;
        foreach (var step in States)
            if (step.At <= time) latest = step;
        return latest;
    }

    /// <summary>A state, and the second from which it holds.</summary>
    [Authored]
    public sealed class Step
    {
        public float At { get; init; }

        public string State { get; init; } = "";
    }
}

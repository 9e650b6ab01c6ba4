namespace Engine.Figures;

/// <summary>One layer of a <see cref="StateTable"/>; a later layer lies over those before it.</summary>
[Authored]
public sealed class LayerSheet
{
    /// <summary>The state in which it begins.</summary>
    public string Start { get; set; } = "";

    /// <summary>Its states by name.</summary>
    public Dictionary<string, StateSheet> States { get; set; } = [];
}

/// <summary>What a state plays, and where it leads by itself.</summary>
[Authored]
public sealed class StateSheet
{
    /// <summary>The clip that gives it its time and its events. Without one, the layers below show.</summary>
    public string? Clip { get; set; }

    /// <summary>Other clips that it may play in that one's place, by chance.</summary>
    public List<string> Variants { get; set; } = [];

    /// <summary>What it plays for its clip if the parameter <see cref="InsteadWhen"/> is on as it begins.</summary>
    public string? Instead { get; set; }

    /// <inheritdoc cref="Instead"/>
    public string? InsteadWhen { get; set; }

    /// <summary>Up to what share of its clip it begins later, so that many who begin at once differ.</summary>
    public float Scatter { get; set; }

    /// <summary>A walk that takes over as far as the object really moves ahead, and keeps pace with it.</summary>
    public string? Ahead { get; set; }

    /// <summary>The same for moving to the left; mirrored, to the right.</summary>
    public string? Aside { get; set; }

    /// <summary>A clip of a part of the body, laid over all that: a hand that carries something.</summary>
    public string? Over { get; set; }

    /// <summary>Whether left and right change places.</summary>
    public bool Mirror { get; set; }

    /// <summary>A parameter that makes left and right change places, if it is on when the state begins.</summary>
    public string? MirrorWhen { get; set; }

    /// <summary>Multiplies its pace.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>By what share its pace differs from time to time, so that a crowd never moves as one.</summary>
    public float Spread { get; set; }

    /// <summary>Its ways out; the first that is open is taken.</summary>
    public List<TransitionSheet> Next { get; set; } = [];
}

/// <summary>A way from one state to another that the table takes by itself.</summary>
[Authored]
public sealed class TransitionSheet
{
    /// <summary>Where it leads; of several states, to one by chance.</summary>
    public List<string> To { get; set; } = [];

    /// <summary>Passes of the clip after which it opens.</summary>
    public float After { get; set; }

    /// <summary>The share of the next clip that is left out at its beginning.</summary>
    public float From { get; set; }

    /// <summary>Seconds of blending.</summary>
    public float Fade { get; set; } = 0.3f;

    /// <summary>A parameter that has to have the value <see cref="Is"/>. A trigger is used up by it.</summary>
    public string? When { get; set; }

    /// <summary>1 for "on" and for a trigger, 0 for "off", or any other number.</summary>
    public float Is { get; set; } = 1;
}

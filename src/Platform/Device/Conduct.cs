namespace Platform.Device;

/// <summary>What a stand-in does when it is asked for something.</summary>
public enum Behaviour
{
    Answer,

    /// <summary>It reports a failure in the way that its protocol has for that.</summary>
    Fail,

    /// <summary>It never answers.</summary>
    Silent,

    /// <summary>It answers with something that cannot be understood.</summary>
    Nonsense,

    /// <summary>The call itself raises an error, as that of a missing or broken plug-in does.</summary>
    Throw,
}

/// <summary>One row of the <see cref="ConductTable"/>.</summary>
[Authored]
public sealed class Conduct
{
    public Behaviour Behaviour { get; set; }

    /// <summary>Real seconds until it answers. Even at 0 that is a frame later.</summary>
    public float Seconds { get; set; } = 0.05f;
}

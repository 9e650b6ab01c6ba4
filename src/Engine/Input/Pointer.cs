namespace Engine;

/// <summary>
/// What a press is doing in this frame. Each one has a frame of <see cref="Began"/> and one of <see cref="Ended"/>.
/// </summary>
public enum PointerPhase { None, Began, Moved, Held, Ended }

/// <summary>
/// The mouse as one finger. Pixels, from the top left; in the middle of the screen while it is captured.
/// </summary>
public sealed class Pointer
{
    public PointerPhase Phase { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>How far it moved in this frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the latest press began.</summary>
    public Vector2 StartPosition { get; internal set; }

    /// <summary>When the latest press began, in unscaled time.</summary>
    public float StartTime { get; internal set; }

    public bool IsDown => Phase is PointerPhase.Began or PointerPhase.Moved or PointerPhase.Held;

    /// <summary>Whether the latest press has found its one receiver.</summary>
    public bool IsTaken { get; internal set; }

    /// <summary>Claims the press until it ends, so that it does nothing else. False if somebody was quicker.</summary>
    public bool Take() => !IsTaken && (IsTaken = true);
}

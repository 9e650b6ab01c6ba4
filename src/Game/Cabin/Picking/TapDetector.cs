namespace Sunmerra.Cabin;

/// <summary>Tells clicks on the world from drags, and from presses that belong to the interface.</summary>
[Authored]
public sealed class TapDetector
{
    /// <summary>Pixels that a free pointer may travel between press and release.</summary>
    public float MaxDragDistance { get; init; } = 45;

    /// <summary>Seconds that it may stay down.</summary>
    public float MaxDuration { get; init; } = 1;

    /// <summary>Where the world was clicked in this frame, if it was. The press is then claimed.</summary>
    public Vector2? Step()
    {
        var pointer = Input.Pointer;

        // A captured mouse cannot drag, so there is no reason to wait for the release.
        bool isTap = Input.IsCaptured
            ? pointer.Phase == PointerPhase.Began
            : pointer.Phase == PointerPhase.Ended
                && Vector2.Distance(pointer.StartPosition, pointer.Position) <= MaxDragDistance
                && Clock.UnscaledTime - pointer.StartTime <= MaxDuration;
        return isTap && pointer.Take() ? pointer.StartPosition : null;
    }
}

namespace Sunmerra.Cabin;

/// <summary>Where the box comes from that keeps a pushed object out of walls.</summary>
public enum EPushBlockSource
{
    /// <summary>Measured from what is drawn of it, else from its solid shapes.</summary>
    AutoBounds,
    Manual,
    None,
}

/// <summary>That box, about the object's pivot: x across, y up, z along the direction of the push.</summary>
public readonly record struct PushBlockVolume(
    PushableObject Pushable, Vector3 Direction, Vector3 HalfExtents, Vector3 CenterOffset);

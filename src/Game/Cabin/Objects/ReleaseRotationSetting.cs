namespace Sunmerra.Cabin;

/// <summary>Which way something faces once it has docked in a release area.</summary>
[Authored]
public struct ReleaseRotationSetting
{
    /// <summary>Whether this setting is in force.</summary>
    public bool Apply { get; set; }

    /// <summary>Face the way the area does; otherwise the custom rotation holds.</summary>
    public bool UseReleaseRotation { get; set; }

    /// <summary>A heading in the world, in degrees.</summary>
    public Vector3 CustomRotation { get; set; }

    /// <summary>The level rotation that it asks for, or none when it is not in force.</summary>
    public readonly Quaternion? Resolve(SceneObject area)
    {
        if (!Apply) return null;
        var forward = UseReleaseRotation
            ? area.Forward
            : Rotations.Euler(CustomRotation).Turn(Vector3.UnitZ);
        return Rotations.Look(forward.FlatDirection(area.Forward));
    }
}

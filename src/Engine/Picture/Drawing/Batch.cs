using System.Runtime.InteropServices;

namespace Engine.Picture;

/// <summary>What a list of things to draw is for.</summary>
public enum Purpose { Picture, Mirror, Shadow, Outline }

/// <summary>One copy of a mesh part, laid out as the shaders read it.</summary>
/// <param name="X">With <paramref name="Y"/> and <paramref name="Z"/>: the columns of its matrix.</param>
/// <param name="Y">The second column.</param>
/// <param name="Z">The third column.</param>
/// <param name="Tint">Linear light and opacity.</param>
/// <param name="Extras">The light map's tile, the glow, and what is added to the gloss.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, Vector4 Tint, Vector4 Extras);

/// <summary>All that must be equal for copies to be drawn in one call.</summary>
public readonly record struct Style
{
    /// <summary>The triangles.</summary>
    public required MeshPart Part { get; init; }

    /// <summary>The stretch of their indices that is drawn.</summary>
    public required (int First, int Count) Indices { get; init; }

    /// <summary>The picture on them.</summary>
    public Texture? Texture { get; init; }

    /// <summary>Says how that picture lies, if not plainly.</summary>
    public Material? Mapping { get; init; }

    /// <summary>Whose bones they follow.</summary>
    public SkinnedMesh? Body { get; init; }

    /// <summary>Whose picture they show.</summary>
    public Mirror? Mirror { get; init; }

    /// <summary>How they are laid over what lies behind.</summary>
    public Blend Blend { get; init; }

    /// <summary>Whether light leaves them as they are.</summary>
    public bool IsUnlit { get; init; }

    /// <summary>Whether the sky lights them.</summary>
    public bool IsOutdoors { get; init; }

    /// <summary>Whether their matrices turn left into right, and so the triangles' fronts into backs.</summary>
    public bool IsInsideOut { get; init; }

    /// <summary>For shadows: whether they are a body or hang on one, and so never keep still.</summary>
    public bool IsOfPeople { get; init; }

    /// <summary>Whether they are held before the eye, and so hide everything else.</summary>
    public bool IsInFront { get; init; }

    /// <summary>Whether they are a room that the eye is in, and so lie both before and behind much else.</summary>
    public bool IsAroundEye { get; init; }
}

/// <summary>One draw call: a style, and a run of the list's instances.</summary>
public readonly record struct Batch(Style Style, int First, int Count);

/// <summary>How one thing wants a mesh part to look.</summary>
readonly record struct Dress()
{
    public Material? Material { get; init; }

    public Texture? Texture { get; init; }

    public Vector4 Tint { get; init; } = Vector4.One;

    public Vector2 LightTile { get; init; }

    public bool IsOutdoors { get; init; }

    public SkinnedMesh? Body { get; init; }

    public Mirror? Mirror { get; init; }
}

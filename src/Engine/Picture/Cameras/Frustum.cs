using System.Runtime.CompilerServices;

namespace Engine.Picture;

/// <summary>The six planes around what a picture can hold.</summary>
public readonly struct Frustum
{
    readonly Planes planes;

    /// <summary>From a matrix that takes the world to the cube from -1 to 1.</summary>
    /// <param name="viewProjection">That matrix.</param>
    /// <param name="hasNearPlane">False for the sun, whose shadows may come from any distance.</param>
    public Frustum(in Matrix4x4 viewProjection, bool hasNearPlane = true)
    {
        var columns = Matrix4x4.Transpose(viewProjection);
        (planes[0], planes[1]) = (columns.W + columns.X, columns.W - columns.X);
        (planes[2], planes[3]) = (columns.W + columns.Y, columns.W - columns.Y);
        (planes[4], planes[5]) = (hasNearPlane ? columns.W + columns.Z : Vector4.UnitW, columns.W - columns.Z);
    }

    /// <summary>False only if nothing of the box can be in the picture.</summary>
    public bool Sees(in Bounds box)
    {
        var (center, half) = (new Vector4(box.Center, 1), new Vector4(box.Extents, 0));
        foreach (var plane in planes)
            if (Vector4.Dot(plane, center) + Vector4.Dot(Vector4.Abs(plane), half) < 0) return false;
        return true;
    }

    [InlineArray(6)]
    struct Planes { Vector4 first; }
}

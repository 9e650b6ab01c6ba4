namespace Engine.Hosting;

/// <summary>What went into a drawn frame.</summary>
/// <param name="Calls">Draw calls, the interface's included.</param>
/// <param name="Triangles">Those of the camera's own picture.</param>
/// <param name="TrianglesInAllPasses">The same with shadows, mirror and outlines.</param>
/// <param name="LateShaders">How many have been compiled so far although all were thought to be.</param>
public readonly record struct FrameCounts(int Calls, int Triangles, int TrianglesInAllPasses, int LateShaders)
{
    /// <summary>The greater of each count.</summary>
    public static FrameCounts Max(in FrameCounts one, in FrameCounts other) => new(
        Math.Max(one.Calls, other.Calls),
        Math.Max(one.Triangles, other.Triangles),
        Math.Max(one.TrianglesInAllPasses, other.TrianglesInAllPasses),
        Math.Max(one.LateShaders, other.LateShaders));
}

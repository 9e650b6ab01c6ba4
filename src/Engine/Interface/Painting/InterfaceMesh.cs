using System.Runtime.InteropServices;
using Engine.Picture;

namespace Engine.Interface;

/// <summary>A corner of a triangle, laid out as the interface's shader reads it. Lengths are pixels.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct InterfaceVertex
{
    public Vector2 Position, Uv;
    public Vector4 Color;

    /// <summary>The corner's place from the middle of its box, and half the box's size.</summary>
    public Vector2 Local, HalfSize;

    /// <summary>
    /// Corner radius, width of the soft edge, thickness if hollow, and the share of a turn that is drawn.
    /// </summary>
    public Vector4 Shape;

    /// <summary>A <see cref="Filling"/>, as the shader needs it.</summary>
    public float Kind;
}

/// <summary>What a triangle is filled with.</summary>
public enum Filling { Box, Image, Glyph, Flat }

/// <summary>The rounded rectangle, in pixels, outside of which nothing is drawn.</summary>
public readonly record struct Clip(Rect Area, float Radius);

/// <summary>Vertices that can be drawn in one call.</summary>
public record struct MeshRun(int Start, int Count, Texture? Image, Clip Clip, WorldPanel? Panel);

/// <summary>
/// A frame of the interface as triangles. Shapes and text share a run; images and clips begin new ones.
/// </summary>
public sealed class InterfaceMesh
{
    readonly List<InterfaceVertex> vertices = [];
    readonly List<MeshRun> runs = [];

    public ReadOnlySpan<InterfaceVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<MeshRun> Runs => CollectionsMarshal.AsSpan(runs);
    public GlyphAtlas Glyphs { get; } = new();

    /// <summary>
    /// The first vertex of the topmost box that fills the screen and lets nothing through, if there is one. What lies
    /// under it, the world included, need not be drawn.
    /// </summary>
    public int? Backdrop { get; private set; }

    internal void BeginBackdrop() => Backdrop = vertices.Count;

    internal void Clear()
    {
        Backdrop = null;
        vertices.Clear();
        runs.Clear();
    }

    internal void Add(ReadOnlySpan<InterfaceVertex> triangles, Texture? image, Clip clip, WorldPanel? panel)
    {
        if (runs.Count == 0 || !Accepts(runs[^1], image, clip, panel))
            runs.Add(new MeshRun(vertices.Count, 0, image, clip, panel));
        ref var run = ref CollectionsMarshal.AsSpan(runs)[^1];
        run.Count += triangles.Length;
        run.Image ??= image;
        vertices.AddRange(triangles);
    }

    static bool Accepts(MeshRun run, Texture? image, Clip clip, WorldPanel? panel) =>
        run.Clip == clip && run.Panel == panel && (image is null || run.Image is null || run.Image == image);
}

using Engine.Desktop.Picture;
using Engine.Interface;
using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Interface;

/// <summary>
/// Draws the panels in the world and the screens, over the finished picture and at the window's own resolution.
/// </summary>
public sealed unsafe class InterfaceRenderer : IDisposable
{
    /// <summary>Pixels from which a triangle is worth a call with a simpler shader.</summary>
    const float LargeArea = 4000;

    const Features Everything = Features.Textured | Features.Detailed;

    /// <summary>What it draws with.</summary>
    internal static readonly Features[] Variants = [Features.None, Features.Textured, Features.Detailed, Everything];

    readonly Shaders shaders = World.Local<Shaders>();
    readonly uint layout = Rlgl.LoadVertexArray();
    readonly uint glyphs;
    uint vertices;
    int capacity;

    public InterfaceRenderer()
    {
        // A card hands out memory as it was left, which would show at the edges of the last row of letters.
        fixed (byte* blank = new byte[GlyphAtlas.Side * GlyphAtlas.Side])
            glyphs = Rlgl.LoadTexture(blank, GlyphAtlas.Side, GlyphAtlas.Side, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.TextureParameters(glyphs, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(glyphs, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    /// <summary>Draws a frame of the interface and answers the number of draw calls.</summary>
    public int Draw(InterfaceMesh mesh)
    {
        if (mesh.Runs.IsEmpty)
            return 0;

        Rlgl.DrawRenderBatchActive();
        Upload(mesh.Glyphs);
        Upload(mesh.Vertices);
        var calls = 0;
        foreach (ref readonly var whole in mesh.Runs)
        {
            var hidden = Math.Max(0, (mesh.Backdrop ?? 0) - whole.Start);
            if (hidden >= whole.Count)
                continue;
            var run = whole with { Start = whole.Start + hidden, Count = whole.Count - hidden };
            if (run.Panel is { } panel)
                WorldSpace.Begin(panel.HiddenByScene);
            calls += Draw(run, mesh.Vertices);
            if (run.Panel is not null)
                WorldSpace.End();
        }
        return calls;
    }

    /// <summary>Has the driver finish a variant, for screens or for panels that the scene can hide.</summary>
    internal void Warm(Features features, Texture image, bool hiddenByScene)
    {
        Card.End();
        Upload(new InterfaceVertex[3]);
        WorldSpace.Begin(hiddenByScene);
        Draw(new MeshRun { Count = 3, Image = image }, features);
        WorldSpace.End();
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(glyphs);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexArray(layout);
    }

    static Matrix4x4 ToScreen(WorldPanel? panel) => panel is null
        ? Matrix4x4.CreateOrthographicOffCenter(0, Screens.Size.X, Screens.Size.Y, 0, -1, 1)
        : Matrix4x4.CreateScale(1 / panel.Density) * panel.ToWorld
            * Matrix4x4.Transpose(Rlgl.GetMatrixModelview()) * Matrix4x4.Transpose(Rlgl.GetMatrixProjection());

    /// <summary>What the shader must be able to do for a triangle. Small ones are not told apart.</summary>
    static Features NeedsOf(ReadOnlySpan<InterfaceVertex> corners, in MeshRun run)
    {
        Vector2 one = corners[1].Position - corners[0].Position, other = corners[2].Position - corners[0].Position;
        var filling = (Filling)corners[0].Kind;
        if (MathF.Abs(Vector2.Cross(one, other)) / 2 < LargeArea || filling == Filling.Glyph || corners[0].Shape.W < 1)
            return run.Image is null ? Features.Detailed : Everything;
        return filling == Filling.Image ? Features.Textured : Features.None;
    }

    /// <summary>Draws a run in stretches of equal needs, and answers how many there were.</summary>
    int Draw(in MeshRun run, ReadOnlySpan<InterfaceVertex> all)
    {
        var (calls, last) = (0, run.Start + run.Count);
        for (int start = run.Start, end; start < last; start = end, calls++)
        {
            var needs = NeedsOf(all[start..], run);
            for (end = start + 3; end < last && NeedsOf(all[end..], run) == needs;)
                end += 3;
            Draw(run with { Start = start, Count = end - start }, needs);
        }
        return calls;
    }

    void Draw(in MeshRun run, Features features)
    {
        uint image = run.Image is null ? Rlgl.GetTextureIdDefault() : GpuTextures.Of(run.Image).Id;
        Vector2 middle = run.Clip.Area.Center, reach = run.Clip.Area.Size / 2;
        var shader = shaders.UseForInterface(features);
        shader.Set("toScreen", ToScreen(run.Panel));
        shader.Set("clipBox", new Vector4(middle, reach.X, reach.Y));
        shader.Set("clipRadius", Math.Min(run.Clip.Radius, Math.Min(reach.X, reach.Y)));
        shader.SetTexture("glyphs", 0, glyphs);
        shader.SetTexture("image", 1, image);

        // The window's own alpha stays 1, or pictures of it would come out translucent.
        Rlgl.ColorMask(true, true, true, false);
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(layout);
        Rlgl.DrawVertexArray(run.Start, run.Count);
        Rlgl.DisableVertexArray();
        Rlgl.EnableBackfaceCulling();
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableShader();
    }

    void Upload(GlyphAtlas atlas)
    {
        if (atlas.TakeChangedRows() is not (int first, > 0 and int count))
            return;
        fixed (byte* rows = &atlas.Pixels[first * GlyphAtlas.Side])
            Rlgl.UpdateTexture(glyphs, 0, first, GlyphAtlas.Side, count, PixelFormat.UncompressedGrayscale, rows);
    }

    void Upload(ReadOnlySpan<InterfaceVertex> all)
    {
        if (all.Length > capacity)
            Reserve(2 * all.Length);
        fixed (void* first = all)
            Rlgl.UpdateVertexBuffer(vertices, first, all.Length * sizeof(InterfaceVertex), 0);
    }

    void Reserve(int count)
    {
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.EnableVertexArray(layout);
        vertices = Rlgl.LoadVertexBuffer(null, (capacity = count) * sizeof(InterfaceVertex), true);
        ReadOnlySpan<int> floats = [4, 4, 4, 4, 1];
        for (int place = 0; place < floats.Length; place++)
        {
            int stride = sizeof(InterfaceVertex), offset = place * sizeof(Vector4);
            Rlgl.SetVertexAttribute((uint)place, floats[place], Rlgl.FLOAT, false, stride, offset);
            Rlgl.EnableVertexAttribute((uint)place);
        }
        Rlgl.DisableVertexArray();
    }
}

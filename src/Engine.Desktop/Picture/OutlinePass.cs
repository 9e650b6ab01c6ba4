using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>Lays the outlines over the window's picture, touching only the pixels around them.</summary>
sealed class OutlinePass(Card card) : IDisposable
{
    /// <summary>The line of a full outline, as a share of the picture's height.</summary>
    const float FullShare = 1 / 270f;

    /// <summary>How many widths of the line its glow reaches, as in <c>outline.frag</c>.</summary>
    const float GlowReach = 2.7f;

    readonly DrawList list = new(Purpose.Outline);
    readonly Target mask = new(Layers.Color), edges = new(Layers.Color);

    public void Draw(in Shot shot, Target scene)
    {
        var width = Collect(shot);
        if (list.Batches.IsEmpty) return;

        var cell = 2 * (int)MathF.Ceiling(width * GlowReach * scene.Height + 1);
        DrawMask(shot, scene);
        FindEdges(shot, cell);
        DrawLine(shot, width, cell);
        Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        mask.Dispose();
        edges.Dispose();
    }

    /// <summary>Fills the list, and returns the width of the widest line as a share of the picture's height.</summary>
    float Collect(in Shot shot)
    {
        var width = 0f;
        list.Begin(shot.View, shot.ViewProjection, shot.Detail);
        foreach (var outline in World.Local<Stage>().Outlines)
        {
            if (!shot.Camera.Shows(outline.Object)) continue;
            outline.AddTo(list);
            width = MathF.Max(width, outline.Width / Outline.FullWidth * FullShare);
        }
        list.Finish();
        return width;
    }

    void DrawMask(in Shot shot, Target scene)
    {
        // The brighter wins, so that a thing's own hidden back does not dim its front.
        mask.Begin(scene.Width, scene.Height);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE, Rlgl.MAX);
        Rlgl.SetBlendMode(BlendMode.Custom);
        card.DrawFlat(list, list.Batches, shot.ViewProjection, scene);
    }

    void FindEdges(in Shot shot, int cell)
    {
        Card.SetBlend(Blend.Solid);
        edges.Begin((mask.Width + cell - 1) / cell, (mask.Height + cell - 1) / cell);
        shot.PixelsOf(list.Bounds, mask.Size / cell, margin: 2).Confine();
        var program = card.Shaders.UseForWholeTarget("edges.frag");
        program.SetTexture("picture", 1, mask.Color);
        program.Set("texel", Vector2.One / mask.Size);
        program.Set("cell", cell);
        card.Fill();
    }

    void DrawLine(in Shot shot, float width, int cell)
    {
        Card.TargetWindow();
        Card.SetBlend(Blend.Clear);
        var margin = width * GlowReach * shot.Height + 2;
        shot.PixelsOf(list.Bounds, new Vector2(shot.Width, shot.Height), margin).Confine();
        foreach (var features in (ReadOnlySpan<Features>)[Features.None, Features.Edge])
        {
            var program = card.Shaders.UseForWholeTarget("outline.frag", features);
            program.SetTexture("picture", 1, mask.Color);
            program.SetTexture("edges", 2, edges.Color);
            program.Set("toEdges", mask.Size / (edges.Size * cell));
            program.Set("width", new Vector2(width / shot.Aspect, width));
            card.Fill();
        }
    }
}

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

        BeginMask(scene);
        card.DrawFlat(list, list.Batches, shot.ViewProjection, scene);
        Surround(shot, scene, list.Bounds, width);
    }

    public void WarmMask(Target scene)
    {
        BeginMask(scene);
        card.WarmFlat(scene);
    }

    public void WarmLine(in Shot shot, Target scene) =>
        Surround(shot, scene, Bounds.Around(shot.View.Position, Vector3.One), FullShare);

    public void Dispose()
    {
        mask.Dispose();
        edges.Dispose();
    }

    /// <summary>Fills the list, and returns the width of the widest line as a share of the picture's height.</summary>
    float Collect(in Shot shot)
    {
        var width = 0f;
        list.TakesCloseUps = shot.Quality.CloseUps;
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

    void BeginMask(Target scene)
    {
        // The brighter wins, so that a thing's own hidden back does not dim its front.
        mask.Begin(scene.Width, scene.Height);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE, Rlgl.MAX);
        Rlgl.SetBlendMode(BlendMode.Custom);
        Rlgl.DisableDepthTest();
    }

    void Surround(in Shot shot, Target scene, in Bounds box, float width)
    {
        var cell = 2 * (int)MathF.Ceiling(width * GlowReach * mask.Height + 1);
        FindEdges(shot, box, cell);
        DrawLine(shot, scene, box, width, cell);
        Rlgl.DisableScissorTest();
    }

    void FindEdges(in Shot shot, in Bounds box, int cell)
    {
        Card.SetBlend(Blend.Solid);
        edges.Begin((mask.Width + cell - 1) / cell, (mask.Height + cell - 1) / cell);
        shot.PixelsOf(box, mask.Size / cell, margin: 2).Confine();
        var program = card.Shaders.UseForWholeTarget("edges.frag");
        program.SetTexture("picture", 1, mask.Color);
        program.Set("texel", Vector2.One / mask.Size);
        program.Set("cell", cell);
        card.Fill();
    }

    void DrawLine(in Shot shot, Target scene, in Bounds box, float width, int cell)
    {
        Card.TargetWindow();
        Card.SetBlend(Blend.Clear);
        var margin = width * GlowReach * shot.Height + 2;
        shot.PixelsOf(box, new Vector2(shot.Width, shot.Height), margin).Confine();
        var program = card.Shaders.UseForWholeTarget("outline.frag");
        program.SetTexture("picture", 1, mask.Color);
        program.SetTexture("edges", 2, edges.Color);
        program.SetTexture("sceneDepth", 3, scene.Depth);
        program.Set("heldDepths", SurfacePass.HeldDepths);
        program.Set("toEdges", mask.Size / (edges.Size * cell));
        program.Set("width", new Vector2(width / shot.Aspect, width));
        card.Fill();
    }
}

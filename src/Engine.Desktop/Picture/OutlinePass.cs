using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>Lays the outlines over the window's picture, touching only the pixels around them.</summary>
sealed class OutlinePass(Card card) : IDisposable
{
    /// <summary>The line of a full outline, as a share of the picture's height.</summary>
    const float FullShare = 1 / 270f;

    readonly DrawList list = new(Purpose.Outline);
    readonly Target mask = new(Layers.Color);

    public void Draw(in Shot shot, Target scene)
    {
        var width = 0f;
        list.Begin(shot.View, shot.ViewProjection, shot.Quality.Detail);
        foreach (var outline in World.Local<Stage>().Outlines)
        {
            if (!shot.Camera.Shows(outline.Object)) continue;
            outline.AddTo(list);
            width = MathF.Max(width, outline.Width / Outline.FullWidth * FullShare);
        }
        list.Finish();
        if (list.Batches.IsEmpty) return;

        // The brighter wins, so that a thing's own hidden back does not dim its front.
        mask.Begin(scene.Width, scene.Height);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE, Rlgl.MAX);
        Rlgl.SetBlendMode(BlendMode.Custom);
        Rlgl.DisableBackfaceCulling();
        card.DrawFlat(list, list.Batches, shot.ViewProjection, scene);

        Card.TargetWindow();
        Card.SetBlend(Blend.Clear);
        var area =
            shot.PixelsOf(list.Bounds, new Vector2(shot.Width, shot.Height), margin: width * shot.Height * 3 + 1);
        var program = card.Shaders.UseForWholeTarget("outline.frag");
        program.SetTexture("picture", 1, mask.Color);
        program.Set("width", new Vector2(width / shot.Aspect, width));
        area.Confine();
        card.Fill();
        Rlgl.DisableScissorTest();
    }

    public void Dispose() => mask.Dispose();
}

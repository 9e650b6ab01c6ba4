namespace Engine.Desktop.Picture;

/// <summary>
/// Finds, from the scene's depth, where things stand so near each other that little light gets between them: under a
/// chin, a hand on a lap, a back against its seat. Baked light knows nothing of what moves.
/// </summary>
sealed class ContactShadePass(Card card) : IDisposable
{
    readonly Target grainy = new(Layers.Color), smooth = new(Layers.Color);

    /// <summary>The shade of the last scene, in red, at half its size.</summary>
    public uint Picture => smooth.Color;

    public void Draw(in Shot shot, Target scene)
    {
        var (view, width, height) = (shot.View, scene.Width / 2, scene.Height / 2);
        grainy.Begin(width, height);
        var program = card.Shaders.UseForWholeTarget("shade.frag");
        program.SetTexture("picture", 1, scene.Depth);
        program.Set("lens", new Vector4(view.Spread * shot.Aspect, view.Spread, view.NearClip, view.FarClip));
        card.Fill();

        smooth.Begin(width, height);
        card.Shaders.UseForWholeTarget("soften.frag").SetTexture("picture", 1, grainy.Color);
        card.Fill();
    }

    public void Dispose()
    {
        grainy.Dispose();
        smooth.Dispose();
    }
}

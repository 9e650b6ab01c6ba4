using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>Lets what lies far behind the camera's focus be a little soft, as the eye sees it.</summary>
sealed class FocusPass(Card card) : IDisposable
{
    readonly Target measured = new(Layers.Color), soft = new(Layers.Color);

    /// <summary>The last scene at half the window's size, clear wherever it is sharp.</summary>
    public uint Picture => soft.Color;

    public void Draw(in Shot shot, Target scene)
    {
        var (view, width, height) = (shot.View, shot.Width / 2, shot.Height / 2);
        if (view.Focus <= 0)
        {
            soft.Begin(width, height);
            return;
        }

        Card.SetBlend(Blend.Solid);
        measured.Begin(width, height);
        var program = card.Shaders.UseForWholeTarget("focus.frag", Features.Measured);
        program.SetTexture("picture", 1, scene.Color);
        program.SetTexture("sceneDepth", 2, scene.Depth);
        program.Set("texel", new Vector2(0.5f / width, 0.5f / height));
        program.Set("lens", new Vector3(view.NearClip, view.FarClip, view.Focus));
        program.Set("heldDepths", SurfacePass.HeldDepths);
        card.Fill();

        soft.Begin(width, height);
        program = card.Shaders.UseForWholeTarget("focus.frag");
        program.SetTexture("picture", 1, measured.Color);
        program.Set("texel", new Vector2(1f / width, 1f / height));
        card.Fill();
    }

    public void Dispose()
    {
        measured.Dispose();
        soft.Dispose();
    }
}

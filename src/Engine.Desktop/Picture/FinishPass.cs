/*
 * Turns the lit scene into the final picture in one last fill, which combines the scene with
 * whatever side pictures the shot's quality asks for. Draw makes those first, each in targets of
 * its own, then picks the shader's features by the same settings, so that a setting switches both
 * the pass and its use in the shader.
 */
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>From the lit scene to the picture: focus, contact shade, bloom, smooth edges, grading.</summary>
sealed class FinishPass(Card card) : IDisposable
{
    const float BloomThreshold = 0.78f;
    const int BloomHeight = 135;

    readonly Target across = new(Layers.Color), blurred = new(Layers.Color);
    readonly ContactShadePass shade = new(card);
    readonly FocusPass focus = new(card);

    /// <summary>Draws into a target or, without one, into the window.</summary>
    public void Draw(in Shot shot, Target scene, Target? into)
    {
        Rlgl.DisableDepthTest();
        if (shot.Quality.Bloom) Blur(shot, scene);
        if (shot.Quality.ContactShade) Shade(shot, scene);
        if (shot.Quality.Focus) Focus(shot, scene);

        // Chosen only now, because the passes above have each turned drawing to their own targets.
        if (into is null) Card.TargetWindow();
        else into.Begin(shot.Width, shot.Height);
        var features = (shot.Quality.Bloom ? Features.Bloom : 0) | (shot.Quality.SmoothEdges ? Features.Smooth : 0)
            | (shot.Quality.ContactShade ? Features.Shade : 0) | (shot.Quality.Scale < 1 ? Features.Enlarged : 0)
            | (shot.Quality.Focus ? Features.Focus : 0);
        var program = card.Shaders.UseForWholeTarget("final.frag", features);
        program.SetTexture("picture", 1, scene.Color);
        program.SetTexture("bloomPicture", 2, blurred.Color);
        if (shot.Quality.ContactShade) program.SetTexture("shadePicture", 3, shade.Picture);
        if (shot.Quality.Focus) program.SetTexture("softPicture", 4, focus.Picture);
        // A pixel of the scene, not of the output, which may be larger.
        program.Set("texel", Vector2.One / scene.Size);
        card.Fill();
    }

    /// <summary>Gathers what is so bright that it glows.</summary>
    public void Blur(in Shot shot, Target scene)
    {
        // The height is fixed, so the glow costs the same at any resolution; an aspect of 2 gives
        // 270 by 135.
        var width = (int)(BloomHeight * shot.Aspect);
        var program = card.Shaders.UseForWholeTarget("bloom.frag");
        // Blurs sideways, then upwards, and both again with strides 1.7 times as long to spread it
        // wider. Only the first pass has a threshold, since the others read what it has already
        // picked out. The two targets take turns, as none can be read while it is drawn into, and
        // the result must end in blurred, where Draw looks for it.
        Pass(scene, across, new Vector2(1f / width, 0), BloomThreshold);
        Pass(across, blurred, new Vector2(0, 1f / BloomHeight), 0);
        Pass(blurred, across, new Vector2(1.7f / width, 0), 0);
        Pass(across, blurred, new Vector2(0, 1.7f / BloomHeight), 0);

        void Pass(Target from, Target to, Vector2 stride, float threshold)
        {
            to.Begin(width, BloomHeight);
            program.SetTexture("picture", 1, from.Color);
            program.Set("stride", stride);
            program.Set("threshold", threshold);
            card.Fill();
        }
    }

    public void Shade(in Shot shot, Target scene) => shade.Draw(shot, scene);

    public void Focus(in Shot shot, Target scene) => focus.Draw(shot, scene);

    public void Dispose()
    {
        across.Dispose();
        blurred.Dispose();
        shade.Dispose();
        focus.Dispose();
    }
}

/*
 * Draws the sky with one program over the whole target, from the view's axes and the colours of
 * the lighting's sky. SurfacePass calls it between solid and clear things, with the identity as
 * reflection unless it draws a mirror.
 */
using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>Fills with sky whatever the solid things have left free.</summary>
sealed class SkyPass(Card card)
{
    /// <summary>How much of the land is seen through the air. Eyes that the view dazzles see less.</summary>
    const float ClearAir = 0.78f;

    public void Draw(in Shot shot, in Matrix4x4 reflection, bool hasSea)
    {
        var (lighting, sky) = (shot.Lighting, shot.Lighting.Sky);
        // Only the three axes are read, so where the mirror's plane lies does not matter, just how
        // it is turned.
        var axes = Matrix4x4.CreateFromQuaternion(shot.View.Rotation) * reflection;
        var features = (shot.Quality.Reflections ? 0 : Features.Fast) | (hasSea ? Features.Sea : 0);
        var program = card.Shaders.UseForSky(features);
        // The lengths carry the field of view: a spread of 0.5 at an aspect of 1.6 gives 0.8 to
        // the right and 0.5 up.
        program.Set("right", axes.X.AsVector3() * shot.View.Spread * shot.Aspect);
        program.Set("up", axes.Y.AsVector3() * shot.View.Spread);
        program.Set("ahead", axes.Z.AsVector3());
        program.Set("skyColors", [
            shot.Seen(sky.Zenith), shot.Seen(sky.Middle), shot.Seen(sky.Horizon),
            shot.Seen(sky.SunGlow), shot.Seen(sky.Cloud), shot.Seen(sky.CloudShade)]);
        program.Set("sun", Vector3.Normalize(sky.Ambience.SunDirection));
        program.Set("cloudOffset", lighting.CloudOffset);
        program.Set("cover", sky.Cover);
        // A glare of 1 gives a mist of 0.22, a glare of 1.5 gives 1 - 0.78 / 2.25, about 0.65.
        program.Set("mist", 1 - ClearAir / (shot.Glare * shot.Glare));
        // The horizon is lifted only when there is a mood and a row of windows, and the first row
        // decides.
        program.Set("lift", lighting.Mood is not null && Roster<WindowRow>.Members is [var row, ..]
            ? row.LiftOfHorizon(shot.View.Position) : 0);
        program.SetTexture("cloudNoise", 1, GpuTextures.Of(CloudNoise.Texture).Id);
        card.Fill();
    }
}

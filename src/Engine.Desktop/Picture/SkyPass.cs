using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>Fills with sky whatever the solid things have left free.</summary>
sealed class SkyPass(Card card)
{
    const int NoiseSize = 256, Octaves = 5;

    static readonly Texture Noise = Texture.Painted(NoiseSize, NoiseSize, CloudsAt);

    public void Draw(in Shot shot, in Matrix4x4 reflection)
    {
        var (lighting, sky) = (shot.Lighting, shot.Lighting.Sky);
        var axes = Matrix4x4.CreateFromQuaternion(shot.View.Rotation) * reflection;
        var program = card.Shaders.UseForWholeTarget("sky.frag", shot.Quality.Reflections ? Features.None : Features.Fast);
        program.Set("right", axes.X.AsVector3() * shot.View.Spread * shot.Aspect);
        program.Set("up", axes.Y.AsVector3() * shot.View.Spread);
        program.Set("ahead", axes.Z.AsVector3());
        program.Set("zenith", sky.Zenith);
        program.Set("middle", sky.Middle);
        program.Set("horizon", sky.Horizon);
        program.Set("sunGlow", sky.SunGlow);
        program.Set("cloud", sky.Cloud);
        program.Set("cloudShade", sky.CloudShade);
        program.Set("sunDirection", Vector3.Normalize(sky.Ambience.SunDirection));
        program.Set("cloudOffset", lighting.CloudOffset);
        program.Set("cover", sky.Cover);
        program.Set("aboveClouds", lighting.IsAboveClouds ? 1f : 0f);
        program.SetTexture("noise", 1, GpuTextures.Of(Noise).Id);
        card.Fill();
    }

    /// <summary>Noise that repeats: soft in red, heaped like cotton in green.</summary>
    static Vector4 CloudsAt(Vector2 place)
    {
        float soft = 0.5f, heaped = 0.16f, weight = 0.62f;
        for (var (octave, cells) = (0, 4); octave < Octaves; octave++, cells *= 2, weight *= 0.5f)
        {
            var wave = Wave(place * cells, cells);
            soft += wave * weight;
            heaped += MathF.Abs(wave) * weight * 1.5f;
        }
        return new Vector4(soft, heaped, 0, 1);
    }

    /// <summary>Blends the slopes of the four corners of a cell; from about -0.7 to 0.7.</summary>
    static float Wave(Vector2 place, int cells)
    {
        var corner = Vector2.Truncate(place);
        var inside = place - corner;
        var share = inside * inside * (new Vector2(3) - 2 * inside);
        return float.Lerp(float.Lerp(Slope(0, 0), Slope(1, 0), share.X), float.Lerp(Slope(0, 1), Slope(1, 1), share.X), share.Y);

        float Slope(int x, int y)
        {
            var mixed = (uint)((corner.X + x) % cells) * 374761393u + (uint)((corner.Y + y) % cells) * 668265263u + (uint)cells;
            mixed = (mixed ^ mixed >> 13) * 1274126177u;
            var (sin, cos) = MathF.SinCos((mixed >> 16) / 65536f * MathF.Tau);
            return cos * (inside.X - x) + sin * (inside.Y - y);
        }
    }
}

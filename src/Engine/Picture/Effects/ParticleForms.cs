using static Engine.Maths;

namespace Engine.Picture;

/// <summary>The looks of a particle that need no picture file.</summary>
public enum ParticleForm { Puff, Dot, Spark, Ring, Chip, Tongue }

/// <summary>The pictures of the forms, and the cards that carry them.</summary>
static class ParticleForms
{
    static readonly Texture Puff = White(at => SmoothStep(1 - at.Length()));
    static readonly Texture Dot = White(at => SmoothStep((0.9f - at.Length()) * 8));
    static readonly Texture Spark =
        White(at => SmoothStep((1 - MathF.Sqrt(MathF.Abs(at.X)) - MathF.Sqrt(MathF.Abs(at.Y))) * 4));
    static readonly Texture Ring = White(at => SmoothStep((0.06f - MathF.Abs(at.Length() - 0.88f)) * 30));
    static readonly Texture Chip =
        White(at => SmoothStep((0.9f - MathF.Abs(at.X)) * 12) * SmoothStep((0.5f - MathF.Abs(at.Y)) * 12));

    static readonly Texture Tongue = Texture.Painted(96, 96, TongueAt);

    static readonly MeshPart Covering = CardOf(Blend.Clear), Glowing = CardOf(Blend.Additive);

    public static Texture Picture(ParticleForm form) => form switch
    {
        ParticleForm.Dot => Dot,
        ParticleForm.Spark => Spark,
        ParticleForm.Ring => Ring,
        ParticleForm.Chip => Chip,
        ParticleForm.Tongue => Tongue,
        _ => Puff,
    };

    public static MeshPart Card(bool additive) => additive ? Glowing : Covering;

    static MeshPart CardOf(Blend blend)
    {
        var quad = Solids.Quad.Parts[0];
        return new MeshPart(quad.Vertices, quad.Indices, Paint.Plain with { Blend = blend, IsUnlit = true });
    }

    /// <summary>
    /// Round below, drawn out and bent above. Its foot is pale and has no edge, so that many in a row are one flame.
    /// The only form with colours of its own.
    /// </summary>
    static Vector4 TongueAt(Vector2 place)
    {
        float height = 1 - place.Y, bend = 0.24f * height * MathF.Sin(height * 5 - 1.2f);
        float x = (place.X * 2 - 1 - bend) / Lerp(1, 0.27f, SmoothStep(height));
        float y = (height - 0.34f) / (height > 0.34f ? 0.66f : 0.34f);
        float depth = 1 - new Vector2(x, y).Length();
        float foot = SmoothStep(1 - height * 2.2f) * SmoothStep(1 - MathF.Abs(x) * 1.1f);
        float heat = depth + 0.6f * foot;
        var color = Vector3.Lerp(new(0.85f, 0.16f, 0.03f), new(1, 0.45f, 0.05f), SmoothStep(heat * 11 - 1.1f));
        color = Vector3.Lerp(color, new(1, 0.72f, 0.16f), SmoothStep(heat * 9 - 2.6f));
        color = Vector3.Lerp(color, new(1, 0.93f, 0.55f), SmoothStep(heat * 7 - 3.5f));
        return new(color, SmoothStep(depth * Lerp(2, 9, height * 2.4f)));
    }

    static Texture White(Func<Vector2, float> opacityAt) =>
        Texture.Painted(96, 96, place => new Vector4(1, 1, 1, opacityAt(place * 2 - Vector2.One)));
}

using static Engine.Maths;

namespace Engine.Picture;

/// <summary>The looks of a particle that need no picture file.</summary>
public enum ParticleForm { Puff, Dot, Spark, Ring, Chip }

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

    static readonly MeshPart Covering = CardOf(Blend.Clear), Glowing = CardOf(Blend.Additive);

    public static Texture Picture(ParticleForm form) => form switch
    {
        ParticleForm.Dot => Dot,
        ParticleForm.Spark => Spark,
        ParticleForm.Ring => Ring,
        ParticleForm.Chip => Chip,
        _ => Puff,
    };

    public static MeshPart Card(bool additive) => additive ? Glowing : Covering;

    static MeshPart CardOf(Blend blend)
    {
        var quad = Solids.Quad.Parts[0];
        return new MeshPart(quad.Vertices, quad.Indices, Paint.Plain with { Blend = blend, IsUnlit = true });
    }

    static Texture White(Func<Vector2, float> opacityAt) =>
        Texture.Painted(96, 96, place => new Vector4(1, 1, 1, opacityAt(place * 2 - Vector2.One)));
}

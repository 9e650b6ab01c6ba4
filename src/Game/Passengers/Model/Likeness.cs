namespace Sunmerra.Passengers;

/// <summary>How alike colours of cloth look in the cabin's light, which makes hues stronger.</summary>
static class Likeness
{
    /// <summary>How far apart two colours are that nobody would call alike.</summary>
    const float Apart = 0.42f;

    /// <summary>From 0, nothing in common, to 1, the same.</summary>
    public static float Of(Color one, Color other)
    {
        var between = one.ToVector4() - other.ToVector4();
        float light = (between.X + between.Y + between.Z) / 3;
        float warmth = (between.X - between.Y) * 2, blueness = ((between.X + between.Y) / 2 - between.Z) * 1.4f;
        return Maths.Clamp01(1 - new Vector3(light, warmth, blueness).Length() / Apart);
    }

    /// <summary>One of some colours by chance, but none that a thing would vanish before.</summary>
    public static Color PickBefore(Color background, IReadOnlyList<Color> colors)
    {
        var clear = colors.Where(color => Of(color, background) < 0.4f).ToList();
        return clear.Count > 0 ? Chance.Pick(clear) : colors.MinBy(color => Of(color, background));
    }
}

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

    /// <summary>As it would be among clothes: a bright yellow is still like ochre.</summary>
    public static Color Muted(Color color)
    {
        float grey = (color.R + color.G + color.B) / 3;
        return Color.Lerp(color, new Color(grey, grey, grey), 0.5f);
    }

    /// <summary>The first of some colours before which a thing in another one does not vanish, else the least alike.</summary>
    public static Color FirstBefore(Color background, IReadOnlyList<Color> colors)
    {
        foreach (var color in colors)
            if (Of(color, background) < 0.4f) return color;
        return colors.MinBy(color => Of(color, background));
    }
}

namespace Engine.Picture;

/// <summary>Between colours as they are written and seen, and light as it adds up.</summary>
public static class Shades
{
    const float Gamma = 2.2f;

    /// <summary>The light of a colour; alpha stays as it is.</summary>
    public static Vector4 ToLinear(this Color color) => color == Color.White
        ? Vector4.One
        : new(MathF.Pow(color.R, Gamma), MathF.Pow(color.G, Gamma), MathF.Pow(color.B, Gamma), color.A);
}

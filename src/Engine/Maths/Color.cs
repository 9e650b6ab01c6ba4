/*
 * Turns colours into hexadecimal text and back. Parse wraps TryParse and throws where that returns
 * false, and TryParse leaves the red, green and blue bytes to Hex. ToString writes eight digits,
 * opacity last, which TryParse can read again.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Engine;

/// <summary>An sRGB colour with opacity, each from 0 to 1. Content writes it as "EE5B40" or "0B2738D6".</summary>
public readonly record struct Color(float R, float G, float B, float A = 1) : IParsable<Color>
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>An opaque colour from a number such as 0xEE5B40.</summary>
    public static Color Hex(uint rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    public static Color Lerp(Color from, Color to, float share) =>
        From(Vector4.Lerp(from.ToVector4(), to.ToVector4(), share));

    public static Color From(Vector4 channels) => new(channels.X, channels.Y, channels.Z, channels.W);

    public static Color Parse(string text, IFormatProvider? provider = null) => TryParse(text, provider, out var color)
        ? color
        : throw new FormatException($"'{text}' is not a colour of six or eight hexadecimal digits.");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Color color)
    {
        // Null text becomes an empty span here and fails the length test below.
        var digits = text.AsSpan().TrimStart('#');
        color = default;
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, null, out var number))
            return false;
        // Eight digits carry opacity in the lowest byte, so the shift drops it before Hex:
        // 0B2738D6 gives Hex(0x0B2738) with A = 214 / 255, about 0.84.
        color = digits.Length == 6 ? Hex(number) : Hex(number >> 8) with { A = (number & 255) / 255f };
        return text is not null;
    }

    public Vector4 ToVector4() => new(R, G, B, A);

    public override string ToString() => $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>
    /// Clamps first, so that a channel above 1 cannot spill past two digits: 1.5 gives FF.
    /// </summary>
    static int Byte(float channel) => Maths.RoundToInt(Maths.Clamp01(channel) * 255);
}

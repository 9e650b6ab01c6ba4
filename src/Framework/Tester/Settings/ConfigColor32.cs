namespace Tervani.Tester;

/// <summary>A colour as the configuration writes it, each channel from 0 to 255.</summary>
public sealed class ConfigColor32(int red, int green, int blue, int alpha = 255)
{
    public int r = red, g = green, b = blue, a = alpha;

    public ConfigColor32() : this(0, 0, 0) { }

    public static implicit operator Color(ConfigColor32 color) =>
        Color.From(new Vector4(color.r, color.g, color.b, color.a) / 255);
}

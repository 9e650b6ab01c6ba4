namespace Tervani.Tester;

/// <summary>A colour as the configuration writes it, each channel from 0 to 1.</summary>
public sealed class ConfigColor(float red, float green, float blue, float alpha = 1)
{
    public float r = red, g = green, b = blue, a = alpha;

    public ConfigColor() : this(0, 0, 0) { }

    public static implicit operator Color(ConfigColor color) => new(color.r, color.g, color.b, color.a);
}

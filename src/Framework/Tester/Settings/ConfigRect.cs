using Engine.Interface;

namespace Tervani.Tester;

/// <summary>A rectangle as the configuration writes it.</summary>
public sealed class ConfigRect
{
    public float x, y, width, height;

    public static implicit operator Rect(ConfigRect rect) => new(rect.x, rect.y, rect.width, rect.height);
}

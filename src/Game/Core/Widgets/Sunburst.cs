using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Rays in the colour of its text that turn slowly about its middle. Its parent clips them.</summary>
public sealed class Sunburst : Element
{
    /// <summary>How many there are.</summary>
    [Authored(Min = 3)] int rays = 14;

    /// <summary>Degrees in a real second.</summary>
    [Authored] float speed = 8;

    protected override void PaintContent(Painter painter)
    {
        var step = MathF.Tau / rays;
        var turned = float.DegreesToRadians(Clock.UnscaledTime * speed) % step;
        for (var ray = 0; ray < rays; ray++)
            painter.Triangle(Area.Center, End(turned + ray * step), End(turned + (ray + 0.5f) * step), Color);
    }

    Vector2 End(float angle) => Area.Center + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Area.Size.Length();
}

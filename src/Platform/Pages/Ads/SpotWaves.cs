using Engine.Interface;

namespace Platform.Pages;

/// <summary>Water in its text colour, whose upper edge rolls.</summary>
public sealed class SpotWaves : Element
{
    const float Slice = 16, RimWidth = 7;

    /// <summary>Units from crest to crest, and from the middle to a crest.</summary>
    [Authored(Min = 1)] float length = 320, swell = 12;

    /// <summary>Units a second to the right.</summary>
    [Authored] float speed = 60;

    /// <summary>The line along the edge.</summary>
    [Authored] Color foam = Color.White;

    protected override void PaintContent(Painter painter)
    {
        var bottom = Area.Max.Y;
        for (var x = Area.Min.X; x < Area.Max.X; x += Slice)
        {
            Vector2 left = EdgeAt(x), right = EdgeAt(x + Slice);
            painter.Triangle(left, right, right with { Y = bottom }, Color);
            painter.Triangle(left, right with { Y = bottom }, left with { Y = bottom }, Color);
        }

        for (var x = Area.Min.X; x < Area.Max.X; x += Slice) painter.Line(EdgeAt(x), EdgeAt(x + Slice), RimWidth, foam);
    }

    Vector2 EdgeAt(float x) =>
        new(x, Area.Min.Y + swell * MathF.Sin(MathF.Tau * (x - speed * Clock.UnscaledTime) / length));
}

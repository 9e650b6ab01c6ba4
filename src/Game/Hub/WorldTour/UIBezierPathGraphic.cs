using Engine.Interface;

namespace Sunmerra.Hub;

/// <summary>
/// Draws a route between the middles of two elements, in the colour of its text. It follows them as they move.
/// </summary>
public sealed class UIBezierPathGraphic : Element
{
    /// <summary>Where the route begins.</summary>
    [Authored] Element? startPoint;

    /// <summary>Where it ends.</summary>
    [Authored] Element? endPoint;

    /// <summary>Units by which the control point stands off the middle.</summary>
    [Authored] float curveHeight = 80;

    /// <summary>Straight pieces that the curve is cut into.</summary>
    [Authored(Min = 2)] int segmentCount = 48;

    /// <summary>Units across the line.</summary>
    [Authored(Min = 0)] float thickness = 4;

    /// <summary>Units of a dash. With this or the gap at 0 the line is solid.</summary>
    [Authored(Min = 0)] float dashLength = 14;

    /// <summary>Units between two dashes.</summary>
    [Authored(Min = 0)] float gapLength = 10;

    /// <summary>The route in this element's own units; none while an end is missing.</summary>
    public RouteCurve? Curve => startPoint is null || endPoint is null
        ? null
        : RouteCurve.Between(ToLocal(startPoint.ScreenCenter), ToLocal(endPoint.ScreenCenter), curveHeight);

    /// <summary>Units along the route; 0 while an end is missing.</summary>
    public float PathLength => Curve?.Length(segmentCount) ?? 0;

    /// <summary>Without both ends nothing is drawn.</summary>
    public void SetEndpoints(Element? start, Element? end) => (startPoint, endPoint) = (start, end);

    protected override void PaintContent(Painter painter)
    {
        if (Curve is not { } curve)
            return;
        var travelled = 0f;
        for (var piece = 0f; piece < segmentCount; piece++)
        {
            var (from, to) = (curve.PointAt(piece / segmentCount), curve.PointAt((piece + 1) / segmentCount));
            if (dashLength > 0 && gapLength > 0)
                PaintDashes(painter, from, to, travelled);
            else
                painter.Line(from, to, thickness, Color);
            travelled += Vector2.Distance(from, to);
        }
    }

    /// <summary>Paints those parts of the whole route's dashes that fall on one piece.</summary>
    void PaintDashes(Painter painter, Vector2 from, Vector2 to, float travelled)
    {
        var (length, direction) = (Vector2.Distance(from, to), (to - from).Normalized());
        var period = dashLength + gapLength;
        for (var dash = -(travelled % period); dash < length; dash += period)
        {
            var (begin, end) = (Math.Max(dash, 0), Math.Min(dash + dashLength, length));
            if (end > begin)
                painter.Line(from + direction * begin, from + direction * end, thickness, Color);
        }
    }
}

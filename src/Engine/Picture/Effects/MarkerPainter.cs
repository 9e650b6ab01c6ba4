/*
 * Draws drop-shaped pins on the canvas whenever the interface raises the event to which the
 * constructor subscribes. Paint splits the stage's markers into pins in view and a single one at
 * the edge, then gives each to Pin with a radius. Pin finds its size, place and tilt, and calls
 * Drop twice, for the white rim and the coloured body.
 */
using Engine.Interface;

namespace Engine.Picture;

/// <summary>
/// Paints the markers under the screens: a pin over each target in view, an arrow for the nearest that is not.
/// </summary>
sealed class MarkerPainter
{
    const float NearRadius = 21, NearDistance = 1.5f, FarRadius = 11, FarDistance = 7;
    const float ArrowRadius = 24, Rim = 3, GrowSeconds = 0.25f;

    static readonly Color Shadow = new(0.03f, 0.12f, 0.2f, 0.3f);

    readonly List<(Marker Marker, MarkerPlace Place)> pins = [];

    public MarkerPainter() => World.Local<InterfaceSystem>().PaintingUnderScreens += Paint;

    void Paint(Painter painter)
    {
        if (Camera.Main is not { ShowsGuides: true }) return;

        pins.Clear();
        (Marker Marker, MarkerPlace Place)? arrow = null;
        foreach (var marker in World.Local<Stage>().Markers)
        {
            if (marker.Place(World.Current.ScreenSize) is not { } place) continue;
            if (!place.IsAtEdge) pins.Add((marker, place));
            else if (arrow is null || place.Distance < arrow.Value.Place.Distance) arrow = (marker, place);
        }

        // Farthest first, so that nearer pins are painted over those behind them.
        pins.Sort(static (a, b) => b.Place.Distance.CompareTo(a.Place.Distance));
        foreach (var (marker, place) in pins)
            Pin(painter, marker, place, RadiusAt(place.Distance));
        if (arrow is { } nearest) Pin(painter, nearest.Marker, nearest.Place, ArrowRadius);
    }

    /// <summary>
    /// Halfway between the two distances, at 4.25, the radius is 16.
    /// </summary>
    static float RadiusAt(float distance) =>
        float.Lerp(NearRadius, FarRadius, Maths.InverseLerp(NearDistance, FarDistance, distance));

    /// <summary>A drop whose tip nods towards the place.</summary>
    static void Pin(Painter painter, Marker marker, MarkerPlace place, float radius)
    {
        radius *= Maths.SmoothStep(marker.Age / GrowSeconds);
        var (sin, cos) = MathF.SinCos(place.Angle * Maths.DegreesToRadians);
        // The rounded tip lies about 1.34 radii from the centre, so a swing from 1.34 to 1.66 lets
        // it just touch the place and draw back.
        var back = radius * (1.5f + 0.16f * MathF.Sin(Clock.UnscaledTime * 5));
        var center = place.Point / Canvas.ScreenDensity - new Vector2(cos, sin) * back;

        painter.Box(
            Rect.Around(center + new Vector2(0, 3), new(radius * 2 + Rim * 2)), Shadow, radius + Rim, softness: 10);
        // An unturned drop points to 45 degrees, hence the subtraction. The turn ends before the
        // icon is painted, which thus stays upright.
        var upright = painter.Turn(place.Angle - 45, center);
        Drop(painter, center, radius + Rim, Color.White);
        Drop(painter, center, radius, marker.Color);
        painter.Restore(upright);

        if (marker.Icon is { } icon)
            painter.Sprite(icon, Rect.Around(center, new(radius * (icon.Texture is null ? 1.05f : 1.6f))), Color.White);
        else painter.Box(Rect.Around(center, new(radius * 0.75f)), Color.White, radius);
    }

    static void Drop(Painter painter, Vector2 center, float radius, Color color)
    {
        // Rounded by half its side, this box is a circle; the next fills one quarter, and its
        // sharper corner is the tip.
        painter.Box(Rect.Around(center, new(radius * 2)), color, radius);
        painter.Box(new Rect(center, new(radius)), color, radius * 0.18f);
    }
}

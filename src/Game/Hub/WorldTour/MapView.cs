using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Which part of the world map fills its window.</summary>
/// <param name="Zoom">The map's size over the window's.</param>
/// <param name="Shift">How far the map's middle lies from the window's, in window sizes.</param>
public readonly record struct MapView(float Zoom, Vector2 Shift)
{
    // The edges of the picture, as tools/art/hub/world_map.py draws it.
    const float West = -170, North = 80, South = -58;

    /// <summary>The whole picture, just filling the window.</summary>
    public static MapView WholeWorld => new(1, Vector2.Zero);

    /// <summary>Where a city lies on the picture, in shares from its top left corner.</summary>
    public static Vector2 PlaceOf(FlightDestinationSO city) =>
        new(Maths.Repeat(city.Longitude - West, 360) / 360, (North - city.Latitude) / (North - South));

    /// <summary>The closest view of two places, with some margin, that leaves no gap beside the map.</summary>
    public static MapView Framing(Vector2 first, Vector2 second, float padding, float smallestSpan, float largestZoom)
    {
        var apart = Vector2.Abs(second - first);
        var span = Math.Clamp(Math.Max(apart.X, apart.Y) + 2 * padding, smallestSpan, 1);
        var zoom = Math.Min(1 / span, largestZoom);
        var slack = new Vector2((zoom - 1) / 2);
        return new(zoom, Vector2.Clamp((new Vector2(0.5f) - (first + second) / 2) * zoom, -slack, slack));
    }

    /// <summary>A view on the way from one to another.</summary>
    public static MapView Lerp(MapView from, MapView to, float share) =>
        new(float.Lerp(from.Zoom, to.Zoom, share), Vector2.Lerp(from.Shift, to.Shift, share));

    /// <summary>Where a place on the picture is seen, in shares of the window.</summary>
    public Vector2 ToWindow(Vector2 place) => (place - new Vector2(0.5f)) * Zoom + Shift + new Vector2(0.5f);
}

namespace Engine;

/// <summary>Places seen from above: x and z of the world.</summary>
public static class Ground
{
    /// <summary>A place or direction without its height.</summary>
    public static Vector2 Of(Vector3 place) => new(place.X, place.Z);

    /// <summary>The place in the world at a height.</summary>
    public static Vector3 Lift(Vector2 place, float height) => new(place.X, height, place.Y);

    /// <summary>Metres between two places, whatever their heights.</summary>
    public static float Distance(Vector3 from, Vector3 to) => Vector2.Distance(Of(from), Of(to));

    /// <summary>The direction a quarter turn to the right.</summary>
    public static Vector2 RightOf(Vector2 direction) => new(direction.Y, -direction.X);
}

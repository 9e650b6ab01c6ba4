namespace Engine.Bodies;

/// <summary>
/// Asks the enabled shapes of the world. Every query empties the caller's list and fills it with all it met; casts
/// put the nearest first. Triggers are never met.
/// </summary>
public static class Shapes
{
    /// <summary>What a ray meets within a distance.</summary>
    public static void CastRay(Ray ray, float distance, List<ShapeHit> hits, Layer layers) =>
        CastSphere(ray, 0, distance, hits, layers);

    /// <summary>What a ball meets that travels along a ray.</summary>
    public static void CastSphere(Ray ray, float radius, float distance, List<ShapeHit> hits, Layer layers) =>
        Cast(Convex.Sphere(ray.Origin, radius), ray.Direction, distance, hits, layers);

    /// <summary>What a box meets whose centre travels along a ray.</summary>
    public static void CastBox(
        Ray ray, Vector3 halfSize, Quaternion rotation, float distance, List<ShapeHit> hits, Layer layers) =>
        Cast(Convex.Box(ray.Origin, halfSize, rotation), ray.Direction, distance, hits, layers);

    /// <summary>What a ball touches.</summary>
    public static void OverlapSphere(Vector3 center, float radius, List<Shape> found, Layer layers) =>
        Overlap(Convex.Sphere(center, radius), found, layers);

    /// <summary>What a box touches.</summary>
    public static void OverlapBox(
        Vector3 center, Vector3 halfSize, Quaternion rotation, List<Shape> found, Layer layers) =>
        Overlap(Convex.Box(center, halfSize, rotation), found, layers);

    internal static void Overlap(in Convex volume, List<Shape> found, Layer layers, bool withTriggers = false)
    {
        found.Clear();
        foreach (var shape in World.Local<ShapeIndex>().Near(volume, Vector3.Zero, layers, withTriggers))
            if (volume.Meet(shape.Convex).Gap <= Convex.Tolerance)
                found.Add(shape);
    }

    static void Cast(in Convex volume, Vector3 direction, float length, List<ShapeHit> hits, Layer layers)
    {
        hits.Clear();
        foreach (var shape in World.Local<ShapeIndex>().Near(volume, direction * length, layers))
        {
            if (!volume.Sweep(direction, length, shape.Convex, out float distance, out var contact))
                continue;

            int place = hits.Count;
            while (place > 0 && hits[place - 1].Distance > distance) place--;
            hits.Insert(place, distance > 0
                ? new(shape, distance, contact.Point, contact.Normal)
                : new(shape, 0, volume.Center, -direction));
        }
    }
}

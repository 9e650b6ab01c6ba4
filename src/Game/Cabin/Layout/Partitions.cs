/*
 * Casts a ray as long as the gap between eyes and place, then searches its hits for a partition's
 * tag.
 */
using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>The walls and curtains inside the cabin, through which nobody sees.</summary>
public sealed class Partitions
{
    const string Tag = "Partition";

    readonly List<ShapeHit> hits = [];

    public static bool LieBetween(Vector3 eyes, Vector3 place)
    {
        var hits = World.Local<Partitions>().hits;
        var sight = place - eyes;
        Shapes.CastRay(new Ray(eyes, sight.Normalized()), sight.Length(), hits, Layer.NoCollision);
        // A partition hit at distance zero, right at the eyes, does not block sight.
        foreach (var hit in hits)
            if (hit.Distance > 0 && hit.Shape.Object.Tag == Tag) return true;
        return false;
    }
}

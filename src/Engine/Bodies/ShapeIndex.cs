using System.Runtime.InteropServices;

namespace Engine.Bodies;

/// <summary>The broad phase: one packed list of the upright boxes around all enabled shapes.</summary>
internal sealed class ShapeIndex
{
    readonly List<Entry> entries = [];
    readonly HashSet<Shape> stale = [];
    readonly List<Shape> found = [];

    public void Add(Shape shape)
    {
        shape.Slot = entries.Count;
        entries.Add(new(default, default, shape));
        shape.MarkStale();
    }

    public void Remove(Shape shape)
    {
        entries[shape.Slot] = entries[^1];
        entries[shape.Slot].Shape.Slot = shape.Slot;
        entries.RemoveAt(entries.Count - 1);
        stale.Remove(shape);
        shape.Slot = -1;
    }

    public void MarkStale(Shape shape) => stale.Add(shape);

    /// <summary>The shapes that a volume may touch on its way. The answer holds until the next question.</summary>
    public ReadOnlySpan<Shape> Near(in Convex volume, Vector3 travel, Layer layers, Triggers triggers)
    {
        Refresh();
        Vector3 reach = volume.Reach + new Vector3(Convex.Tolerance);
        Vector3 min = volume.Center - reach + Vector3.Min(travel, Vector3.Zero);
        Vector3 max = volume.Center + reach + Vector3.Max(travel, Vector3.Zero);

        found.Clear();
        foreach (ref readonly Entry entry in CollectionsMarshal.AsSpan(entries))
        {
            if (!Vector3.LessThanOrEqualAll(entry.Min, max) || !Vector3.LessThanOrEqualAll(min, entry.Max)) continue;
            Shape shape = entry.Shape;
            if ((shape.Object.Layer & layers) != 0 && (triggers == Triggers.Include || !shape.IsTrigger))
                found.Add(shape);
        }
        return CollectionsMarshal.AsSpan(found);
    }

    void Refresh()
    {
        foreach (Shape shape in stale)
        {
            ref readonly Convex convex = ref shape.Convex;
            entries[shape.Slot] = new(convex.Center - convex.Reach, convex.Center + convex.Reach, shape);
        }
        stale.Clear();
    }

    readonly record struct Entry(Vector3 Min, Vector3 Max, Shape Shape);
}

using System.Runtime.InteropServices;

namespace Engine.Bodies;

/// <summary>The broad phase: one packed list of the upright boxes around all enabled shapes.</summary>
sealed class ShapeIndex
{
    readonly List<Entry> entries = [];
    readonly HashSet<Shape> stale = [];
    readonly List<Shape> found = [];

    public void Add(Shape shape)
    {
        shape.Slot = entries.Count;
        entries.Add(new(default, shape));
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
    public ReadOnlySpan<Shape> Near(in Convex volume, Vector3 travel, Layer layers, bool withTriggers = false)
    {
        Refresh();
        var swept = volume.Bounds.With(volume.Moved(travel).Bounds).Grown(Convex.Tolerance);
        var reach = volume.Reach + new Vector3(2 * Convex.Tolerance);

        found.Clear();
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(entries))
        {
            if (!entry.Bounds.Intersects(swept)) continue;

            // The box around a long, slanting way holds much that the way itself passes by.
            var widened = new Bounds(entry.Bounds.Min - reach, entry.Bounds.Max + reach);
            if (!widened.IsCrossedBy(volume.Center, travel)) continue;
            var shape = entry.Shape;
            if (shape.IsMasked) continue;
            if ((shape.Object.Layer & layers) != 0 && (withTriggers || !shape.IsTrigger))
                found.Add(shape);
        }
        return CollectionsMarshal.AsSpan(found);
    }

    void Refresh()
    {
        foreach (var shape in stale) entries[shape.Slot] = new(shape.Bounds, shape);
        stale.Clear();
    }

    readonly record struct Entry(Bounds Bounds, Shape Shape);
}

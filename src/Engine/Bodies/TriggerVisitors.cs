/*
 * Each Step swaps the two lists, refills one with the current overlaps and raises events from the
 * difference between them.
 */
namespace Engine.Bodies;

/// <summary>The shapes inside one trigger, compared from frame to frame.</summary>
sealed class TriggerVisitors(Shape trigger)
{
    const Layer Colliding = ~Layer.NoCollision;

    List<Shape> inside = [];
    List<Shape> before = [];

    public event Action<Shape>? Entered, Stayed, Exited;

    public Shape Trigger => trigger;

    public void Step()
    {
        (before, inside) = (inside, before);
        inside.Clear();
        // A trigger that has no slot or has stopped being one finds nothing, so its former
        // visitors all get Exited.
        if (trigger is { Slot: >= 0, IsTrigger: true })
            Shapes.Overlap(trigger.Convex, inside, Colliding, withTriggers: true);
        inside.Remove(trigger);

        foreach (var visitor in before)
            if (!inside.Contains(visitor))
                Exited?.Invoke(visitor);
        foreach (var visitor in inside) (before.Contains(visitor) ? Stayed : Entered)?.Invoke(visitor);
    }
}

namespace Engine.Bodies;

/// <summary>An upright capsule that is moved by displacements, slides along what it meets and climbs steps.</summary>
public sealed class CapsuleMover : CapsuleShape
{
    const int MostSlides = 4;
    const float Negligible = 0.00001f;

    /// <summary>Metres of air that it keeps around itself, so that it never sticks to what it touches.</summary>
    const float Skin = 0.01f;

    /// <summary>The cosine of the steepest slope that counts as ground: 45 degrees.</summary>
    const float GroundNormalY = 0.7f;

    /// <summary>Metres of the highest step that it climbs.</summary>
    [Authored(Min = 0)] public float StepHeight { get; set; } = 0.2f;

    /// <summary>The velocity that the last move really had.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Whether the last move ended on something.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>Moves its object as far as the world allows. A mover that is switched off stays where it is.</summary>
    public void Move(Vector3 displacement)
    {
        if (Slot < 0) return;

        var start = Convex with { Radius = Convex.Radius + Skin };
        var free = Freed(start);
        var walked = Walk(free, displacement.Flat());
        var end = Advance(walked, Vector3.UnitY * displacement.Y, out var stop);

        IsGrounded = stop is not null && displacement.Y < 0;
        Velocity = Clock.Delta > 0 ? (end.Center - free.Center) / Clock.Delta : Vector3.Zero;
        var moved = end.Center - start.Center;
        if (moved.Length() > Negligible) Object.Position += moved;
    }

    /// <summary>Steps out of whatever has moved into the capsule, or whatever it was put into.</summary>
    Convex Freed(Convex body)
    {
        foreach (var shape in Near(body, Vector3.Zero))
        {
            if (shape == this) continue;
            var wayOut = body.WayOutOf(shape.Convex);
            if (wayOut.Length() > Convex.Tolerance) body = body.Moved(wayOut);
        }
        return body;
    }

    Convex Walk(in Convex body, Vector3 stride)
    {
        var level = Slide(body, stride);
        float gained = Vector3.Dot(level.Center - body.Center, stride);
        if (!IsGrounded || gained >= stride.LengthSquared() * 0.999f) return level;

        var lifted = Advance(body, Vector3.UnitY * StepHeight, out _);
        var over = Slide(lifted, stride);
        var landed = Advance(over, Vector3.UnitY * (body.Center.Y - over.Center.Y), out var tread);

        // The round foot could otherwise ride up edges higher than a step.
        float soles = body.Bounds.Min.Y;
        bool isStep = tread is { } contact && contact.Point.Y - soles <= StepHeight;
        return isStep && Vector3.Dot(landed.Center - body.Center, stride) > gained ? landed : level;
    }

    Convex Slide(Convex body, Vector3 stride)
    {
        var left = stride;
        for (int slide = 0; slide < MostSlides; slide++)
        {
            var reached = Advance(body, left, out var stop);
            left -= reached.Center - body.Center;
            body = reached;
            if (stop is not { Normal: var normal }) break;

            // Walls turn the stride aside; only ground may lift it.
            var flat = normal.Flat();
            if (normal.Y < GroundNormalY && flat.Length() > Negligible) normal = Vector3.Normalize(flat);
            left -= normal * Vector3.Dot(left, normal);

            // In a corner the second wall would hand the stride back to the first, and the view would tremble.
            if (Vector3.Dot(left, stride) <= 0) break;
        }
        return body;
    }

    Convex Advance(in Convex body, Vector3 travel, out Convex.Contact? stop)
    {
        stop = null;
        float length = travel.Length();
        if (length < Negligible) return body;

        var direction = travel / length;
        foreach (var shape in Near(body, travel))
        {
            if (shape == this) continue;
            if (body.Sweep(direction, length, shape.Convex, out float distance, out var contact)
                && contact.Faces(direction))
                (length, stop) = (distance, contact);
        }
        return body.Moved(direction * length);
    }

    ReadOnlySpan<Shape> Near(in Convex body, Vector3 travel) =>
        World.Local<ShapeIndex>().Near(body, travel, Layer.Default);
}

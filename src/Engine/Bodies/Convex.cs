using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Bodies;

/// <summary>
/// Any shape in world space: a box of three half axes, inflated by a radius. A sphere has no axes, a capsule one, and
/// a ray's tip neither axes nor radius, so one distance test serves every pair.
/// </summary>
readonly record struct Convex(Vector3 Center, Vector3 X, Vector3 Y, Vector3 Z, float Radius) : ISupportMappable
{
    /// <summary>Metres within which two shapes count as touching.</summary>
    public const float Tolerance = 0.0002f;

    const int MostAdvances = 24;

    /// <summary>Motion that approaches a surface more slowly than this share of its speed runs along it.</summary>
    const float Grazing = 0.001f;

    public static Convex Sphere(Vector3 center, float radius) => new(center, default, default, default, radius);

    public static Convex Box(Vector3 center, Vector3 halfSize, Quaternion rotation) => new(
        center,
        rotation.Turn(Vector3.UnitX * halfSize.X),
        rotation.Turn(Vector3.UnitY * halfSize.Y),
        rotation.Turn(Vector3.UnitZ * halfSize.Z),
        0);

    /// <summary>Half the size of the upright box around it.</summary>
    public Vector3 Reach => Vector3.Abs(X) + Vector3.Abs(Y) + Vector3.Abs(Z) + new Vector3(Radius);

    public Bounds Bounds => new(Center - Reach, Center + Reach);

    public Convex Moved(Vector3 by) => this with { Center = Center + by };

    /// <summary>How the two lie to each other. The gap is negative where they overlap.</summary>
    public Contact Meet(in Convex other)
    {
        // Far from the origin floats are too coarse for clean normals.
        Convex near = Moved(-Center), far = other.Moved(-Center);
        bool apart = NarrowPhase.Distance(near, far, JQuaternion.Identity, JVector.Zero,
            out _, out var onOther, out var towardsOther, out float distance);
        if (!apart) return new(-Radius - other.Radius, Center, Vector3.Zero);

        var normal = -(Vector3)towardsOther;
        return new(distance - Radius - other.Radius, Center + (Vector3)onOther + normal * other.Radius, normal);
    }

    /// <summary>The shortest move that takes this shape out of the other; zero when they are apart.</summary>
    public Vector3 WayOutOf(in Convex other)
    {
        var contact = Meet(other);
        if (contact.Normal != Vector3.Zero) return contact.Normal * MathF.Max(0, -contact.Gap);

        bool found = NarrowPhase.Collision(Moved(-Center), other.Moved(-Center), JQuaternion.Identity, JVector.Zero,
            out _, out _, out var towardsOther, out float depth);
        return found ? -(Vector3)towardsOther * (depth + Radius + other.Radius) : Vector3.Zero;
    }

    /// <summary>
    /// Moves along a unit direction until the other shape is touched. Each advance goes as far as the plane through
    /// the nearest point, which a convex shape never crosses.
    /// </summary>
    public bool Sweep(Vector3 direction, float length, in Convex other, out float distance, out Contact contact)
    {
        distance = 0;
        contact = Meet(other);
        for (int advance = 0; advance < MostAdvances && contact.Gap > Tolerance; advance++)
        {
            if (!contact.Faces(direction)) return false;
            distance += (contact.Gap - Tolerance / 2) / -Vector3.Dot(direction, contact.Normal);
            if (distance > length) return false;

            var next = Moved(direction * distance).Meet(other);
            // At a hair's breadth the direction between two sharp shapes is noise; the plane just reached is not.
            bool sharp = next.Gap + Radius + other.Radius <= Tolerance;
            contact = sharp ? next with { Normal = contact.Normal } : next;
        }
        return contact.Gap <= Tolerance;
    }

    void ISupportMappable.SupportMap(in JVector direction, out JVector result)
    {
        Vector3 towards = direction;
        result = Center + Towards(X, towards) + Towards(Y, towards) + Towards(Z, towards);
    }

    void ISupportMappable.GetCenter(out JVector point) => point = Center;

    static Vector3 Towards(Vector3 axis, Vector3 direction) => Vector3.Dot(axis, direction) < 0 ? -axis : axis;

    /// <summary>The other shape's nearest point and its outward normal there, which is zero deep inside.</summary>
    public readonly record struct Contact(float Gap, Vector3 Point, Vector3 Normal)
    {
        public bool Faces(Vector3 direction) => Vector3.Dot(direction, Normal) < -Grazing;
    }
}

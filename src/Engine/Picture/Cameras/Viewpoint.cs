namespace Engine.Picture;

/// <summary>Where a picture is taken from, and with what lens. The field of view is upright, in degrees.</summary>
public readonly record struct Viewpoint(
    Vector3 Position, Quaternion Rotation, float FieldOfView, float NearClip, float FarClip)
{
    /// <summary>Metres to what is sharp; 0 where all is.</summary>
    public float Focus { get; init; }

    /// <summary>From the world to the eye's space: x right, y up, z ahead.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));

    /// <summary>Half the picture's height at one metre.</summary>
    public float Spread => MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);

    /// <summary>A viewpoint on the way between two.</summary>
    public static Viewpoint Lerp(in Viewpoint from, in Viewpoint to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Slerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.FieldOfView, to.FieldOfView, share),
        MathF.Min(from.NearClip, to.NearClip),
        MathF.Max(from.FarClip, to.FarClip));

    /// <summary>From the eye's space to a cube from -1 to 1, as the graphics card wants it.</summary>
    public Matrix4x4 Projection(float aspect)
    {
        var depth = FarClip - NearClip;
        return new Matrix4x4(
            1 / (Spread * aspect), 0, 0, 0,
            0, 1 / Spread, 0, 0,
            0, 0, (FarClip + NearClip) / depth, 1,
            0, 0, -2 * FarClip * NearClip / depth, 0);
    }

    /// <summary>From the world to that cube.</summary>
    public Matrix4x4 ViewProjection(float aspect) => View * Projection(aspect);

    /// <summary>A place as pixels from the top left, and metres ahead of the eye: negative behind it.</summary>
    public Vector3 ToScreen(Vector3 place, Vector2 screen)
    {
        var local = Vector3.Transform(place - Position, Quaternion.Conjugate(Rotation));
        var pixelsPerMetre = screen.Y / 2 / Spread / (MathF.Abs(local.Z) < 1e-5f ? 1e-5f : local.Z);
        return new Vector3(screen.X / 2 + local.X * pixelsPerMetre, screen.Y / 2 - local.Y * pixelsPerMetre, local.Z);
    }

    /// <summary>
    /// The rectangle in which a box appears, as shares of the picture from its lower left; it can reach beyond them.
    /// </summary>
    public (Vector2 Low, Vector2 High) Cover(in Bounds box, float aspect)
    {
        var (view, near, half) = (View, NearClip, new Vector2(Spread * aspect, Spread));
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 8; corner++)
        {
            var place = Vector3.Transform(box.Corner(corner), view);
            if (place.Z < near) continue;
            Take(place);

            // An edge that passes the eye counts as far as it can be seen.
            for (var axis = 1; axis < 8; axis *= 2)
                if (Vector3.Transform(box.Corner(corner ^ axis), view) is var other && other.Z < near)
                    Take(Vector3.Lerp(place, other, (place.Z - near) / (place.Z - other.Z)));
        }
        return (low, high);

        void Take(Vector3 place)
        {
            var share = (place.AsVector2() / (half * place.Z) + Vector2.One) / 2;
            (low, high) = (Vector2.Min(low, share), Vector2.Max(high, share));
        }
    }

    /// <summary>The ray from the eye through a pixel.</summary>
    public Ray RayThrough(Vector2 pixel, Vector2 screen)
    {
        var across = (pixel - screen / 2) * (2 * Spread / screen.Y);
        return new Ray(Position, Vector3.Transform(Vector3.Normalize(new(across.X, -across.Y, 1)), Rotation));
    }
}

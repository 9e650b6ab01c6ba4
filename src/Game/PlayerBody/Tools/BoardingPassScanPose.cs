namespace Sunmerra.PlayerBody;

/// <summary>Where a scanner reads a ticket from.</summary>
public static class BoardingPassScanPose
{
    /// <summary>Beyond this cosine a direction is too near the upright to be told from it.</summary>
    const float NearlyParallel = 0.95f;

    /// <summary>On the scanner's side of the ticket, looking at it. A ticket's forward leaves its face.</summary>
    public static (Vector3 Position, Quaternion Rotation) Compute(Vector3 scanner, SceneObject ticket, float distance)
    {
        var normal = Vector3.Dot(scanner - ticket.Position, ticket.Forward) < 0 ? -ticket.Forward : ticket.Forward;
        var up = MathF.Abs(normal.Y) > NearlyParallel ? Vector3.UnitX : Vector3.UnitY;
        return (ticket.Position + normal * MathF.Max(0, distance), Rotations.Look(-normal, up));
    }
}

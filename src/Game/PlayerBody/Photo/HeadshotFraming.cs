namespace Sunmerra.PlayerBody;

/// <summary>From which side and how far a head is photographed.</summary>
public readonly record struct HeadshotFraming(Quaternion Rotation, float Distance)
{
    const float Tiny = 0.0001f;

    /// <summary>Keeps a camera's distance to a head and its pitch, and turns it to face the head.</summary>
    public static HeadshotFraming Learn(Vector3 cameraPosition, Quaternion cameraRotation, Vector3 head)
    {
        var sight = head - cameraPosition;
        var approach = sight.Flat().LengthSquared() < Tiny ? cameraRotation.Turn(Vector3.UnitZ).Flat() : sight.Flat();
        float yaw = approach.LengthSquared() < Tiny ? 0 : approach.Yaw();
        return new(Rotations.Euler(cameraRotation.ToEuler().X, yaw, 0), sight.Length() < Tiny ? 1 : sight.Length());
    }

    /// <summary>Where the camera has a head in the middle of its picture.</summary>
    public Vector3 PositionFor(Vector3 head) => head - Rotation.Turn(Vector3.UnitZ) * Distance;
}

namespace Sunmerra.Cabin;

/// <summary>How the player's hands hold the thing that it lies on.</summary>
public sealed class HandGrip : Component
{
    /// <summary>The right hand's place, unless only the left one holds it.</summary>
    [Authored] public HandPlace? Right { get; private set; }

    /// <summary>The left hand's place, if it is needed.</summary>
    [Authored] public HandPlace? Left { get; private set; }
}

/// <summary>
/// A hand's place on a thing. It counts from the thing, but turns with the player: so it keeps to the player's side
/// when the thing turns on its way.
/// </summary>
[Authored]
public sealed class HandPlace
{
    /// <summary>How the hand is closed.</summary>
    public HandHold Hold { get; init; }

    /// <summary>Metres from the thing's origin: to the right, up, and away from the player.</summary>
    public Vector3 Position { get; init; }

    /// <summary>Degrees. At none the fingers point away, the thumb up and the palm to the other hand.</summary>
    public Vector3 Rotation { get; init; }

    /// <summary>
    /// Half the width and depth of a thing whose rim the hand is on. The place then counts from the rim on the player's
    /// side, and the hand keeps to it however the thing turns and tilts.
    /// </summary>
    public Vector2 Rim { get; init; }

    /// <summary>Whether it is on the rim of a tray.</summary>
    public bool IsOnRim => Rim != Vector2.Zero;

    /// <summary>The same for the other hand.</summary>
    public HandPlace InOtherHand() => new()
    {
        Hold = Hold,
        Rim = Rim,
        Position = Position with { X = -Position.X },
        Rotation = Rotation * new Vector3(1, -1, -1),
    };

    /// <summary>The hand's pose on a thing, for somebody who faces so.</summary>
    public (Vector3 Position, Quaternion Rotation) On(SceneObject thing, Quaternion facing)
    {
        var place = Position;
        if (IsOnRim)
        {
            var (up, scale) = (thing.Up, thing.WorldScale.X);
            facing = Rotations.Look(Vector3.Cross(facing.Turn(Vector3.UnitX), up), up);
            place *= scale;
            place.Z -= DepthAt(place.X, Rim * scale, Quaternion.Conjugate(facing).Turn(thing.Right));
        }
        return (thing.Position + facing.Turn(place), facing * Rotations.Euler(Rotation));
    }

    /// <summary>Metres from a turned thing's middle to its rim on the player's side, so far to the right.</summary>
    static float DepthAt(float x, Vector2 half, Vector3 right)
    {
        float side = half.X + x * right.X * MathF.Sign(right.Z), front = half.Y - x * right.Z * MathF.Sign(right.X);
        return MathF.Min(side / MathF.Abs(right.Z), front / MathF.Abs(right.X));
    }
}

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

    /// <summary>How much nearer the hand is to the middle of something long that has turned by a quarter.</summary>
    [Authored(Min = 0, Max = 1)] public float Narrowing { get; init; }

    /// <summary>The same for the other hand.</summary>
    public HandPlace InOtherHand() => new()
    {
        Hold = Hold,
        Narrowing = Narrowing,
        Position = Position with { X = -Position.X },
        Rotation = Rotation * new Vector3(1, -1, -1),
    };

    /// <summary>The hand's pose on a thing, for somebody who faces so.</summary>
    public (Vector3 Position, Quaternion Rotation) On(SceneObject thing, Quaternion facing)
    {
        float turned = Vector3.Dot(thing.Right, facing.Turn(Vector3.UnitZ));
        var place = Position with { X = Position.X * (1 - Narrowing * turned * turned) };
        return (thing.Position + facing.Turn(place), facing * Rotations.Euler(Rotation));
    }
}

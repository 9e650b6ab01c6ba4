using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>An area, given by the box on its object, in which the player and carts keep to an aisle's lane.</summary>
public sealed class MovementRestrictionZone : Component
{
    /// <summary>The enabled zones.</summary>
    public static IReadOnlyList<MovementRestrictionZone> All => Roster<MovementRestrictionZone>.Members;

    /// <summary>The aisle whose rail holds; without one the zone's own x does.</summary>
    [Authored] public CabinAisle? Aisle { get; private set; }

    /// <summary>Metres of free play on either side of the rail.</summary>
    [Authored(Min = 0)] public float LaneHalfWidth { get; private set; }

    /// <summary>Its ground plan; the height does not count.</summary>
    public BoxShape Box { get; private set; } = null!;

    public float RailX => Aisle?.RailX ?? Object.Position.X;

    /// <summary>The earliest zone that contains a place.</summary>
    public static MovementRestrictionZone? At(Vector3 position)
    {
        foreach (var zone in Roster<MovementRestrictionZone>.Members)
            if (zone.Contains(position))
                return zone;
        return null;
    }

    /// <summary>Whether a place lies in, above or below the box.</summary>
    public bool Contains(Vector3 position)
    {
        Vector3 offset = Vector3.Abs(Object.ToLocal(position) - Box.Center);
        return offset.X <= Box.Size.X / 2 && offset.Z <= Box.Size.Z / 2;
    }

    protected override void OnCreate()
    {
        Box = Object.Require<BoxShape>();
        Box.IsTrigger = true;
    }

    protected override void OnEnable() => Roster<MovementRestrictionZone>.Join(this, WhileEnabled);
}

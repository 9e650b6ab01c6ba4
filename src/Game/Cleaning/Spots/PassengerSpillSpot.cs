using Sunmerra.Cabin;
using Sunmerra.Passengers;

namespace Sunmerra.Cleaning;

public enum PassengerSpillKind
{
    Drink,
    Vomit,
}

/// <summary>A puddle on the floor beside a seat. Whoever sits there looks at it until it is gone.</summary>
public sealed class PassengerSpillSpot : DirtSpot
{
    /// <summary>Metres from the aisle's rail within which a seat has no side.</summary>
    const float OnTheRail = 0.01f;

    /// <summary>Metres by which it moves towards the aisle, at least.</summary>
    [Authored] float aisleNudge = 0.2f;

    /// <summary>The most metres that it lies from the aisle's rail. Between the rows, legs would hide it.</summary>
    [Authored(Min = 0)] float farthestFromAisle = 0.17f;

    /// <summary>Metres that it runs aft for each further metre to the aisle, to keep neighbours' apart.</summary>
    [Authored] float drift = 0.5f;

    /// <summary>What is seen of vomit.</summary>
    [Authored] SceneObject? vomitVisualRoot;

    Vector3? authoredPosition;
    NpcPassenger? onlooker;

    public PassengerSpillKind Kind { get; private set; }

    protected override SceneObject? Stain => Kind == PassengerSpillKind.Vomit ? vomitVisualRoot : DirtVisualRoot;

    protected override bool HasLitter => Kind == PassengerSpillKind.Drink;

    /// <summary>Every spot of the scene, in use or not.</summary>
    public static List<PassengerSpillSpot> CollectAllSpots() =>
        [.. World.All<PassengerSpillSpot>(includeInactive: true)];

    /// <summary>The spot of the seat in which a passenger sits.</summary>
    public static PassengerSpillSpot? FindForPassenger(NpcPassenger? passenger) => passenger is null ? null
        : At(SeatController.FromNpc(passenger)) ?? CollectAllSpots().Find(spot => spot.Seat?.SittingNpc == passenger);

    /// <summary>The spot of a seat.</summary>
    public static PassengerSpillSpot? At(SeatController? seat) =>
        seat?.Object.GetInChildren<PassengerSpillSpot>(includeInactive: true);

    /// <summary>Shows that a passenger has been sick. It stays until a task has it cleaned.</summary>
    public static void ActivateVomitSpill(NpcPassenger? passenger)
    {
        if (FindForPassenger(passenger) is not { } spot) return;
        spot.Enabled = true;
        spot.SetDirty(true, PassengerSpillKind.Vomit);
    }

    public override void SetDirty(bool dirty) => SetDirty(dirty, PassengerSpillKind.Drink);

    /// <inheritdoc cref="DirtSpot.SetDirty"/>
    public void SetDirty(bool dirty, PassengerSpillKind kind)
    {
        EndLook();
        base.SetDirty(false);
        Kind = dirty ? kind : PassengerSpillKind.Drink;
        if (!dirty) return;

        AlignToAisle();
        base.SetDirty(true);
        onlooker = Seat?.SittingNpc;
        onlooker?.HeadAim.BeginLookAt(Object);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndLook();
    }

    void EndLook()
    {
        onlooker.IfAlive()?.HeadAim.EndLookAt();
        onlooker = null;
    }

    void AlignToAisle()
    {
        var noted = authoredPosition ??= Object.LocalPosition;
        Object.LocalPosition = noted;
        if (Seat is not { ServingAisle: { } aisle } seat) return;
        float toAisle = aisle.RailX - seat.Object.Position.X;
        if (MathF.Abs(toAisle) < OnTheRail) return;

        float side = toAisle * seat.Object.Right.X >= 0 ? 1 : -1;
        float nudged = MathF.Abs(noted.X) + aisleNudge;
        float further = MathF.Max(0, MathF.Abs(toAisle) - farthestFromAisle - nudged);
        Object.LocalPosition = new(side * (nudged + further), noted.Y, noted.Z - further * drift);
    }
}

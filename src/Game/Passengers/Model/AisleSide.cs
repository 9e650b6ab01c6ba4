using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>On which side of a passenger the aisle lies.</summary>
static class AisleSide
{
    /// <summary>Metres from the aisle's middle that only the seats beside it are within.</summary>
    const float NextToAisle = 0.8f;

    const float OnTheAisle = 0.01f;

    public static bool IsNextToAisle(NpcPassenger passenger) =>
        MathF.Abs(ServingAisleX(passenger) - passenger.Object.Position.X) < NextToAisle;

    /// <summary>The aisle that the player is in counts first, then the one that serves the seat.</summary>
    public static float ServingAisleX(NpcPassenger passenger)
    {
        if (ObjectManager.InstanceIfExists?.FirstPersonController?.Object.Position is { } player
            && (CabinAisle.Nearest(player) ?? CabinAisle.NearestByX(player)) is { } aisle)
            return aisle.RailX;

        return OwnAisleX(passenger.PaymentSeatTransform ?? passenger.Object);
    }

    /// <summary>The x of the aisle that serves a seat.</summary>
    public static float OwnAisleX(SceneObject seat) =>
        seat.GetInParents<SeatController>()?.ServingAisle?.RailX ?? CabinAisle.NearestRailX(seat.Position);

    /// <summary>Follows the way the seat faces, so it also holds for seats that look aft.</summary>
    public static bool IsOnRightHand(NpcPassenger passenger)
    {
        var seat = passenger.PaymentSeatTransform;
        var toAisle = ServingAisleX(passenger) - (seat ?? passenger.Object).Position.X;
        return seat is null || MathF.Abs(toAisle) < OnTheAisle ? toAisle > 0 : seat.Right.X * toAisle > 0;
    }
}

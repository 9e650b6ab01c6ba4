using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Who has to get past whom. Between two rows there is room for knees or for a walker, not both.</summary>
static class SeatRows
{
    /// <summary>Metres between two seats side by side, and a little more.</summary>
    public const float SeatsApart = 0.6f;

    const float SameRow = 0.1f;

    /// <summary>Whether a seat lies between another one and the aisle.</summary>
    public static bool Blocks(SeatController seat, SeatController other) =>
        AreNeighbours(seat, other) && MathF.Abs(FromAisle(seat)) < MathF.Abs(FromAisle(other));

    /// <summary>Whether no seat of the row is further from the aisle.</summary>
    public static bool IsAtWindow(SeatController seat) => !SeatController.All.Any(other => Blocks(seat, other));

    /// <summary>Whether a passenger can get to the aisle without climbing over somebody.</summary>
    public static bool HasClearWay(NpcPassenger passenger) =>
        SeatController.FromNpc(passenger) is not { } own
        || !SeatController.All.Any(seat => seat.IsOccupied && Blocks(seat, own));

    static bool AreNeighbours(SeatController one, SeatController other) =>
        MathF.Abs(one.SeatPoint.Position.Z - other.SeatPoint.Position.Z) < SameRow
        && one.PrimaryAisle == other.PrimaryAisle && FromAisle(one) * FromAisle(other) > 0;

    static float FromAisle(SeatController seat) => seat.SeatPoint.Position.X - AisleSide.OwnAisleX(seat.SeatPoint);
}

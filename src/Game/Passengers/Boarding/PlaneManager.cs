using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Decides which seats of the cabin get passengers, and in which order.</summary>
public sealed class PlaneManager : LocalSingleton<PlaneManager>
{
    /// <summary>Seats with a tray in front that every flight should fill, so that meals can be ordered.</summary>
    public const int MinFoodOrderableBoardedSeats = 3;

    SeatOrder? order;

    /// <summary>Every seat of the cabin.</summary>
    public IReadOnlyList<SeatController> Seats => SeatController.All;

    /// <summary>
    /// The seats in the order in which they are handed out; before any preparation, as they were laid out.
    /// </summary>
    public IReadOnlyList<SeatController> SpawnOrder => order?.Seats ?? Seats;

    /// <summary>Puts the mandatory seats first and the others after them at random.</summary>
    public void PrepareSpawnOrder() => order = new SeatOrder(Seats);

    /// <inheritdoc cref="SeatOrder.CloseUp"/>
    public void CloseUp(int boardedCount) => order?.CloseUp(boardedCount);

    /// <inheritdoc cref="SeatOrder.EnsureTrays"/>
    public void EnsureMinFoodOrderableSeatsInPrefix(int boardedCount, int minFoodSeats) =>
        order?.EnsureTrays(boardedCount, minFoodSeats);

    /// <inheritdoc cref="SeatOrder.EnsureColumns"/>
    public void EnsureMinPerColumnInPrefix(int boardedCount, int minPerColumn) =>
        order?.EnsureColumns(boardedCount, minPerColumn);

    /// <inheritdoc cref="SeatOrder.FillRowsFromTheWindow"/>
    public void FillRowsFromTheWindow(int boardedCount) => order?.FillRowsFromTheWindow(boardedCount);

    /// <summary>Where the passengers sit, in the order of <see cref="SpawnOrder"/>.</summary>
    public List<SceneObject> GetSeatPoints() => [.. SpawnOrder.Select(seat => seat.SeatPoint)];

    /// <summary>The belts of the same seats.</summary>
    public List<SceneObject?> GetSeatBelts() => [.. SpawnOrder.Select(seat => seat.SeatBelt)];

    /// <summary>A seat that stays empty when so many board; null in a full cabin.</summary>
    public SceneObject? GetUnusedSeat(int usedCount) =>
        SpawnOrder.Skip(usedCount).FirstOrDefault(seat => !seat.IsMandatory)?.SeatPoint;

    /// <summary>Sends one passenger to the lavatory, if it is free and somebody is.</summary>
    public void GoToToilet()
    {
        if (ObjectManager.Instance.GetFirstOrDefaultObject<ToiletController>() is { IsFree: true } toilet
            && PickLavatoryGuest() is { } passenger)
            toilet.AssignNpc(passenger);
        else
            Log.Debug("PlaneManager: nobody goes to the lavatory, as it is taken or everybody is busy.");
    }

    /// <summary>Somebody who has to climb over a neighbour goes only when nobody else can.</summary>
    static NpcPassenger? PickLavatoryGuest() =>
        PassengerAssignmentService.PickForToilet([.. NpcSpawner.Boarded.Where(SeatRows.HasClearWay)])
        ?? PassengerAssignmentService.PickForToilet(NpcSpawner.Boarded);

    // Nothing here calls what follows.

    /// <summary>How many seats are always filled.</summary>
    public int MandatoryCount => Seats.Count(seat => seat.IsMandatory);
}

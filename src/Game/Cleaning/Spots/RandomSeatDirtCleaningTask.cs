using Sunmerra.Passengers;

namespace Sunmerra.Cleaning;

/// <summary>The player cleans a few seats: taken ones, or any while the cabin is empty.</summary>
public sealed class RandomSeatDirtCleaningTask : RandomSpotCleaningTask
{
    public override string TargetObjectTypeName => nameof(SeatDirtSpot);

    protected override int LevelCount => PassengerAssignmentService.GetConfiguredSeatDirtCount();

    protected override string Chosen => "seats";

    protected override string NoneFound => "no SeatDirtSpot found in the scene, task skipped.";

    protected override IEnumerable<DirtSpot> Candidates()
    {
        var all = World.All<SeatDirtSpot>(includeInactive: true).Where(spot => spot.Object.IsActive).ToList();
        return all.FindAll(spot => spot.Seat is { IsOccupied: true }) is [_, ..] occupied ? occupied : all;
    }
}

/// <summary>A stain and some litter on a seat.</summary>
public sealed class SeatDirtSpot : DirtSpot;

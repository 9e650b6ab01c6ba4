/*
 * Feeds the base task's random draw with spill spots of served passengers, or, if that yields
 * none, with spots found through served things in the cabin.
 */
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Sunmerra.Cleaning;

/// <summary>A few of those who were served have spilt something, and the player wipes it up.</summary>
public sealed class RandomPassengerSpillCleaningTask : RandomSpotCleaningTask
{
    public override string TargetObjectTypeName => nameof(PassengerSpillSpot);

    /// <summary>
    /// Below 1 the task counts as disabled; otherwise it caps the draw, so 3 with two candidates
    /// gives one or two spills.
    /// </summary>
    protected override int LevelCount => PassengerAssignmentService.GetConfiguredPassengerSpillCount();

    protected override string Chosen => "spills";

    protected override string NoneFound => "no spill could be placed, task skipped. "
        + $"spots={PassengerSpillSpot.CollectAllSpots().Count} served={Served.Count}";

    static List<NpcPassenger> Served => PassengerDrinkServeTracker.GetServedPassengers();

    protected override IEnumerable<DirtSpot> Candidates()
    {
        // OfType drops the nulls of passengers for whom no spot is found.
        List<DirtSpot> ofServed = [.. Served.Select(PassengerSpillSpot.FindForPassenger).OfType<DirtSpot>()];
        return ofServed.Count > 0 ? ofServed : BesideServedThings().OfType<DirtSpot>();
    }

    /// <summary>
    /// A meal outside any passenger gives null, which the caller filters out; the base removes
    /// duplicates.
    /// </summary>
    static IEnumerable<PassengerSpillSpot?> BesideServedThings() =>
    [
        .. World.All<ServedAmenity>().Where(amenity => amenity.IsReleased)
            .Select(amenity => PassengerSpillSpot.At(amenity.TrashObj?.Seat)),
        .. World.All<FoodObject>()
            .Select(meal => PassengerSpillSpot.FindForPassenger(meal.Object.GetInParents<NpcPassenger>())),
    ];
}

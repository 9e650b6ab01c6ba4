namespace Sunmerra.Passengers;

/// <summary>Knows the passengers who are afraid.</summary>
public static class NervousPassengerService
{
    /// <summary>Frightens as many as the level says after a fire, and answers who they are.</summary>
    public static List<NpcPassenger> AssignAndPanicForFire()
    {
        var frightened = PassengerAssignmentService.PickAndAssignForBehavior(
            NpcBehavior.Nervous, NpcSpawner.Boarded, PassengerAssignmentService.GetConfiguredFireNervousCount());
        frightened.ForEach(passenger => passenger.Emergency.StartPanic());
        return frightened;
    }

    /// <summary>Whether anybody aboard is nervous.</summary>
    public static bool HasAnyNervousPassenger() => CollectNervousPassengers(NpcSpawner.Boarded).Count > 0;

    /// <summary>Those of these passengers who are nervous.</summary>
    public static List<NpcPassenger> CollectNervousPassengers(IEnumerable<NpcPassenger> passengers) =>
        [.. passengers.Where(passenger => passenger.HasBehavior(NpcBehavior.Nervous))];
}

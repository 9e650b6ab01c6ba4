using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Picks the passengers who mean to sleep, and later lets them.</summary>
public static class SleepingPassengerService
{
    static List<NpcPassenger> Intenders => World.Local<Night>().Intenders;

    /// <summary>Lets as many as the level says order a sleep kit, still awake, and answers who they are.</summary>
    public static IReadOnlyList<NpcPassenger> AssignSleepIntenders()
    {
        ClearIntenders();
        Intenders.AddRange(PickSleepers());
        foreach (var passenger in Intenders)
            passenger.RuntimeProfile = passenger.RuntimeProfile.Ordering(OrderType.SleepKit).Without(NpcBehavior.Sleep);
        return Intenders;
    }

    /// <summary>Forgets who meant to sleep.</summary>
    public static void ClearIntenders() => Intenders.Clear();

    /// <summary>Those who meant to sleep, are still aboard and still awake; the last picked first.</summary>
    public static List<NpcPassenger> CollectSleepIntenders()
    {
        Intenders.RemoveAll(passenger => !passenger.IsAlive() || !passenger.Object.IsActive);
        return [.. Intenders.Where(passenger => !passenger.IsSleeping).Reverse()];
    }

    /// <summary>Puts those to sleep who meant to, or newly picked ones when nobody did.</summary>
    public static IReadOnlyList<NpcPassenger> AssignAndSleep()
    {
        var sleepers = CollectSleepIntenders();
        if (sleepers.Count > 0)
            ClearIntenders();
        else
            sleepers = PickSleepers();

        foreach (var passenger in sleepers)
            passenger.Sleep.FallAsleep(playSleep: true);
        return sleepers;
    }

    /// <summary>Those of these passengers who are asleep.</summary>
    public static List<NpcPassenger> CollectSleepingPassengers(IEnumerable<NpcPassenger> passengers) =>
        [.. passengers.Where(passenger => passenger.IsAlive() && passenger.IsSleeping)];

    static List<NpcPassenger> PickSleepers() =>
        PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.Sleep, NpcSpawner.Boarded);

    sealed class Night
    {
        public List<NpcPassenger> Intenders { get; } = [];
    }
}

using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Decides who gets which behaviour, order, wrong seat and visit to the lavatory.</summary>
public static partial class PassengerAssignmentService
{
    static PassengerPicker Picker => World.Local<PassengerPicker>();

    /// <summary>Forgets who was picked last.</summary>
    public static void ClearRecentAssignees() => Picker.Forget();

    /// <summary>Marks the passenger who will take a wrong seat, if this flight has a task for that.</summary>
    public static void AssignWrongSeats(LevelPassengerConfigSO config, IReadOnlyList<NpcPassenger> passengers)
    {
        var candidates = passengers.Where(PassengerEligibility.AtBoarding).ToList();
        foreach (var passenger in PassengerPicker.TakeOut(candidates, WrongSeatCount(config)))
            passenger.RuntimeProfile = passenger.RuntimeProfile with { WrongSeat = true, WrongSeatAssignee = true };
    }

    /// <summary>Hands out suitcases and phones, never both to one person, and lets every profile take effect.</summary>
    public static void AssignBehaviorsForBoarding(LevelPassengerConfigSO config, IReadOnlyList<NpcPassenger> passengers)
    {
        var candidates = passengers.Where(PassengerEligibility.AtBoarding).ToList();
        foreach (var behavior in (NpcBehavior[])[NpcBehavior.Suitcase, NpcBehavior.Phone])
            foreach (var passenger in PassengerPicker.TakeOut(candidates, GetBehaviorCount(config, behavior)))
                passenger.RuntimeProfile = passenger.RuntimeProfile.With(behavior);

        foreach (var passenger in passengers)
            passenger.ApplyAssignedProfile();
    }

    /// <summary>
    /// Gives a behaviour to so many passengers, or to as many as the level says, and answers who they are.
    /// </summary>
    public static List<NpcPassenger> PickAndAssignForBehavior(
        NpcBehavior behavior, IReadOnlyList<NpcPassenger> pool, int? count = null)
    {
        var candidates = pool.Where(passenger => PassengerEligibility.ForBehavior(passenger, behavior));
        var picked = Picker.Pick(candidates, count ?? GetConfiguredBehaviorCount(behavior), $"behavior {behavior}");
        picked.ForEach(passenger => Assign(passenger, passenger.RuntimeProfile.With(behavior)));
        return picked;
    }

    /// <summary>
    /// Hands out the level's orders of these kinds in turns, so that a short cabin still gets some of each.
    /// </summary>
    public static void PickAndAssignOrdersRoundRobin(
        IEnumerable<OrderType> orderSequence, IReadOnlyList<NpcPassenger> pool)
    {
        var turns = new Queue<(OrderType Order, int Left)>(
            orderSequence.Distinct().Select(order => (order, GetConfiguredOrderCount(order))));
        while (turns.TryDequeue(out var turn))
        {
            if (turn.Left > 0 && TryPickAndAssignOneForOrder(turn.Order, pool))
                turns.Enqueue((turn.Order, turn.Left - 1));
        }
    }

    /// <summary>Gives an order to as many passengers as the level says, and answers who they are.</summary>
    public static List<NpcPassenger> PickAndAssignForOrder(
        OrderType order, IReadOnlyList<NpcPassenger> pool, int? excludeConsecutivePassengerId = null)
    {
        var candidates = EligibleFor(order, pool)
            .Where(passenger => passenger.Object.Id != excludeConsecutivePassengerId);
        var picked = Picker.Pick(candidates, GetConfiguredOrderCount(order), $"order {order}");
        picked.ForEach(passenger => Assign(passenger, passenger.RuntimeProfile.Ordering(order)));
        return picked;
    }

    /// <summary>Gives an order to one passenger; false when nobody can take it.</summary>
    public static bool TryPickAndAssignOneForOrder(OrderType order, IReadOnlyList<NpcPassenger> pool)
    {
        if (Picker.PickOne(EligibleFor(order, pool)) is not { } passenger)
            return false;
        Assign(passenger, passenger.RuntimeProfile.Ordering(order));
        return true;
    }

    /// <summary>Gives an order to one passenger whose object's id is not among these, and answers who it is.</summary>
    public static NpcPassenger? PickAndAssignSingleForOrderExcluding(
        OrderType order, IReadOnlyList<NpcPassenger> pool, IReadOnlySet<int>? excludePassengerIds)
    {
        var passenger = Picker.PickOne(BuildAvailableOrderPool(order, pool, excludePassengerIds));
        return passenger is not null && TryAssignPassengerToOrder(passenger, order) ? passenger : null;
    }

    /// <summary>Those from whom <see cref="PickAndAssignSingleForOrderExcluding"/> would choose.</summary>
    public static List<NpcPassenger> BuildAvailableOrderPool(
        OrderType order, IReadOnlyList<NpcPassenger> pool, IReadOnlySet<int>? excludePassengerIds) =>
        GetConfiguredOrderCount(order) < 1
            ? []
            : Picker.PreferFresh(EligibleFor(order, pool)
                .Where(passenger => excludePassengerIds?.Contains(passenger.Object.Id) != true));

    /// <summary>Gives an order to this passenger, if the level has it and the passenger can take it.</summary>
    public static bool TryAssignPassengerToOrder(NpcPassenger passenger, OrderType order)
    {
        if (GetConfiguredOrderCount(order) < 1 || !PassengerEligibility.ForOrder(passenger, order))
            return false;
        Assign(passenger, passenger.RuntimeProfile.Ordering(order));
        Picker.Remember([passenger]);
        return true;
    }

    /// <summary>So many who could buy something now. The caller says what.</summary>
    public static List<NpcPassenger> PickForDutyFree(IReadOnlyList<NpcPassenger> pool, int count) =>
        Picker.Pick(pool.Where(PassengerEligibility.ForDutyFree), count, "duty free");

    /// <summary>Somebody who could go to the lavatory now. The caller sends them.</summary>
    public static NpcPassenger? PickForToilet(IReadOnlyList<NpcPassenger> pool) =>
        Picker.PickOne(pool.Where(PassengerEligibility.ForToilet));

    static IEnumerable<NpcPassenger> EligibleFor(OrderType order, IReadOnlyList<NpcPassenger> pool) =>
        pool.Where(passenger => PassengerEligibility.ForOrder(passenger, order));

    static void Assign(NpcPassenger passenger, PassengerRuntimeProfile profile)
    {
        passenger.RuntimeProfile = profile;
        passenger.ApplyAssignedProfile();
        passenger.SetInTask(true);
    }

    // Nothing here calls what follows.

    /// <summary>Whether the level wants this behaviour and somebody could have it now.</summary>
    public static bool HasEligiblePassengersForBehavior(NpcBehavior behavior, IReadOnlyList<NpcPassenger> pool) =>
        GetConfiguredBehaviorCount(behavior) > 0
        && pool.Any(passenger => PassengerEligibility.ForBehavior(passenger, behavior));
}

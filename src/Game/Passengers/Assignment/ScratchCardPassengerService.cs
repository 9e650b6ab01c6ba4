using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Picks the passengers who want a scratch card.</summary>
public static class ScratchCardPassengerService
{
    static List<NpcPassenger> Wanters => World.Local<Round>().Wanters;

    /// <summary>Lets as many as the level says order a card, and answers who they are.</summary>
    public static IReadOnlyList<NpcPassenger> AssignScratchCardWanters()
    {
        ClearWanters();
        Wanters.AddRange(
            PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.ScratchCard, NpcSpawner.Boarded));
        foreach (var passenger in Wanters)
            passenger.RuntimeProfile = passenger.RuntimeProfile.Ordering(OrderType.ScratchCard);
        return Wanters;
    }

    /// <summary>Ends the round.</summary>
    public static void ClearWanters() => Wanters.Clear();

    sealed class Round
    {
        public List<NpcPassenger> Wanters { get; } = [];
    }
}

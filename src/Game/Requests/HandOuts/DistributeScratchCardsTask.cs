using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>The player hands out scratch cards, and the passengers find out what they have won.</summary>
public sealed class DistributeScratchCardsTask() : HandOutTask(
    OrderType.ScratchCard, NpcBehavior.ScratchCard, SatisfactionType.GiveScratchCard, ESoundType.GiveScratchCard,
    Prop.ScratchCard)
{
    bool prizeGranted;

    /// <summary>How often a card is a blank, beside the two weights below.</summary>
    [Authored(Min = 0)] public int NoPrizeWeight { get; init; } = 6;

    /// <summary>How often it wins its price back.</summary>
    [Authored(Min = 0)] public int MoneyBackWeight { get; init; } = 3;

    /// <summary>How often it wins a prize.</summary>
    [Authored(Min = 0)] public int PrizeWeight { get; init; } = 1;

    /// <summary>Whether the last card wins when none has before.</summary>
    [Authored] public bool GuaranteeAtLeastOnePrize { get; init; } = true;

    protected override string Goods => "scratch cards";

    protected override void ShowStack(bool isShown) => World.First<HandOutStack>()?.ShowScratchCardDeckVisual(isShown);

    protected override IEnumerable<NpcPassenger> AssignWanters(TaskRun run)
    {
        prizeGranted = false;
        run.Scope.Add(ScratchCardPassengerService.ClearWanters);
        return ScratchCardPassengerService.AssignScratchCardWanters();
    }

    protected override void Offer(TaskRun run, NpcPassenger passenger, float spokenSeconds)
    {
        var result = RollResult(isLast: run.CurrentCount >= run.RequiredCount - 1);
        prizeGranted |= result == ScratchCardResult.Prize;

        var card = CardOf(passenger);
        card.ArmPendingScratchCard();
        card.BeginScratchCardPresentation(result);
    }

    protected override void GiveAtOnce(NpcPassenger passenger)
    {
        CardOf(passenger).HideHeldScratchCard();
        SetFree(passenger);
    }

    /// <summary>Somebody who cannot play the scene has nothing pending, and so counts as having the card.</summary>
    protected override Func<bool> WaitForTaking(List<NpcPassenger> wanters) =>
        () => !wanters.Exists(IsReaching);

    protected override bool IsReaching(NpcPassenger passenger) =>
        passenger.IsAlive() && CardOf(passenger).IsGrabPending;

    static ScratchCardPresentation CardOf(NpcPassenger passenger) =>
        passenger.Object.Require<ScratchCardPresentation>();

    ScratchCardResult RollResult(bool isLast)
    {
        if (GuaranteeAtLeastOnePrize && isLast && !prizeGranted) return ScratchCardResult.Prize;
        int total = NoPrizeWeight + MoneyBackWeight + PrizeWeight;
        if (total < 1) return ScratchCardResult.NoPrize;
        int roll = Chance.Range(0, total);
        return roll < NoPrizeWeight ? ScratchCardResult.NoPrize
            : roll < NoPrizeWeight + MoneyBackWeight ? ScratchCardResult.MoneyBack
            : ScratchCardResult.Prize;
    }
}

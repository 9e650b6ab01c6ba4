using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Passengers;

/// <summary>Has some passenger offer the half hour without interstitials, in their bubble, for a while.</summary>
public static class IngameNoAdsNpcOffer
{
    public static bool CanShow() => NoAds30MinOfferHandler.IsOnOffer;

    /// <summary>False when there is nothing to offer, or nobody to offer it.</summary>
    public static bool TryStart(float displayDurationSeconds)
    {
        if (!CanShow() || PickRandomNpc() is not { } npc) return false;
        RunLifetimeAsync(npc, displayDurationSeconds).Forget();
        return true;
    }

    static NpcPassenger? PickRandomNpc() => NpcSpawner.Instance.Aboard
        .Where(npc => npc.BubbleController is { HasNoAdOfferButton: true, IsShown: false })
        .ToList() is [_, ..] candidates ? Chance.Pick(candidates) : null;

    static async Task RunLifetimeAsync(NpcPassenger npc, float displayDurationSeconds)
    {
        var (clicked, deadline) = (false, Clock.Time + displayDurationSeconds);
        using var scope = new Scope();
        EventManager.Subscribe(Consts.EventNames.RequestNoAds30Min, () => clicked = true, scope);
        npc.BubbleController.ShowNoAdOfferButton();
        await Wait.Until(() => clicked || Clock.Time >= deadline || !CanShow(), npc.Lifetime);
        npc.BubbleController.HideNoAdOfferButton();
    }
}

using Sunmerra.Core;
using Sunmerra.Flow;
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

/// <summary>Picks the moment for a passenger's offer of a while without interstitials: once in a flight.</summary>
public sealed class NoAdsOfferCue : Component
{
    /// <summary>Tasks during which the player walks the aisle and nobody wants anything.</summary>
    [Authored] List<BaseTaskSo> quietTasks = [];

    [Authored(Min = 1)] float displayDurationSeconds = 20;

    protected override void OnEnable() => EventManager.Subscribe<TaskStart>(OnTaskStart, WhileEnabled);

    void OnTaskStart(TaskStart started)
    {
        if (quietTasks.Exists(task => task.TaskName == started.TaskName))
            Enabled = !IngameNoAdsNpcOffer.TryStart(displayDurationSeconds);
    }
}

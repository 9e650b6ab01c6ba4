/*
 * Fixes the shared full-screen behaviour to the rewarded unit and logs each step of the search for
 * an ad, leaving the choice itself to the base class.
 */
namespace Tervani.CrossPromo;

/// <summary>Also logs why it has no ad: a player is waiting for this kind.</summary>
sealed class RewardedController(CrossPromoService service) : FullscreenAdController(service, AdUnit.Rewarded)
{
    protected override FullscreenAd Create(Content content, DisplayedAdInfo info) => new Rewarded(this, content, info);

    protected override AdData? NextReady(string? placement)
    {
        if (QueueOf(placement) is not { } queue)
        {
            // Without this condition, every request would be logged while nothing is available for
            // the unit.
            if (IsAvailable) Log.Info($"[CP] No waterfall queue for {placement}.");
            return null;
        }

        Log.Info($"[CP] Queue size for {placement} is {queue.Size}.");
        var next = base.NextReady(placement);
        if (next is null) Log.Info($"[CP] GetNextReadyQueueElement returned null, placement = {placement}.");
        return next;
    }
}

/*
 * Walks the queue of a placement for an ad that is ready and whose app no live icon promotes,
 * makes an icon of it, and keeps that icon in a list until the icon's Destroy reports back through
 * OnAdUnloaded, which frees the app.
 */
namespace Tervani.CrossPromo;

/// <summary>Hands out icons, but never two at a time for the same app.</summary>
sealed class InteractiveIconsController(CrossPromoService service)
    : AdUnitControllerBase(service, AdUnit.InteractiveIcon)
{
    readonly List<InteractiveIcon> icons = [];

    public override IAd? GetAdForPlacement(string? placement)
    {
        if (QueueOf(placement) is not { } queue) return null;
        for (var tried = 0; tried <= queue.Size; tried++)
        {
            if (queue.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true) is not { } ad)
                break;
            var isTaken = icons.Exists(live => live.Info.PromotedAppId == ad.InternalIdentifier);
            var icon = isTaken ? null : Create(ad, placement);
            // Moves past a taken ad as well, so that the next try can see another one. After Size
            // + 1 tries, 4 for a queue of 3, the search gives up.
            queue.Advance();
            if (icon is not null) return icon;
        }
        return null;
    }

    public void OnAdUnloaded(InteractiveIcon icon)
    {
        Log.Info($"[CP] Icon with id {icon.Id} has been unloaded.");
        icons.Remove(icon);
    }

    InteractiveIcon Create(AdData ad, string? placement)
    {
        var file = ad.CurrentContent!.VideoAsset!.LocalUri!;
        icons.Add(new InteractiveIcon(this, file, InfoOf(ad, placement)));
        Log.Info($"[CP] Add icon id to icons. Id: {icons[^1].Id} Uri: {file}.");
        LogCreation("interactive icon", ad);
        return icons[^1];
    }
}

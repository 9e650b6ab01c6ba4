/*
 * Turns the placement's next ready queue element into an EmbeddedSquare that plays its clip from a
 * local path; without a queue, an element or such a path the result is null.
 */
namespace Tervani.CrossPromo;

/// <summary>Hands out squares. They need a clip, and no page.</summary>
sealed class EmbeddedSquareController(CrossPromoService service) : AdUnitControllerBase(service, AdUnit.EmbeddedSquare)
{
    public override IAd? GetAdForPlacement(string? placement)
    {
        if (QueueOf(placement)?.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true)
            is not { CurrentContent.VideoAsset.LocalUri: { } clip } ad) return null;
        LogCreation("embedded square", ad);
        return new EmbeddedSquare(Service, clip, InfoOf(ad, placement));
    }
}

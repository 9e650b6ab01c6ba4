/*
 * Waits for the first house provider in the list, even if another is ready.
 */
namespace Tervani.Ads;

/// <summary>Prefers a house ad, and waits for one before it takes any other.</summary>
[FormerlyKnownAs(SelectorNames.Prefix + "CrossPromoFirstSelector")]
public sealed class CrossPromoFirstSelector<T> : FirstReadySelector<T> where T : IAdResult
{
    public override async Task<IAdUnitProvider<T>?> SelectProvider(
        List<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken token)
    {
        if (providers.Find(provider => provider is ICrossPromoProvider) is { } house)
        {
            if (await house.PrepareOrTimeout(placement, token)) return house;
            Log.Info("[Advertisements:CrossPromoFirstSelector] CrossPromo provider was not ready, falling back.");
        }

        // The base gets the whole list, house provider included, so one that became ready after
        // its wait can still be chosen.
        return await base.SelectProvider(providers, placement, immediate, token);
    }
}

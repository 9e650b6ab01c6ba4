/*
 * Tries the first provider that is no house ad, then the first house ad, each with a wait of its
 * own.
 */
namespace Tervani.Ads;

/// <summary>Waits for the mediation, then for a house ad, and then takes any.</summary>
[FormerlyKnownAs(SelectorNames.Prefix + "CrossPromoLastSelector")]
public sealed class CrossPromoLastSelector<T> : FirstReadySelector<T> where T : IAdResult
{
    public override async Task<IAdUnitProvider<T>?> SelectProvider(
        List<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken token)
    {
        var mediation = providers.Find(provider => provider is not ICrossPromoProvider);
        if (await mediation.PrepareOrTimeout(placement, token)) return mediation;

        Log.Info("[Advertisements:CrossPromoLastSelector] Mediation provider was not ready, falling back.");
        // PrepareAsync gives the provider or null, and null passes the choice to the base class
        // with the whole list.
        return await providers.Find(provider => provider is ICrossPromoProvider).PrepareAsync(placement, token)
            ?? await base.SelectProvider(providers, placement, immediate, token);
    }
}

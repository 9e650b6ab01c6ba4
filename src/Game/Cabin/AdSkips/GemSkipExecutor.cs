using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Delivers a skip that was paid for with gems.</summary>
public static class GemSkipExecutor
{
    /// <summary>False when nothing was delivered, and the gems are owed back.</summary>
    public static bool TryExecute(BaseObject? effective) => effective switch
    {
        IGemSkipOffer offer => offer.TryGemSkip(),
        IAdSkipOffer offer => offer.HasAdPathAvailable() && offer.TrySkip(),
        _ => false,
    };
}

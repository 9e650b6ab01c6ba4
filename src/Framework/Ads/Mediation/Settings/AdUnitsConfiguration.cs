namespace Tervani.Ads;

/// <summary>Each format's ad unit ids, with commas between them. Bid floors need at least two.</summary>
public sealed class AdUnitsConfiguration
{
    public string? interstitialIds, rewardedIds, bannerIds;

    public string? IdsOf(LevelPlayAdFormat format) => format switch
    {
        LevelPlayAdFormat.Rewarded => rewardedIds,
        LevelPlayAdFormat.Interstitial => interstitialIds,
        _ => bannerIds,
    };

    /// <summary>False if there is no id at all.</summary>
    public bool Validate()
    {
        if ($"{interstitialIds}{rewardedIds}{bannerIds}".Length > 0) return true;
        Log.Error("[LevelPlay] no identifiers are set, ads will not work! Please import updated ad unit identifiers. "
            + "If this error persists, check the configuration.");
        return false;
    }
}

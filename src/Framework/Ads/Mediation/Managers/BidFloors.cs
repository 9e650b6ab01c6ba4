namespace Tervani.Ads;

/// <summary>
/// Decides what a format asks for its next ad: somewhat more than the best on hand, and after too many refusals ever
/// less, down to anything at all.
/// </summary>
sealed class BidFloors
{
    const uint MaxSuccessfulBidFloorReloads = 10;

    readonly LevelPlayAdFormat format;
    readonly string logPrefix;
    readonly uint configuredPercent, configuredRetries;
    uint increaseBidFloorByPercent, numberOfRetries, failCounter, successfulBidFloorReloads;
    bool disabledBidFloorMechanism, failLimitReached;

    public BidFloors(LevelPlayAdFormat format, AdUnitManagerConfiguration config, string logPrefix)
    {
        (this.format, this.logPrefix) = (format, logPrefix);
        (configuredPercent, configuredRetries) = format == LevelPlayAdFormat.Rewarded
            ? (config.increaseBidFloorByPercentRewarded, config.numberOfRetriesRewarded)
            : (config.increaseBidFloorByPercentInterstitial, config.numberOfRetriesInterstitial);
        (increaseBidFloorByPercent, numberOfRetries) = (configuredPercent, configuredRetries);
    }

    public bool IsActive => !disabledBidFloorMechanism && format != LevelPlayAdFormat.Banner;

    /// <summary>Takes over the remote values that end in a format's name in capitals.</summary>
    public void Configure(IReadOnlyDictionary<string, string> remote, string adType)
    {
        if (remote.TryGetValue($"DISABLED_BID_FLOOR_MECHANISM_{adType}", out var isDisabled))
            disabledBidFloorMechanism = isDisabled.Equals("TRUE", StringComparison.OrdinalIgnoreCase);
        Log.Info($"{logPrefix} Bid Floor Mechanism id Disabled: {disabledBidFloorMechanism}");

        Read("INCREASE_BID_FLOOR_", "IncreaseBidFloorByPercent", configuredPercent, ref increaseBidFloorByPercent);
        Read("NUMBER_OF_BID_RETRIES_", "NumberOfBidRetries", configuredRetries, ref numberOfRetries);

        void Read(string key, string name, uint fallback, ref uint setting)
        {
            if (!remote.TryGetValue(key + adType, out var text)) return;
            setting = uint.TryParse(text, out var value) ? value : fallback;
            Log.Info($"{logPrefix} {name} set to {setting} for {adType}");
        }
    }

    /// <summary>Every load has had its answer, the last a good one. True if a higher price may be tried.</summary>
    public bool NoteSuccess()
    {
        if (!IsActive || failLimitReached) return false;
        failCounter = 0;
        if (successfulBidFloorReloads < MaxSuccessfulBidFloorReloads) return true;

        Log.Info($"{logPrefix} LoadAfter skipped. Successful bid floor reload limit reached: "
            + $"{successfulBidFloorReloads}/{MaxSuccessfulBidFloorReloads}.");
        return false;
    }

    public void NoteRaise() =>
        Log.Info($"{logPrefix} LoadAfter {++successfulBidFloorReloads}/{MaxSuccessfulBidFloorReloads}");

    public void NoteFailure() => failLimitReached |= failCounter++ >= numberOfRetries;

    public void NoteShow() => (failLimitReached, failCounter) = (false, 0);

    public void NoteDisplay() => successfulBidFloorReloads = 0;

    /// <summary>US dollars for a thousand impressions, given what one impression of the best ad earns.</summary>
    public double NextFloor(double bestRevenue)
    {
        if (!failLimitReached) return bestRevenue * (100.0 + increaseBidFloorByPercent) * 10;

        var excess = (long)failCounter - numberOfRetries;
        var decrease = increaseBidFloorByPercent * excess;
        Log.Info($"{logPrefix} LoadAgain with decreased bid floor {decrease} after {excess} fails exceeded limit.");
        return Math.Max(0, 100 - decrease) * bestRevenue * 10;
    }
}

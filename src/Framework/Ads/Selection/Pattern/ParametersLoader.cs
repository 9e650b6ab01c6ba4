/*
 * Holds the pattern settings of one ad unit and the two players that step through its patterns.
 * EnsureConfigLoaded takes the settings from a remote source or from the config node, and
 * ImportSelectorData then builds the players from them. Before that, the properties give default
 * settings and the players are null. Purchases and steps arrive as events: a purchase sends the
 * payer's player back to the start, and each of that player's steps is saved.
 */
using Tervani.Analytics;
using Tervani.CrossPromo;
using Tervani.Revenue;

namespace Tervani.Ads;

/// <summary>Gets one format's parameters, once in a run, and keeps the payer's position from run to run.</summary>
sealed class ParametersLoader(AdUnit adUnit) : IPatternParameterProvider
{
    const string Tag = "[PatternSelector]";

    SelectorData data = SelectorDataCreator.CreateDefaultSelector();
    IPurchaseDataSource? purchases;
    /// <summary>
    /// Lives only as long as this object, and counts when purchases are not to persist.
    /// </summary>
    bool purchaseEventReceived;

    public Action? ParametersChanged { get; set; }
    public IPatternPlayer<PatternEntry>? PayerPatternPlayer { get; private set; }
    public IPatternPlayer<PatternEntry>? DefaultPatternPlayer { get; private set; }

    public IPatternPlayer<PatternEntry>? CurrentPlayer
    {
        get;
        set
        {
            field = value;
            // Raised on each assignment, even of the same player.
            ParametersChanged?.Invoke();
        }
    }

    public string AdUnit => adUnit.ToString();
    public bool EcpmOn => data.ecpmOn;
    public double EcpmThreshold => data.ecpmThreshold;
    public bool PayerPatternOn => data.payerPatternOn;
    public string PayerPatternString => data.payerPattern;
    public string DefaultPatternString => data.defaultPattern;
    public bool PersistData => data.persistData;
    public bool UseOpenRtbInNoFill => data.useOpenRtbInNoFill;
    public float OpenRtbBidFloor => data.openRtbBidFloor;
    public int TimeoutMs => data.timeoutMs;
    /// <summary>
    /// With persistence the purchase source answers, and without a source the answer is no;
    /// otherwise only a purchase heard of by this object counts.
    /// </summary>
    public bool DidUserBuySomething => PersistData ? purchases?.WasPurchaseMade == true : purchaseEventReceived;

    string PayerIndexKey => $"PatternSelector_PayerPatternIndex_{adUnit}";

    public void OnSuccessfulImpression() => ParametersChanged?.Invoke();

    /// <summary>Always leaves parameters in place: after a fetch that failed or was cancelled, the defaults.</summary>
    public async Task EnsureConfigLoaded(CancellationToken token)
    {
        // The default player doubles as the sign that loading is done. The import sets it after a
        // failed fetch too, so the defaults then stay and the fetch is not repeated.
        if (DefaultPatternPlayer is not null) return;
        if (purchases is null) FollowPurchases();

        var config = Core.Config.GetConfigNode<PatternSelectorConfigNode>(PatternSelectorConfigNode.ConfigKey);
        ImportSelectorData(config.loadRemoteSelectorConfiguration ? await Fetch(token) : config.selectorConfigManual);
    }

    public void ImportSelectorData(SelectorData? imported)
    {
        if (imported is null) Log.Warning($"{Tag} requested import of null selector data, ");
        data = imported ?? SelectorDataCreator.CreateDefaultSelector();
        Log.Info($"{Tag} Imported selector data {data}");

        var payer = new PatternEntryPlayer(PatternEntryPlayer.PayerName, data.payerPattern, data.loopPayerPattern);
        // Attached before the index is restored, so a saved index that no longer fits is corrected
        // in the preferences as well. A saved 5 with "mmc" becomes 0 if the pattern loops and 2 if
        // not. The index is written in either mode, but read back only with persistence on.
        payer.OnStepChanged += () => Preferences.SetInt(PayerIndexKey, payer.Index);
        if (data.persistData && Preferences.Has(PayerIndexKey)) payer.Index = Preferences.GetInt(PayerIndexKey);
        PayerPatternPlayer = payer;
        // Loops whatever the settings say and starts at the first letter, as its position is not
        // saved.
        DefaultPatternPlayer = new PatternEntryPlayer(PatternEntryPlayer.DefaultName, data.defaultPattern, loop: true);
        ParametersChanged?.Invoke();
    }

    /// <summary>Tells the analytics of a house ad that stood in for the mediation.</summary>
    public void ReportSelectedProvider(MissedImpressionReport report)
    {
        var reason = report.CrossPromoSelectionReason;
        if (!reason.IsFallbackFill()) return;
        // Reporting is a side matter, so a failure in it is logged and does not reach the caller.
        try { Core.GetService<IFirebaseService>()?.LogEvent(reason.GetFirebaseEventName(), report.ToDictionary()); }
        catch (Exception failure)
        {
            Log.Warning($"[PatternSelector:{nameof(ReportSelectedProvider)}] Exception while sending event to "
                + $"firebase: {failure}");
        }
    }

    void FollowPurchases()
    {
        purchases = Core.GetService<IBusinessLogicService>()?.PurchaseStatus;
        if (purchases is null) Log.Warning($"{Tag} No business logic found!");
        else purchases.PurchaseMade += OnPurchaseMade;
    }

    void OnPurchaseMade()
    {
        purchaseEventReceived = true;
        // Going back to index 0 also saves it, through the step handler. Before loading there is
        // no player, and only the flag is kept.
        PayerPatternPlayer?.Reset();
        ParametersChanged?.Invoke();
    }

    async Task<SelectorData> Fetch(CancellationToken token)
    {
        // Taken before the wait, so that the check below looks at the run in which the fetch
        // began.
        var program = World.Current.Lifetime;
        try
        {
            if (Core.GetService<ISelectorDataSource>() is { } source)
            {
                if (await source.GetPatternSelectorDataAsync(adUnit, token) is { } fetched) return fetched;
                Log.Info($"{Tag} received null selector data for {adUnit}, using defaults.");
                return SelectorDataCreator.CreateDefaultSelector();
            }
        }
        catch (OperationCanceledException) { }
        catch (Exception failure)
        {
            Log.Info($"Exception while importing selector configuration from crosspromo {failure}");
        }

        // Reached without a source, after cancellation or after an exception; a program that is
        // shutting down gets no warning.
        if (!program.IsCancellationRequested)
            Log.Warning("No selector data returned, creating default (are you sure cross promo is using dev server?");
        return SelectorDataCreator.CreateDefaultSelector();
    }
}

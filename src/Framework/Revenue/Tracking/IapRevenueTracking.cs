/*
 * Records that the player has paid and passes purchases on to the partner channels. A purchase
 * adds to the stored lifetime total, is reported, and then lets one calculator per channel tell
 * the thresholds that the new total has reached. The calculators share that total, but each keeps
 * its own place in its own list. The constructor restores the paid state from Preferences, and
 * SetConfiguration may later replace the thresholds and the Facebook switch with remote values.
 */
using System.Globalization;
using Tervani.Tester;

namespace Tervani.Revenue;

/// <summary>Reports purchases and their thresholds, and remembers that the player has paid. It checks none.</summary>
public sealed class IapRevenueTracking : IPurchaseDataSource
{
    public const string PurchaseMadePrefsKey = "TRVWasPurchaseMade", LastPurchaseTimePrefsKey = "TRVLastPurchaseTime";

    const string Speaker = nameof(BusinessLogicService);

    readonly RevenueChannels channels = new();
    readonly LifetimeRevenue lifetimeRevenue = new("TRV_LIFETIME_IAP_REVENUE");
    readonly (Channel Channel, ThresholdCalculator Calculator)[] thresholds;
    bool facebookPurchaseTracking;

    public IapRevenueTracking(BusinessLogicConfigNode config)
    {
        facebookPurchaseTracking = config.facebookIapPurchaseTracking;
        // Each calculator moves past what the stored total has already reached as it is built, so
        // lifetimeRevenue must be loaded before this.
        thresholds =
        [
            (Channel.Mmp, new(lifetimeRevenue, config.mmpIapRevenueThresholds)),
            (Channel.Facebook, new(lifetimeRevenue, config.facebookIapRevenueThresholds)),
            (Channel.TikTok, new(lifetimeRevenue, config.tikTokIapRevenueThresholds)),
        ];

        WasPurchaseMade = Preferences.GetInt(PurchaseMadePrefsKey) != 0;
        var stored = Preferences.GetString(LastPurchaseTimePrefsKey);
        // A player who has never paid has no stored time, so a failed parse is worth a warning
        // only when the paid flag is set.
        if (DateTime.TryParse(stored, CultureInfo.InvariantCulture, out var time)) LastPurchaseTime = time;
        else if (WasPurchaseMade) Log.Warning($"Failed to parse last purchase time: {stored}.");
    }

    public event Action? PurchaseMade;

    public bool WasPurchaseMade { get; private set; }
    public DateTime LastPurchaseTime { get; private set; }
    public EventHistory History { get; } = new(nameof(IapRevenueTracking));

    public void SetConfiguration(BusinessLogicConfigNode config, IReadOnlyDictionary<string, string>? remote)
    {
        facebookPurchaseTracking = config.facebookIapPurchaseTracking;
        // By now the Facebook switch is back at its local value, while the threshold lists stay as
        // they were unless a remote key replaces them.
        if (!config.importFirebaseConfig) return;
        if (remote is null)
        {
            Log.Warning($"{Speaker} :: SetConfiguration :: Remote Config is null. Using local configuration.");
            return;
        }

        if (bool.TryParse(remote.GetValueOrDefault("IAP_PURCHASE_TRACKING_FB"), out var isOn))
            facebookPurchaseTracking = isOn;
        foreach (var (channel, calculator) in thresholds)
        {
            var key = $"IAP_REVENUE_{RevenueChannels.CodeOf(channel)}_THRESHOLD_LIST";
            // Pieces that are no number become 0 and are dropped with the rest that are not above
            // 0: "1,x,5" gives 0, 1, 5. The order is kept, and the calculator stops at the first
            // threshold not reached, so the text must list them rising.
            var listed = remote.ListAt(key).Select(piece => (float)(RemoteText.ToNumber(piece) ?? 0));
            if (remote.Has(key))
                calculator.UpdateConfiguration(new() { thresholds = [0, .. listed.Where(at => at > 0)] });
        }
    }

    public void TrackPurchase(PurchaseNotification purchase)
    {
        // Text that is no finite number adds nothing to the total, but the purchase is still
        // reported. The increase must come before the thresholds are checked below.
        if (RemoteText.ToNumber(purchase.Revenue) is { } revenue) lifetimeRevenue.Increase(revenue);
        Report(purchase.Price, purchase.Currency, purchase.ItemId);
        foreach (var (channel, calculator) in thresholds)
            calculator.CalculateThreshold(threshold => Send(channel, ThresholdName(threshold, channel)));
        TrackForSelector();
    }

    /// <inheritdoc cref="IBusinessLogicService.TrackCustomPurchase"/>
    public void TrackCustomPurchase(double revenue, string currency, string contentId)
    {
        // A custom purchase marks the player as paid but adds nothing to the lifetime total, so it
        // passes no threshold. PurchaseMade is raised here before the events are sent.
        TrackForSelector();
        Report(revenue, currency, contentId);
        Log.Info($"{Speaker} :: {nameof(TrackCustomPurchase)}");
    }

    /// <summary>Forgets that the player has paid; the total stays.</summary>
    public void ClearPurchaseStatus()
    {
        (WasPurchaseMade, LastPurchaseTime) = (false, default);
        Preferences.Delete(PurchaseMadePrefsKey);
        Preferences.Delete(LastPurchaseTimePrefsKey);
        Log.Info($"{Speaker} :: {nameof(ClearPurchaseStatus)}");
    }

    /// <summary>
    /// Whole thresholds lose their decimals and others keep three, with an underscore for the
    /// point: 5 for Mmp gives iap_revenue_over_5_mmp, and 4.99 for Facebook gives
    /// iap_revenue_over_4_990_fb.
    /// </summary>
    static string ThresholdName(float threshold, Channel channel) =>
        $"iap_revenue_over_{$"{threshold:0.000}".Replace(".000", "").Replace('.', '_')}_"
        + RevenueChannels.CodeOf(channel).ToLowerInvariant();

    void Report(double price, string currency, string contentId)
    {
        Send(Channel.Facebook, "custom_iap_fb_sdk");
        Send(Channel.TikTok, "custom_iap_tiktok_sdk");
        // The switch governs only this purchase record with its price; the two named events above
        // go out either way.
        if (facebookPurchaseTracking)
            channels.Social?.LogPurchase((float)price, currency, new() { ["fb_content_id"] = contentId });
    }

    void Send(Channel channel, string eventName)
    {
        // The history takes only events for which the channel's service was present.
        if (channels.Send(channel, eventName)) History.AddToHistory(eventName);
    }

    void TrackForSelector()
    {
        (WasPurchaseMade, LastPurchaseTime) = (true, Clock.UtcNow.ToLocalTime());
        Preferences.SetInt(PurchaseMadePrefsKey, 1);
        // Written in the invariant culture because the constructor parses it so; fractions of a
        // second are lost.
        Preferences.SetString(LastPurchaseTimePrefsKey, LastPurchaseTime.ToString(CultureInfo.InvariantCulture));
        // Raised last, so that handlers find the properties and the stored values already up to
        // date.
        PurchaseMade?.Invoke();
    }
}

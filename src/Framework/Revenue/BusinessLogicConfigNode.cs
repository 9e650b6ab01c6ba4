/*
 * Holds, per channel, the switches for reporting clicks and purchases and the revenue totals for
 * ads and for in-app purchases. Validate checks the threshold lists before the node itself. The ad
 * lists come with their own steps, while the purchase lists name none and start switched off.
 */
namespace Tervani.Revenue;

/// <summary>Which channel hears of clicks and purchases, and at which totals of revenue.</summary>
public sealed class BusinessLogicConfigNode : ConfigNode
{
    public const string ConfigKey = "businessLogic";

    /// <summary>Whether remote values overrule what stands here.</summary>
    public bool importFirebaseConfig = true;

    public bool facebookIapPurchaseTracking = true;
    public bool facebookMediationClickedEvents, mmpMediationClickedEvents, tiktokMediationClickedEvents;

    /// <summary>These three count only while no remote values are imported.</summary>
    public bool useDynamicRevenueFb, useDynamicRevenueMmp, useDynamicRevenueTikTok;

    public bool facebookCrossPromotionClickedEvents, mmpCrossPromotionClickedEvents, tikTokCrossPromotionClickedEvents;

    public ThresholdCalculatorConfiguration firebaseAdRevenueThresholds =
        new() { thresholds = [0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 1, 2] };

    /// <summary>
    /// Has steps, but sends nothing until eventsEnabled is turned on.
    /// </summary>
    public ThresholdCalculatorConfiguration mmpAdRevenueThresholds =
        new() { thresholds = [0, 0.3f, 0.4f, 0.5f, 0.7f, 1, 2], eventsEnabled = false };

    /// <summary>
    /// FineSteps builds a new object per call, so changing this list leaves the TikTok one as it
    /// is.
    /// </summary>
    public ThresholdCalculatorConfiguration facebookAdRevenueThresholds = FineSteps();
    public ThresholdCalculatorConfiguration tikTokAdRevenueThresholds = FineSteps();
    public ThresholdCalculatorConfiguration mmpIapRevenueThresholds = new() { eventsEnabled = false };
    public ThresholdCalculatorConfiguration facebookIapRevenueThresholds = new() { eventsEnabled = false };
    public ThresholdCalculatorConfiguration tikTokIapRevenueThresholds = new() { eventsEnabled = false };

    public override string Key => ConfigKey;

    public override bool Validate()
    {
        // A threshold field added to this class must be added here too, or its list goes
        // unvalidated.
        ThresholdCalculatorConfiguration[] lists =
        [
            firebaseAdRevenueThresholds, mmpAdRevenueThresholds, facebookAdRevenueThresholds, tikTokAdRevenueThresholds,
            mmpIapRevenueThresholds, facebookIapRevenueThresholds, tikTokIapRevenueThresholds,
        ];
        foreach (var list in lists) list.Validate();
        return base.Validate();
    }

    /// <summary>
    /// Steps of 0.1 up to 1, then of 0.5 up to 5, then 10, 20 and 50: small totals are followed
    /// closely, large ones coarsely.
    /// </summary>
    static ThresholdCalculatorConfiguration FineSteps() => new()
    {
        thresholds =
        [
            0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f,
            1, 1.5f, 2, 2.5f, 3, 3.5f, 4, 4.5f, 5, 10, 20, 50,
        ],
    };
}

using Tervani.Ads;

namespace Tervani.Revenue;

/// <summary>
/// Turns impressions, clicks and purchases into the events by which the game's earnings are followed.
/// </summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IBusinessLogicService : ICoreService
{
    /// <summary>Null before the service has started.</summary>
    IPurchaseDataSource? PurchaseStatus { get; }

    /// <summary>Counts an impression that the ad service knows nothing of. From any thread.</summary>
    void TrackCustomAdImpression(IAdImpressionInfo impression);

    /// <summary>Reports a purchase and marks the player as paying; the lifetime total stays as it is.</summary>
    void TrackCustomPurchase(double revenue, string currency, string contentId);
}

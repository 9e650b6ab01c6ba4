/*
 * Stands in for the ad network's own kit: it holds the request configuration, answers the start,
 * and opens an inspector page over the latest auctions. Initialize must have been answered before
 * the inspector opens.
 */
using Platform.Device;
using Platform.Pages;
using Tervani.Ads;

namespace Platform.Vendors;

/// <summary>Plays the one ad network that has a kit of its own. Its ads come through the mediation.</summary>
public sealed class AdNetworkVendor() : StandIn("adNetwork"), IMobileAdsSdk
{
    RequestConfiguration? requests;
    bool isStarted;

    /// <summary>
    /// Worked out at each use, so a configuration set after the start shows up in the inspector;
    /// with none set, it is the default of its type.
    /// </summary>
    string Personalization => $"{requests?.PublisherPrivacyPersonalizationState ?? default}";

    public RequestConfiguration? GetRequestConfiguration() => requests;

    public void SetRequestConfiguration(RequestConfiguration configuration) => requests = configuration;

    public void Initialize(Action initialized) => Answer("start", () =>
    {
        isStarted = true;
        // Refused consent only leaves out the journal row; the caller is told of the start either
        // way.
        if (ConsentPlatform.Allows(GoogleMobileAdsService.AdMobUsercentricsServiceId))
            Record("session", "started", [new("personalization", Personalization)]);
        initialized();
    });

    public void OpenAdInspector(Action<string?> closed) => Answer("inspector", () =>
    {
        if (!isStarted)
        {
            // The callback takes the reason for a failure, and null once the page was opened and
            // closed normally.
            closed("the kit not having started");
            return;
        }

        Page.Open<AdInspector>(pausesGame: false).Show(
            $"Personal ads: {Personalization}. Test devices: {requests?.TestDeviceIds?.Count ?? 0}.",
            World.Local<Auctions>().Latest, () => closed(null));
    }, () => closed("an internal error"));
}

/*
 * Starts the Google Mobile Ads kit and writes the user's consent into its request configuration.
 * Initialize subscribes to consent changes and then calls ManageConsent itself; each later legal
 * change runs it again, to update the personalisation state and reach StartSdk. The progress of
 * the start is kept in World.Local and not in a field, so a service set up later can see that the
 * kit has begun.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Ads;

/// <summary>Starts the ad network's kit once its consent is known, and tells it whether ads may be personal.</summary>
[RequiredServices(typeof(IConsentService))]
public sealed class GoogleMobileAdsService : CoreService
{
    /// <summary>The network's entry in the consent platform.</summary>
    public const string AdMobUsercentricsServiceId = "r7rvuoyDz";

    IConsentService? consentService;

    public event Action? GoogleMobileAdsInitialized;

    /// <summary>The kit outlasts a restart of the framework.</summary>
    public bool GoogleMobileAdsSdkInitialized => World.Local<SdkStart>().IsDone;

    static IMobileAdsSdk Sdk => Phone.Sdk<IMobileAdsSdk>();
    /// <summary>
    /// Callers change a copy of the current configuration, so setting the personalisation state
    /// keeps the test devices set earlier.
    /// </summary>
    static RequestConfiguration Requests => Sdk.GetRequestConfiguration() ?? new();

    public void OpenAdInspector() => Sdk.OpenAdInspector(error =>
    {
        if (error is not null) Log.Warning($"Ad Inspector not displayed due to {error}.");
    });

    protected override void Initialize()
    {
        var config = Core.Config.GetConfigNode<GoogleMobileAdsConfigNode>(GoogleMobileAdsConfigNode.ConfigKey);
        if (config.disableService)
        {
            Log.Info("GoogleMobileAds Service is disabled.");
            return;
        }

        if (GoogleMobileAdsSdkInitialized) Log.Info("Google Mobile Ads SDK is already initialized.");
        else if (config.registerTestDevices)
            Sdk.SetRequestConfiguration(Requests with { TestDeviceIds = config.testAndroidDevices });

        consentService = Core.GetService<IConsentService>();
        if (consentService is null) Log.Error("Consent service is not available.");
        consentService?.ConsentChanged += ManageConsent;
        // Evaluates the present status by hand, because a consent settled before the subscription
        // would raise no event here.
        ManageConsent(ConsentType.Legal);
    }

    protected override void Deinitialize()
    {
        consentService?.ConsentChanged -= ManageConsent;
        consentService = null;
    }

    void ManageConsent(ConsentType changed)
    {
        if (changed != ConsentType.Legal || consentService is null) return;
        var status = consentService.GetConsentStatus(AdMobUsercentricsServiceId);
        if (!Enum.IsDefined(status)) Log.Error($"Unknown consent status: '{status}' for Google Ads.");
        if (status == ConsentStatus.Unknown || !Enum.IsDefined(status)) return;

        // Unavailable without a question asked leaves the personalisation state untouched, yet the
        // kit still starts. Once the user was asked, Unavailable gives Disabled, as Denied does.
        if (status != ConsentStatus.Unavailable || consentService.DidAskForConsent(ConsentType.Legal))
            Sdk.SetRequestConfiguration(Requests with
            {
                PublisherPrivacyPersonalizationState = status == ConsentStatus.Granted
                    ? PublisherPrivacyPersonalizationState.Enabled
                    : PublisherPrivacyPersonalizationState.Disabled,
            });
        StartSdk();
    }

    void StartSdk()
    {
        var start = World.Local<SdkStart>();
        if (start.HasBegun) return;
        // Set before the call, so a consent change during the start can't initialise the kit
        // twice. IsDone follows only in the callback.
        start.HasBegun = true;
        Sdk.Initialize(() =>
        {
            Log.Info("Google Mobile Ads SDK initialized successfully.");
            start.IsDone = true;
            GoogleMobileAdsInitialized?.Invoke();
        });
    }

    sealed class SdkStart
    {
        public bool HasBegun { get; set; }
        public bool IsDone { get; set; }
    }
}

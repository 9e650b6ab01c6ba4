/*
 * Leads the vendor's kit through two stages. InitializeSdk sets it up once the question of the
 * customer user id is settled, and StartAttributionProvider starts it when the consents are
 * decided and the additional data is gathered. If consent is missing, ConsentChanged calls
 * StartAttributionProvider again later. Initialize must come first, as it supplies the
 * configuration, the consent service and the callbacks. Deinitialize ends the subscriptions and
 * makes a start that is still gathering data come to nothing.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Attribution;

/// <summary>Takes the vendor's kit from initialized, past the consents and the additional data, to started.</summary>
sealed class AppsFlyerSdkLifecycleController
{
    readonly AppsFlyerAdditionalDataController additionalData = new();
    readonly Scope whileInitialized = new();
    AppsFlyerConfigNode configNode = null!;
    AppsFlyerAttributionDataController attributionData = null!;
    IConsentService consent = null!;
    Action<Dictionary<string, string>>? beforeStart;
    Action? started;
    bool appsFlyerInitialized, waitingForConsent;

    /// <summary>Counts the stops, so that data gathered before one start nothing after it.</summary>
    int startupGeneration;

    public bool IsStartInProgress { get; private set; }

    static IAppsFlyerSdk Sdk => Phone.Sdk<IAppsFlyerSdk>();

    /// <param name="onStarting">Gets the additional data, as the last thing before the start.</param>
    public void Initialize(AppsFlyerConfigNode node, AppsFlyerAttributionDataController data,
        Action<Dictionary<string, string>> onStarting, Action onStarted)
    {
        (configNode, attributionData, beforeStart, started) = (node, data, onStarting, onStarted);
        consent = Core.GetService<IConsentService>()!;
        whileInitialized.Add(StopWaitingForConsent);
    }

    public void Deinitialize()
    {
        whileInitialized.Dispose();
        // A gathering that began at generation 0 finds 1 when it resumes, and so does not start
        // the kit.
        startupGeneration++;
        IsStartInProgress = false;
    }

    /// <summary>False if that has been done before.</summary>
    public bool InitializeSdk(string? customerUserId)
    {
        if (appsFlyerInitialized)
        {
            this.Note("AppsFlyer SDK is already initialized.");
            return false;
        }
        appsFlyerInitialized = true;
        var listener = AttributionState.Current.Listener;
        // The handlers are attached before the kit gets the listener, so an early callback finds
        // them in place. The id and the settings below follow InitSdk and precede StartSdk.
        attributionData.ListenTo(listener, whileInitialized);
        var app = Core.GetService<IApplicationMetadataService>()!;
        Sdk.InitSdk(configNode.devKey, app.StoreApplicationIdentifier, listener);
        SetCustomerUserIdIfAvailable(customerUserId);
        Sdk.SubscribeForDeepLink();
        Sdk.SetIsDebug(configNode.debugMode);
        Sdk.EnableTcfDataCollection(true);
        return true;
    }

    /// <summary>
    /// Can be called repeatedly: a start that is done or under way is only noted, and one that
    /// comes too early is noted or waits for consent.
    /// </summary>
    public void StartAttributionProvider()
    {
        if (AttributionState.Current.IsStarted) this.Note("already started");
        else if (IsStartInProgress) this.Note("start already in progress");
        else if (!appsFlyerInitialized)
            this.Note("AppsFlyer SDK is not initialized yet. Waiting for Customer User ID source.");
        else if (HasRequiredConsents()) GatherAndStart().Forget();
        else WaitForConsent();
    }

    void SetCustomerUserIdIfAvailable(string? id)
    {
        if (string.IsNullOrEmpty(id))
            this.Note("Customer User ID is not available. AppsFlyer will continue without Customer User ID.");
        else
            Sdk.SetCustomerUserId(id);
    }

    /// <summary>
    /// Asks whether the consents are decided, not whether they were granted: Denied gives true and
    /// Unknown gives false. Unavailable also gives true, after a warning.
    /// </summary>
    bool HasRequiredConsents()
    {
        if (!consent.DidAskForConsent(ConsentType.Legal | ConsentType.AdvertisingIdentifier)) return false;
        var status = consent.FirstOf(ConsentType.AdvertisingIdentifier).Status;
        if (status == ConsentStatus.Unavailable)
        {
            this.Warn("Advertising ID Consent Status is Unavailable. Check Consent Service configuration as AppsFlyer "
                + "requires Advertising Id consent to work properly.");
        }
        return status != ConsentStatus.Unknown;
    }

    void WaitForConsent()
    {
        this.Note("Waiting for consent", nameof(StartAttributionProvider));
        // The flag keeps repeated start calls from subscribing twice, which would run the handler
        // twice for each change.
        if (!waitingForConsent) consent.ConsentChanged += ConsentChanged;
        waitingForConsent = true;
        additionalData.CreateDataSources();
    }

    void StopWaitingForConsent()
    {
        consent.ConsentChanged -= ConsentChanged;
        waitingForConsent = false;
    }

    void ConsentChanged(ConsentType type)
    {
        this.Note($"{type}");
        // Stands before the check of the required consents, so the filter is set even while those
        // are still open, and ahead of any start from this handler.
        if (type == ConsentType.AgeCompliance && consent.FirstOf(type).Status == ConsentStatus.Denied)
        {
            this.Note("Age compliance denied, disable data sharing");
            Sdk.SetSharingFilterForPartners("all");
        }
        if (!HasRequiredConsents()) return;
        // Unsubscribing first keeps later consent changes from asking for the start again.
        StopWaitingForConsent();
        StartAttributionProvider();
    }

    async Task GatherAndStart()
    {
        this.Note(operation: nameof(StartAttributionProvider));
        var generation = startupGeneration;
        // Set before the first await, so a second call to StartAttributionProvider already sees a
        // start in progress.
        IsStartInProgress = true;
        try
        {
            var gathered = await additionalData.GetAdditionalData(configNode.additionalDataTimeoutSeconds);
            if (generation == startupGeneration) Start(gathered);
            else this.Note("AppsFlyer start was cancelled.", nameof(StartAttributionProvider));
        }
        finally
        {
            // After a stop the flag is left alone: Deinitialize has cleared it, and by now it may
            // belong to a newer start.
            if (generation == startupGeneration) IsStartInProgress = false;
        }
    }

    void Start(Dictionary<string, string> gathered)
    {
        // The service hands the additional data and the invitation link to the kit here, so this
        // must stay ahead of StartSdk.
        beforeStart?.Invoke(gathered);
        Sdk.StartSdk();
        // Set before the started callback, so its subscribers find IsAttributionProviderStarted
        // true.
        AttributionState.Current.IsStarted = true;
        PassOnUninstallToken();
        started?.Invoke();
    }

    /// <summary>
    /// Without a messaging service nothing happens. A token at hand is passed on at once; otherwise
    /// the kit is subscribed to the token event until the scope is disposed.
    /// </summary>
    void PassOnUninstallToken()
    {
        if (Core.GetService<IFirebaseMessagingService>() is not { } messaging) return;
        if (messaging.PushToken is { } token)
        {
            Sdk.UpdateServerUninstallToken(token);
            return;
        }
        messaging.TokenReceived += Sdk.UpdateServerUninstallToken;
        whileInitialized.Add(() => messaging.TokenReceived -= Sdk.UpdateServerUninstallToken);
    }
}

/*
 * Brings up the LevelPlay kit for callers of EnsureIronSourceIsInitialized, whose callbacks wait
 * in a queue until the kit reports success. The first call runs Begin, which sets off two waits:
 * the consent chain, ending in DecideConsent, and attribution, ending in MarkAttributionKnown.
 * Either may end first, even before Begin returns. Both call StartWhenAllIsKnown, and the later
 * one gets through to Sdk.Init.
 */
using Tervani.Attribution;
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Ads;

/// <summary>
/// Starts the mediation's kit, once in a run: when the consents are known, whichever way, and attribution has started.
/// Nothing here times out, and a start that fails is not tried again.
/// </summary>
public sealed class LevelPlayInitializer
{
    public const string MediationName = "LevelPlay";

    readonly Queue<Action> deferredOnInitialized = [];
    bool isInitialized, initStarted, consentKnown, attributionKnown, isSdkAsked;

    public static bool LevelPlayInitialized => World.Local<LevelPlayInitializer>().isInitialized;

    internal static ILevelPlaySdk Sdk => Phone.Sdk<ILevelPlaySdk>();

    /// <summary>Runs something now if the kit has started, else when it has; and sees to it that it does.</summary>
    public static void EnsureIronSourceIsInitialized(Action? onInitialized)
    {
        var start = World.Local<LevelPlayInitializer>();
        if (start.isInitialized)
        {
            onInitialized?.Invoke();
            return;
        }

        // A consent can take minutes, and every retry meanwhile would queue the same call again.
        if (onInitialized is not null && !start.deferredOnInitialized.Contains(onInitialized))
            start.deferredOnInitialized.Enqueue(onInitialized);
        if (!start.initStarted) start.Begin(LevelPlayConfigNode.Current);
    }

    /// <summary>Lifts the social network's limit on the use of data.</summary>
    public static void SetFacebookCcpa()
    {
        string[] limits = [];
        try { Phone.Class("com.facebook.ads.AdSettings").Call("setDataProcessingOptions", limits, 0, 0); }
        catch (NativeCallException failure)
        {
            Log.Error($"[IronSourceProvider] Exception in SetFacebookCcpa {failure.Message}");
        }
    }

    void Begin(LevelPlayConfigNode config)
    {
        Log.Info("[LevelPlay] Starting initialization.");
        // Set before anything can call back, so further requests meanwhile only queue their
        // callbacks.
        initStarted = true;
        // The chain may decide before its Begin returns. Without a consent service the answer
        // counts as no, and the start still goes ahead.
        if (Core.GetService<IConsentService>() is { } consents)
            new MediationConsentChain(consents, config.serviceId, DecideConsent).Begin();
        else
            DecideConsent(isGranted: false);

        // Consent alone can't start the kit here, as attributionKnown is still false, so these
        // settings reach it before Sdk.Init.
        Sdk.SetAdaptersDebug(config.enableMediationLogs);
        if (config.enableTestSuite) Sdk.SetMetaData("is_test_suite", "enable");

        // A missing attribution service doesn't match the pattern and so counts as known; only one
        // that has yet to start is waited for.
        if (Core.GetService<IAttributionService>() is { IsAttributionProviderStarted: false } attribution)
            attribution.AttributionProviderStarted += MarkAttributionKnown;
        else
            MarkAttributionKnown();
    }

    void DecideConsent(bool isGranted)
    {
        consentKnown = true;
        if (isGranted) SetFacebookCcpa();
        Sdk.SetCCPA(!isGranted);
        // A denied age consent refuses GDPR consent too, even if the mediation's own consent was
        // granted.
        if (Core.GetService<IConsentService>()?.FirstOf(ConsentType.AgeCompliance).Status == ConsentStatus.Denied)
            Sdk.SetGDPRConsent(false);
        StartWhenAllIsKnown();
    }

    void MarkAttributionKnown()
    {
        attributionKnown = true;
        StartWhenAllIsKnown();
    }

    void StartWhenAllIsKnown()
    {
        // If consent comes first, attributionKnown is false and this returns; attribution then
        // passes. isSdkAsked keeps a repeated report from calling Sdk.Init again.
        if (!consentKnown || !attributionKnown || isSdkAsked) return;
        isSdkAsked = true;
        if (Core.GetService<IConsentService>()?.FirstOf(ConsentType.AgeCompliance) is
            { Status: ConsentStatus.Denied } age && !age.ContextFlags.HasFlag(ConsentContextFlags.NoStrictAgeSignal))
        {
            Log.Info("LevelPlayInitializer :: InitIronSource :: Age compliance denied, set is_child_directed");
            Sdk.SetCOPPA(true);
        }

        var appKey = LevelPlayConfigNode.Current.appKey;
        // Ad quality is optional: a failing native call is logged and the mediation starts without
        // it.
        try { Core.GetService<LevelPlayUserJourneyService>()?.StartUserJourney(appKey); }
        catch (NativeCallException failure) { Log.Error($"[LevelPlay] No ad quality: {failure.Message}"); }

        Sdk.OnInitSuccess += OnInitSuccess;
        Sdk.OnInitFailed += error => Log.Info($"[LevelPlay] Initialization failed: {error.ErrorMessage}");
        Sdk.Init(appKey, Core.GetService<IAttributionService>()?.UniqueDeviceId);
    }

    void OnInitSuccess(LevelPlayConfiguration configuration)
    {
        Sdk.OnInitSuccess -= OnInitSuccess;
        // Must precede the queue: a deferred LoadAll that still found this false would queue
        // itself again, and the loop would not end.
        isInitialized = true;
        while (deferredOnInitialized.TryDequeue(out var deferred)) Engine.Log.Guard(deferred);
        Log.Info($"[LevelPlay] Initialization complete, ad quality enabled = {configuration.IsAdQualityEnabled}");
    }
}

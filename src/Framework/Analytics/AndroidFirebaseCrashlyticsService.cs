/*
 * Forwards keys, messages, user ids and error texts to a native crash reporting class, and sets
 * its collection switch from the player's consent. Initialize opens the native class and applies
 * the consent answer if there is one. If not, it subscribes to consent changes and applies the
 * answer when it comes; Deinitialize disposes the scope that holds this subscription.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Analytics;

/// <summary>Talks to the phone's crash reporter, and switches it on or off with the consent to analytics.</summary>
[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseCrashlyticsService : CoreService, IFirebaseCrashlyticsService
{
    readonly Scope whileInitialized = new();

    static INativeObject Native => Phone.Class("com.tervani.sdk.firebase.FCrashlytics");

    public void SetCustomKey(string key, string value) => Native.Call("setCustomKey", key, value);

    public void SetCustomKey(string key, int value) => Native.Call("setCustomKey", key, value);

    public void SetCustomKey(string key, float value) => Native.Call("setCustomKey", key, value);

    public void SetCustomKey(string key, bool value) => Native.Call("setCustomKey", key, value);

    public void LogMessage(string message) => Native.Call("logMessage", message);

    public void SetUserId(string identifier) => Native.Call("setUserId", identifier);

    /// <summary>
    /// Sends nothing to the native side and only writes a log line; the overload that takes a
    /// string is the one that reports.
    /// </summary>
    public void LogException(Exception exception) => Log.Info(
        $"{nameof(AndroidFirebaseCrashlyticsService)} LogException Exception '{exception}' not sent. Method obsolete");

    public void LogException(string exceptionMessage) => Native.Call("reportException", exceptionMessage);

    public void SetCrashlyticsCollectionEnabled(bool isEnabled) =>
        Native.Call("setCrashlyticsCollectionEnabled", isEnabled);

    protected override void Initialize()
    {
        // Opening the class starts the capture, so that an error before the player's answer is not lost.
        _ = Native;
        // This class requires only IFirebaseService, but FirebaseService in turn requires the
        // consent service, and the "!" relies on that.
        var consent = Core.GetService<IConsentService>()!;
        if (TryApplyConsent()) return;
        consent.ConsentChanged += OnConsentChanged;
        whileInitialized.Add(() => consent.ConsentChanged -= OnConsentChanged);

        void OnConsentChanged(ConsentType type)
        {
            if (type.HasFlag(ConsentType.Legal)) TryApplyConsent();
        }

        // Returns whether there was a clear answer. For any other status it leaves the native
        // switch untouched, so collection is not turned off merely because the player has yet to
        // decide.
        bool TryApplyConsent()
        {
            // The same id as for analytics, so one answer governs both events and crash reports.
            var status = consent.GetConsentStatus(AndroidFirebase.UsercentricsID);
            if (status is not (ConsentStatus.Granted or ConsentStatus.Denied)) return false;
            SetCrashlyticsCollectionEnabled(status == ConsentStatus.Granted);
            return true;
        }
    }

    protected override void Deinitialize() => whileInitialized.Dispose();
}

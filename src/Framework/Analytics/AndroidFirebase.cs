/*
 * Hands analytics events, user properties and consent to a native Android class. Initialize
 * registers a listener, asks for the installation's id and lets AfterStart run FollowConsent,
 * which subscribes to the consent service and applies the status already there. From then on a
 * change of legal consent reaches SetConsent, which keeps the two consent flags, raises
 * HasConsentChanged and tells the native side. The id comes back through
 * AndroidFirebaseNativeProxy and the analytics service into AppInstanceId. Deinitialize ends the
 * subscription by disposing the scope.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Analytics;

/// <summary>
/// Hands events to the phone's analytics wrapper, and tells it of the player's consent. It passes every event on: the
/// wrapper keeps or drops them.
/// </summary>
public sealed class AndroidFirebase : IFirebase
{
    /// <summary>The consent platform's id for analytics and crash reports.</summary>
    public const string UsercentricsID = "77qTyyauH03P-J";

    /// <summary>Its id for choosing ads by what analytics knows.</summary>
    public const string GoogleAnalyticsUsercentricsID = "RmeRgU-dekxcYy";

    readonly Scope whileInitialized = new();

    public event Action<bool>? HasConsentChanged;

    public bool HasConsent { get; private set; }

    public bool HasAskedForConsent { get; private set; }

    public bool IsInitialized { get; private set; }

    public string? AppInstanceId { get; set; }

    INativeObject Native => field ??= Phone.Class("com.tervani.sdk.firebase.core.Analytics");

    static ConsentStatus StatusOf(string service) =>
        Core.GetService<IConsentService>()?.GetConsentStatus(service) ?? ConsentStatus.Unknown;

    public void Initialize()
    {
        if (IsInitialized) return;
        var instance = Native.Call<INativeObject>("getInstance");
        // The listener goes in before the id is requested, so that the answer finds a receiver.
        instance.Call("setOrinProxyListener", new AndroidFirebaseNativeProxy());
        instance.Call("getAppInstanceId");
        AfterStart.Run(FollowConsent, whileInitialized);
        // Set last: if a native call above throws, this stays false and a later call tries again.
        IsInitialized = true;
    }

    public void Deinitialize()
    {
        IsInitialized = false;
        whileInitialized.Dispose();
    }

    public void LogEvent(string eventName)
    {
        CheckConsentForLogEvent();
        Native.Call("logEvent", eventName);
    }

    public void LogEvent(string eventName, Dictionary<string, object?> parameters)
    {
        CheckConsentForLogEvent();
        Native.Call("logEvent", eventName, CreateAndroidBundleFromDictionary(parameters));
    }

    public void LogEventOnce(string eventName)
    {
        // The event "start" is remembered under "event_start_tracked". The mark is set before the
        // event is sent, so a repeated call returns early whatever became of the first.
        var key = $"event_{eventName}_tracked";
        if (Preferences.GetInt(key) != 0) return;
        Preferences.SetInt(key, 1);
        LogEvent(eventName);
    }

    public void SetConsent(bool hasConsent)
    {
        // A first answer of false equals the initial HasConsent, so HasAskedForConsent is checked
        // too; otherwise listeners would not hear of a refusal. Both flags change before the
        // event, so handlers read the new state.
        if (HasConsent != hasConsent || !HasAskedForConsent)
        {
            (HasConsent, HasAskedForConsent) = (hasConsent, true);
            HasConsentChanged?.Invoke(hasConsent);
        }
        // Runs even if nothing changed, so the native side gets each answer again.
        Native.Call("setConsent", hasConsent);
    }

    public void SetUserId(string? userId) => Native.Call("setUserId", userId);

    public void SetUserPropertyString(string propertyName, string? value) =>
        Native.Call("setUserProperty", propertyName, value);

    /// <summary>
    /// The native call gets the duration times 1000: 30 seconds go out as 30000.
    /// </summary>
    public void SetSessionTimeoutDuration(long seconds) => Native.Call("setSessionTimeoutDuration", seconds * 1000);

    static INativeObject CreateAndroidBundleFromDictionary(Dictionary<string, object?> parameters)
    {
        var bundle = Phone.New("android.os.Bundle");
        foreach (var (key, value) in parameters)
        {
            // The value's runtime type picks the Bundle method: 15 goes through putInt, 1f through
            // putFloat, and null is put as a string. A type without a method here, such as
            // decimal, leaves its key out without a log line.
            var put = value switch
            {
                null or string => "putString",
                bool => "putBoolean",
                int => "putInt",
                long => "putLong",
                float => "putFloat",
                double => "putDouble",
                _ => null,
            };
            if (put is not null) bundle.Call(put, key, value);
        }
        return bundle;
    }

    /// <summary>Until the player has been asked, the native side keeps the events, and nothing is lost.</summary>
    void CheckConsentForLogEvent()
    {
        if (HasAskedForConsent && StatusOf(UsercentricsID) is not ConsentStatus.Granted and var status)
            Log.Warning($"Firebase Consent Status is '{status}'. Won't log Firebase events.");
    }

    void FollowConsent()
    {
        // Without a consent service nothing is followed, and both flags stay as they are.
        if (Core.GetService<IConsentService>() is not { } consent) return;
        consent.ConsentChanged += OnConsentChanged;
        whileInitialized.Add(() => consent.ConsentChanged -= OnConsentChanged);
        OnConsentChanged(ConsentType.Legal);

        void OnConsentChanged(ConsentType type)
        {
            if (!type.HasFlag(ConsentType.Legal)) return;
            var status = StatusOf(UsercentricsID);
            // A clear answer counts at once. Any other status counts as a refusal, but only if the
            // player has been asked; before that SetConsent is not called, and HasAskedForConsent
            // stays false.
            if (status is ConsentStatus.Granted or ConsentStatus.Denied || consent.DidAskForConsent(ConsentType.Legal))
                SetConsent(status == ConsentStatus.Granted);
            CheckGoogleAnalyticsConsent();
        }
    }

    void CheckGoogleAnalyticsConsent()
    {
        var status = StatusOf(GoogleAnalyticsUsercentricsID);
        if (status == ConsentStatus.Unavailable)
            Log.Warning("Google Analytics for Firebase consent status is unavailable.");
        // Without a clear answer the property keeps the value it had.
        if (status is not (ConsentStatus.Granted or ConsentStatus.Denied)) return;

        var isGranted = status == ConsentStatus.Granted;
        SetUserPropertyString("allow_personalized_ads", isGranted ? "true" : "false");
        Log.Info($"Google Analytics for Firebase consent status {(isGranted ? "granted" : "denied")}.");
    }
}

sealed class AndroidFirebaseNativeProxy() : NativeProxy("com.tervani.sdk.firebase.core.OrinProxyListener")
{
    /// <summary>
    /// The service's setter passes the id on to the shared IFirebase. If there is no service, the
    /// id is dropped.
    /// </summary>
    public void AppInstanceIdReceived(string id) => Core.GetService<IFirebaseService>()?.AppInstanceId = id;
}

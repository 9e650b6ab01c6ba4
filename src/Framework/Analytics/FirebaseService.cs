/*
 * Exposes the shared IFirebase as a core service. State, events and calls go straight through to
 * that object, and the service keeps nothing itself; its start and stop also start and stop the
 * bridge. The one thing it adds is in SetUserPropertyString, which shortens long values and logs
 * when it does so.
 */
using Tervani.Consent;

namespace Tervani.Analytics;

/// <summary>Makes the device's analytics bridge a service, and cuts overlong user properties.</summary>
[RequiredServices(typeof(IConsentService))]
public sealed class FirebaseService : CoreService, IFirebaseService
{
    public const int UserPropertyValueMaxLength = 36;

    /// <summary>
    /// Handlers are attached to the shared bridge and not to this service, so they stay there after
    /// Deinitialize until they are removed.
    /// </summary>
    public event Action<bool>? HasConsentChanged
    {
        add => Firebase.HasConsentChanged += value;
        remove => Firebase.HasConsentChanged -= value;
    }

    public bool HasConsent => Firebase.HasConsent;

    public bool HasAskedForConsent => Firebase.HasAskedForConsent;

    public string? AppInstanceId
    {
        get => Firebase.AppInstanceId;
        set => Firebase.AppInstanceId = value;
    }

    /// <summary>
    /// Looked up through the wrapper on each use; the wrapper creates the bridge once and then
    /// returns the same object.
    /// </summary>
    static IFirebase Firebase => FirebaseWrapper.Firebase;

    public void LogEvent(string eventName) => Firebase.LogEvent(eventName);

    public void LogEvent(string eventName, Dictionary<string, object?> parameters) =>
        Firebase.LogEvent(eventName, parameters);

    public void LogEventOnce(string eventName) => Firebase.LogEventOnce(eventName);

    public void SetConsent(bool hasConsent) => Firebase.SetConsent(hasConsent);

    public void SetUserId(string? userId) => Firebase.SetUserId(userId);

    /// <summary>
    /// Only values that come through here are cut. The bridge sets its own consent property
    /// directly, with "true" or "false", which are far below the limit.
    /// </summary>
    public void SetUserPropertyString(string propertyName, string? value) =>
        Firebase.SetUserPropertyString(propertyName, TruncateIfNecessary(propertyName, value));

    public void SetSessionTimeoutDuration(long seconds) => Firebase.SetSessionTimeoutDuration(seconds);

    protected override void Initialize() => Firebase.Initialize();

    protected override void Deinitialize() => Firebase.Deinitialize();

    static string? TruncateIfNecessary(string name, string? value)
    {
        if (value is null)
            Log.Warning($"User-property '{name}' received a null value – passing null (clears property).");
        // Null does not match the pattern either, so it is returned unchanged after the warning. A
        // value of exactly 36 characters passes whole; one of 40 loses its last 4.
        if (value is not { Length: > UserPropertyValueMaxLength }) return value;

        var truncated = value[..UserPropertyValueMaxLength];
        Log.Info($"Length of the value for '{name}' User Property exceeded {UserPropertyValueMaxLength} characters and "
            + $"will be truncated before sending to Firebase. Original value: '{value}', "
            + $"Truncated value: '{truncated}'.");
        return truncated;
    }
}

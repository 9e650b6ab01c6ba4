/*
 * Stands in for the analytics kit: events, properties and settings become journal rows, each
 * through one consent gate that SetConsent decides.
 */
using Platform.Device;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>Plays the analytics vendor: with consent, events and user properties go into the journal.</summary>
[NativeClass("com.tervani.sdk.firebase.core.Analytics")]
public sealed class AnalyticsVendor() : StandIn("analytics")
{
    readonly ConsentGate gate = new();
    NativeProxy? listener;

    public AnalyticsVendor GetInstance() => this;

    public void SetOrinProxyListener(NativeProxy proxy) => listener = proxy;

    /// <summary>
    /// Does not go through the gate, so the id is given out whatever the consent; without a
    /// listener the answer is dropped.
    /// </summary>
    public void GetAppInstanceId() =>
        Answer("appInstanceId", () => listener?.Invoke("AppInstanceIdReceived", StableId("appInstance")));

    public void SetConsent(bool hasConsent) => gate.Decide(hasConsent);

    public void LogEvent(string name) => gate.Pass(() => Record("event", name));

    /// <summary>
    /// The parameters are read when the gate runs the action, not when the event is logged.
    /// </summary>
    public void LogEvent(string name, Bundle parameters) => gate.Pass(() => Record("event", name, parameters.Values));

    public void SetUserId(string? id) => Set("user", "id", id);

    public void SetUserProperty(string name, string? value) => Set("property", name, value);

    public void SetSessionTimeoutDuration(long milliseconds) => Set("setting", "sessionTimeout", milliseconds);

    /// <summary>
    /// A null value is recorded as null, so clearing an id or a property leaves a row too.
    /// </summary>
    void Set(string kind, string name, object? value) => gate.Pass(() => Record(kind, name, [new("value", value)]));
}

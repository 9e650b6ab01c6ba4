/*
 * Stands in for the attribution kit. Setters collect startData until StartSdk journals it with the
 * session, answers for the conversion and, if asked, the deep link, and then opens the gate for
 * events. Tokens, events and ad revenue go through Send, which passes that gate first and then
 * checks sharing and consent. The two parsing methods turn the JSON texts of the callbacks back
 * into objects for the client.
 */
using System.Text.Json;
using Platform.Device;
using Tervani.Attribution;

namespace Platform.Vendors;

/// <summary>
/// Plays the attribution vendor. Every install is organic, and there are no deep links. Nothing is written before the
/// start, and the player's answer is read from the consent platform, as such vendors do.
/// </summary>
public sealed class AttributionVendor() : StandIn("attribution"), IAppsFlyerSdk
{
    /// <summary>Its entry in the <see cref="ConsentCatalogue"/>.</summary>
    const string ServiceId = "attribution";

    readonly ConsentGate untilStarted = new();
    readonly OrderedDictionary<string, object?> startData = [];
    AppsFlyerListener? listener;
    bool wantsDeepLinks, sharesNothing;

    public string GetAppsFlyerId() => StableId("device");

    /// <summary>
    /// Must come before StartSdk, whose answers go to this listener and are dropped without one.
    /// </summary>
    public void InitSdk(string? devKey, string appId, AppsFlyerListener receiver) =>
        (listener, startData["app"]) = (receiver, appId);

    public void SetCustomerUserId(string id) => startData["customer"] = id;

    /// <summary>
    /// Only noted here and acted on in StartSdk, so a later subscription gets no answer until
    /// another start.
    /// </summary>
    public void SubscribeForDeepLink() => wantsDeepLinks = true;

    public void SetIsDebug(bool isDebug) => startData["debug"] = isDebug;

    public void EnableTcfDataCollection(bool isEnabled) => startData["readsConsent"] = isEnabled;

    public void SetAppInviteOneLinkId(string id) => startData["inviteLink"] = id;

    /// <summary>
    /// Each call replaces the last one: a list without "all" lifts the block again. While it holds,
    /// this vendor writes no journal rows at all.
    /// </summary>
    public void SetSharingFilterForPartners(params string[] partners) => sharesNothing = partners.Contains("all");

    public void SetAdditionalData(IReadOnlyDictionary<string, string> data)
    {
        // Shares its keys with the other setters, so an entry named "app" or "customer" overwrites
        // theirs, and the later call wins.
        foreach (var (key, value) in data) startData[key] = value;
    }

    public void StartSdk()
    {
        // DescribeInstall runs only if the success callback does, so a failed answer does not use
        // up the first launch.
        Answer("conversion",
            () => listener?.OnConversionDataSuccess(DescribeInstall()),
            () => listener?.OnConversionDataFail("The attribution server cannot be reached."),
            () => listener?.OnConversionDataSuccess("organic, probably"));
        if (wantsDeepLinks)
        {
            Answer("deepLink",
                () => listener?.OnDeepLinking("""{ "status": "NOT_FOUND" }"""),
                () => listener?.OnDeepLinking("""{ "status": "ERROR", "error": "NETWORK" }"""));
        }
        // Written directly because the gate is still closed at the first start, and before it
        // opens, so that the session's row precedes what the gate lets through.
        RecordIfAllowed("session", "started", startData);
        untilStarted.Decide(true);
    }

    public void UpdateServerUninstallToken(string token) => Send("token", "uninstall", [new("value", token)]);

    public void SendEvent(string name, IReadOnlyDictionary<string, string>? parameters) =>
        Send("event", name, Widen(parameters));

    /// <summary>
    /// The caller's own parameters follow the three fixed entries.
    /// </summary>
    public void LogAdRevenue(AdRevenueData revenue, IReadOnlyDictionary<string, string>? parameters) =>
        Send("adRevenue", revenue.MonetizationNetwork,
        [
            new("mediation", revenue.MediationNetwork.ToString()), new("revenue", revenue.Revenue),
            new("currency", revenue.Currency), .. Widen(parameters),
        ]);

    public Dictionary<string, object?> CallbackStringToDictionary(string text) =>
        ToMap(JsonElement.Parse(text));

    /// <summary>
    /// For { "status": "NOT_FOUND" } there is no link, and the error falls back to UNEXPECTED
    /// because its key is absent. Text that is not JSON throws to the caller.
    /// </summary>
    public DeepLinkEventArgs ParseDeepLink(string text)
    {
        var json = JsonElement.Parse(text);
        return new DeepLinkEventArgs(
            Read("status", DeepLinkResult.ERROR),
            json.TryGetProperty("deepLink", out var link) ? ToMap(link) : null,
            Read("error", DeepLinkError.UNEXPECTED));

        // Words must match the enum's names in exact case; a missing key, a null or an unknown
        // word gives the fallback.
        T Read<T>(string key, T fallback) where T : struct, Enum =>
            json.TryGetProperty(key, out var word) && Enum.TryParse(word.GetString(), out T value) ? value : fallback;
    }

    /// <summary>
    /// Only the top level is taken apart: { "a": 1, "b": [2] } becomes the double 1 and the text
    /// "[2]". A repeated key throws.
    /// </summary>
    static Dictionary<string, object?> ToMap(JsonElement json) =>
        json.EnumerateObject().ToDictionary(entry => entry.Name, object? (entry) => entry.Value.ValueKind switch
        {
            JsonValueKind.Null => null,
            JsonValueKind.True or JsonValueKind.False => entry.Value.GetBoolean(),
            JsonValueKind.Number => entry.Value.GetDouble(),
            _ => entry.Value.ToString(),
        });

    /// <summary>
    /// Copies the entries at the call, so later changes to the caller's dictionary do not reach an
    /// action run afterwards; null gives an empty array.
    /// </summary>
    static KeyValuePair<string, object?>[] Widen(IReadOnlyDictionary<string, string>? parameters) =>
        [.. parameters?.Select(pair => new KeyValuePair<string, object?>(pair.Key, pair.Value)) ?? []];

    /// <summary>
    /// The mark is kept in the preferences, so is_first_launch is true once and then false in later
    /// runs, until they are cleared.
    /// </summary>
    static string DescribeInstall()
    {
        const string launchedKey = "standIn_attribution_launched";
        var isFirst = !Preferences.Has(launchedKey);
        Preferences.SetInt(launchedKey, 1);
        return JsonSerializer.Serialize(new { af_status = "Organic", is_first_launch = isFirst });
    }

    /// <summary>
    /// Consent is checked when the gate runs the action, so the answer in force at that moment
    /// decides.
    /// </summary>
    void Send(string kind, string name, KeyValuePair<string, object?>[] data) =>
        untilStarted.Pass(() => RecordIfAllowed(kind, name, data));

    void RecordIfAllowed(string kind, string name, IEnumerable<KeyValuePair<string, object?>> data)
    {
        if (!sharesNothing && ConsentPlatform.Allows(ServiceId)) Record(kind, name, data);
    }
}

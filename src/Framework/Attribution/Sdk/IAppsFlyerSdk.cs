namespace Tervani.Attribution;

/// <summary>What the framework needs of the attribution vendor's kit. It answers through the listener.</summary>
public interface IAppsFlyerSdk
{
    void InitSdk(string? devKey, string appId, AppsFlyerListener receiver);

    void SetCustomerUserId(string id);

    void SubscribeForDeepLink();

    void SetIsDebug(bool isDebug);

    /// <summary>Lets it read the player's answers from the consent platform.</summary>
    void EnableTcfDataCollection(bool isEnabled);

    void SetAdditionalData(IReadOnlyDictionary<string, string> data);

    void SetAppInviteOneLinkId(string id);

    /// <summary>Names the partners that must be told nothing; "all" names every one.</summary>
    void SetSharingFilterForPartners(params string[] partners);

    void StartSdk();

    void UpdateServerUninstallToken(string token);

    void SendEvent(string name, IReadOnlyDictionary<string, string>? parameters);

    void LogAdRevenue(AdRevenueData revenue, IReadOnlyDictionary<string, string>? parameters);

    string GetAppsFlyerId();

    /// <summary>Reads the text of a callback; throws if it is no JSON object.</summary>
    Dictionary<string, object?> CallbackStringToDictionary(string text);

    DeepLinkEventArgs ParseDeepLink(string text);
}

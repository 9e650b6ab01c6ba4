namespace Tervani.Revenue;

public enum GraphMethod { Get, Post, Delete }

public sealed record FacebookInitSettings(
    string? AppId, string? ClientToken, bool Cookie, bool Logging, bool Status, bool Xfbml,
    bool FrictionlessRequests = true, string WebLocale = "en_US");

/// <summary>The social network's kit. It answers on the main thread, and never inside a call.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <param name="hidesGame">Hears true before a screen of the kit appears, and false when it has gone.</param>
    /// <exception cref="ArgumentException">The settings lack something.</exception>
    void Init(FacebookInitSettings settings, Action<bool> hidesGame, Action completed);

    void ActivateApp();
    void SetDataProcessingOptions(IReadOnlyList<string> options);
    void SetAutoLogAppEventsEnabled(bool isEnabled);
    void SetAdvertiserTrackingEnabled(bool isEnabled);
    void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters);
    void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters);
    void LogIn(IReadOnlyList<string> permissions, bool onlyReads, Action<LoginResult>? answered);
    void LogOut();
    void Api(string query, GraphMethod method, HttpContent form, Action<GraphApiResult>? answered);
    void ShareLink(Uri link, Action<ShareResult>? answered);
    void AppRequest(string message, Action<InviteResult>? answered);
}

namespace Tervani.Revenue;

/// <summary>
/// The social network: events above all. Those logged before its kit has started are sent when it has; any other call
/// made that early only warns, and its handler is never called.
/// </summary>
[ServiceIdentifyingType]
public interface IFacebookService : ICoreService
{
    event Action? SdkInitialized;

    /// <summary>A screen of the kit is about to hide the game.</summary>
    event Action? ViewWillShow;

    event Action? ViewClosed;

    bool IsSdkInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>Starts the kit now. The service does so by itself when the advertising identifier is decided.</summary>
    void InitializeSdk();

    /// <summary>Asks for leave to read; see <see cref="FacebookLoginPermissions"/>.</summary>
    void FacebookLogin(IEnumerable<string> permissions, Action<ILoginResult>? handler);

    /// <param name="readPermission">False asks for leave to publish.</param>
    void FacebookLogin(IEnumerable<string> permissions, bool readPermission, Action<ILoginResult>? handler);

    void FacebookLogout();
    void LogEvent(string eventName, float? valueToSum = null, Dictionary<string, object?>? parameters = null);
    void LogPurchase(float value, string currency, Dictionary<string, object?>? parameters = null);
    void LogLevelEvent(int level);
    void LogCompletedTutorial(string contentId, bool success);
    void LogSpentCreditsEvent(string contentId, string contentType, float total);
    void GraphApiCall(string query, GraphMethod method, Action<IGraphApiResult>? handler);

    void GraphApiCall(
        string query, GraphMethod method, IReadOnlyDictionary<string, string> form, Action<IGraphApiResult>? handler);

    /// <param name="form">A web form, which may hold files too.</param>
    void GraphApiCall(string query, GraphMethod method, HttpContent form, Action<IGraphApiResult>? handler);

    void ShareLink(Uri link, Action<IShareResult>? handler);
    void Invite(string message, Action<IInviteResult>? handler);
}

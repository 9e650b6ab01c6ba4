/*
 * What is only reported goes through Send, which records it if the consent platform allows this
 * service at that moment. What owes the caller a reply goes through Answer, which is given the
 * steps for success and mostly also for failure. Login, sharing and invitations share AskPlayer,
 * which does both. Init keeps the callback that hides the game, so a question asked before it
 * covers nothing. The settings gather in one map, which is handed over with each activation.
 */
using Platform.Device;
using Tervani.Revenue;

namespace Platform.Vendors;

/// <summary>Plays the social network. Whoever logs in is let in, and has no friends there.</summary>
public sealed class SocialVendor() : StandIn("social"), IFacebookSdk
{
    const string Unreachable = "The network cannot be reached.";

    readonly OrderedDictionary<string, object?> settings = [];
    Action<bool>? hidesGame;

    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn { get; private set; }

    /// <summary>What it has been told of the player's consents.</summary>
    public IReadOnlyDictionary<string, object?> Settings => settings;

    public void Init(FacebookInitSettings start, Action<bool> hides, Action completed)
    {
        ArgumentException.ThrowIfNullOrEmpty(start.AppId);
        (settings["app"], hidesGame) = (start.AppId, hides);
        Answer("start", () =>
        {
            // Set before the callback runs, which therefore finds the network initialized.
            IsInitialized = true;
            completed();
        });
    }

    public void ActivateApp() => Send("session", "activated", settings);

    /// <summary>
    /// An empty list lifts the limit and one or more options set it; which options they are is not
    /// kept.
    /// </summary>
    public void SetDataProcessingOptions(IReadOnlyList<string> options) => settings["limitsUse"] = options.Count > 0;

    public void SetAutoLogAppEventsEnabled(bool isEnabled) => settings["logsByItself"] = isEnabled;

    public void SetAdvertiserTrackingEnabled(bool isEnabled) => settings["tracks"] = isEnabled;

    public void LogAppEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters) =>
        Send("event", name, Valued(valueToSum, parameters));

    public void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters) =>
        Send("purchase", currency, Valued(value, parameters));

    /// <summary>
    /// In the double assignment the left side belongs to the result and the right side to this
    /// object. It runs only on success, so a failed login leaves the earlier state.
    /// </summary>
    public void LogIn(IReadOnlyList<string> permissions, bool onlyReads, Action<LoginResult>? answered) =>
        AskPlayer("login", answered, () => new LoginResult
        {
            IsLoggedIn = IsLoggedIn = true, UserId = StableId("user"), Permissions = permissions,
            AccessTokenString = Dice.GetHexString(24), ExpirationTime = Clock.UtcNow.AddDays(60),
        });

    public void LogOut() => IsLoggedIn = false;

    public void Api(string query, GraphMethod method, HttpContent form, Action<GraphApiResult>? answered)
    {
        Send("graph", $"{method} {query}", [new("form", form.Headers.ContentType?.MediaType)]);
        // The login is looked at when the answer comes, so a logout in the meantime yields the
        // error.
        Answer("graph",
            () => answered?.Invoke(IsLoggedIn ? new() { ResultList = [] } : new() { Error = "Log in first." }),
            () => answered?.Invoke(new() { Error = Unreachable }));
    }

    public void ShareLink(Uri link, Action<ShareResult>? answered) =>
        AskPlayer("share", answered, () => new ShareResult { PostId = Dice.GetHexString(12) }, link.ToString());

    public void AppRequest(string message, Action<InviteResult>? answered) =>
        AskPlayer("invite", answered, () => new InviteResult { RequestId = Dice.GetHexString(12) }, message);

    /// <summary>
    /// Puts the amount in front of the parameters; without one they pass unchanged, even null.
    /// </summary>
    static IEnumerable<KeyValuePair<string, object?>>? Valued(
        float? value, IEnumerable<KeyValuePair<string, object?>>? parameters) =>
        value is null ? parameters : (parameters ?? []).Prepend(new("value", value));

    /// <summary>On a phone these lay a screen of the network's over the game.</summary>
    void AskPlayer<T>(string operation, Action<T>? answered, Func<T> agree, string subject = "") where T : Result, new()
    {
        Send(operation, subject, null);
        Answer(operation, () => Finish(agree()), () => Finish(new T { Error = Unreachable }));

        void Finish(T result)
        {
            // The game is covered and uncovered again before the caller hears the result.
            hidesGame?.Invoke(true);
            hidesGame?.Invoke(false);
            answered?.Invoke(result);
        }
    }

    void Send(string kind, string name, IEnumerable<KeyValuePair<string, object?>>? data)
    {
        if (ConsentPlatform.Allows(FacebookService.UsercentricsServiceId)) Record(kind, name, data);
    }
}

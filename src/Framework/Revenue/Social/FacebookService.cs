/*
 * Wraps the social network's kit: decides when it starts, passes the player's consents to it and
 * sends events through it. A decided advertising-identifier consent, or a direct call, leads to
 * InitializeSdk; the kit then calls OnInitComplete, which applies the consents, activates the app,
 * sends the queued events and raises SdkInitialized, in that order. Events logged earlier wait in
 * eventsQueue, while logins, graph calls, shares and invites pass through IsUp and are dropped
 * with a warning. The kit's own IsInitialized is the measure of readiness; initStarted only covers
 * the time between the start and its completion.
 */
using System.Runtime.CompilerServices;
using Tervani.Attribution;
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Revenue;

/// <inheritdoc cref="IFacebookService"/>
[RequiredServices]
[InitializeAfterServices(typeof(IConsentService), typeof(IAdvertisingIdService))]
public sealed class FacebookService : CoreService, IFacebookService
{
    /// <summary>The network's entry in the consent platform.</summary>
    public const string UsercentricsServiceId = "fmj2ZLF_u";

    const string FacebookNotInitializedMessage =
        "Facebook is not Initialized, check if method is not invoked too fast and if configuration is correct.";

    /// <summary>
    /// Holds finished send actions in the order of logging; OnInitComplete empties it first in,
    /// first out.
    /// </summary>
    readonly Queue<Action> eventsQueue = [];
    IConsentService? consents;
    /// <summary>
    /// True from the start of Init until it completes, so that a second consent signal or button
    /// press meanwhile does not call Init again.
    /// </summary>
    bool initStarted;

    public event Action? SdkInitialized;
    public event Action? ViewWillShow;
    public event Action? ViewClosed;

    public bool IsSdkInitialized => Sdk.IsInitialized;
    public bool IsLoggedIn => Sdk.IsLoggedIn;

    static IFacebookSdk Sdk => Phone.Sdk<IFacebookSdk>();
    static FacebookConfigNode Config => Core.Config.GetConfigNode<FacebookConfigNode>(FacebookConfigNode.ConfigKey);

    /// <summary>
    /// Read afresh on each use, so it follows the consent service. Without that service it is the
    /// enum's default value.
    /// </summary>
    ConsentStatus AdvertisingIdStatus => consents?.FirstOf(ConsentType.AdvertisingIdentifier).Status ?? default;

    public void InitializeSdk()
    {
        if (IsSdkInitialized || initStarted) return;
        initStarted = true;
        var settings = new FacebookInitSettings(Config.appId, Config.clientToken, Config.cookie,
            Log.CanDisplayLog(FilteredLogger.Severity.Info), Config.status, Config.xfbml);
        try { Sdk.Init(settings, OnHideGame, OnInitComplete); }
        catch (Exception failure) when (failure is ArgumentException or NotSupportedException)
        {
            // The same arguments would be refused again, so the start stays marked as begun.
            this.Complain($"FB.Init failed: {failure.Message}");
        }
        catch (Exception failure)
        {
            this.Complain($"Unexpected FB.Init error: {failure.Message}");
            // Other failures may pass, so a later call is allowed to try again.
            initStarted = false;
        }
    }

    public void FacebookLogin(IEnumerable<string> permissions, Action<ILoginResult>? handler) =>
        FacebookLogin(permissions, readPermission: true, handler);

    public void FacebookLogin(IEnumerable<string> permissions, bool readPermission, Action<ILoginResult>? handler)
    {
        if (IsUp()) Sdk.LogIn([.. permissions], readPermission, handler);
    }

    public void FacebookLogout()
    {
        if (IsUp()) Sdk.LogOut();
    }

    /// <summary>
    /// The lambda takes the copied parameters as its argument instead of capturing the caller's
    /// dictionary, which may change before a queued event is sent.
    /// </summary>
    public void LogEvent(string eventName, float? valueToSum = null, Dictionary<string, object?>? parameters = null) =>
        SendOrQueue(parameters, kept => Sdk.LogAppEvent(eventName, valueToSum, kept));

    public void LogPurchase(float value, string currency, Dictionary<string, object?>? parameters = null) =>
        SendOrQueue(parameters, kept => Sdk.LogPurchase(value, currency, kept));

    public void LogLevelEvent(int level) => LogEvent("fb_mobile_level_achieved", null, new() { ["fb_level"] = level });

    /// <summary>
    /// Success travels as a number: true becomes 1 and false becomes 0.
    /// </summary>
    public void LogCompletedTutorial(string contentId, bool success) =>
        LogEvent("fb_mobile_tutorial_completion", null,
            new() { ["fb_content_id"] = contentId, ["fb_success"] = success ? 1 : 0 });

    public void LogSpentCreditsEvent(string contentId, string contentType, float total) => LogEvent(
        "fb_mobile_spent_credits", total, new() { ["fb_content_id"] = contentId, ["fb_content_type"] = contentType });

    public void GraphApiCall(string query, GraphMethod method, Action<IGraphApiResult>? handler) =>
        GraphApiCall(query, method, new Dictionary<string, string>(), handler);

    public void GraphApiCall(string query, GraphMethod method,
        IReadOnlyDictionary<string, string> form, Action<IGraphApiResult>? handler) =>
        GraphApiCall(query, method, new FormUrlEncodedContent(form), handler);

    /// <summary>
    /// The other two overloads end here: no form becomes an empty dictionary, and a dictionary
    /// becomes URL-encoded content.
    /// </summary>
    public void GraphApiCall(string query, GraphMethod method, HttpContent form, Action<IGraphApiResult>? handler)
    {
        if (IsUp()) Sdk.Api(query, method, form, handler);
    }

    public void ShareLink(Uri link, Action<IShareResult>? handler)
    {
        if (IsUp()) Sdk.ShareLink(link, handler);
    }

    public void Invite(string message, Action<IInviteResult>? handler)
    {
        if (IsUp()) Sdk.AppRequest(message, handler);
    }

    protected override void Initialize()
    {
        consents = Core.GetService<IConsentService>();
        consents?.AskForConsentFailed += ConsentFailed;
        consents?.ConsentChanged += ConsentChanged;
        // The consent may have been decided before the subscription above, so the check is run
        // once by hand; otherwise the kit would wait for a change that might not come.
        ConsentChanged(ConsentType.AdvertisingIdentifier);
    }

    protected override void Deinitialize()
    {
        consents?.AskForConsentFailed -= ConsentFailed;
        consents?.ConsentChanged -= ConsentChanged;
    }

    /// <summary>
    /// The caller's name is filled in by the compiler and goes into the warning, so a log shows
    /// which operation came too early.
    /// </summary>
    bool IsUp([CallerMemberName] string operation = "")
    {
        if (!IsSdkInitialized) this.Warn(FacebookNotInitializedMessage, operation);
        return IsSdkInitialized;
    }

    /// <summary>
    /// The dictionary is copied at once, even if the event is sent right away, so the caller may
    /// reuse it; the values themselves are shared. A queued event also causes IsUp's warning. The
    /// operation name is passed on explicitly, or the warning would name SendOrQueue.
    /// </summary>
    void SendOrQueue(Dictionary<string, object?>? parameters, Action<Dictionary<string, object?>?> send,
        [CallerMemberName] string operation = "")
    {
        var copy = parameters?.ToDictionary();
        if (IsUp(operation)) send(copy);
        else eventsQueue.Enqueue(() => send(copy));
    }

    void ConsentFailed(string error) => this.Note(error);

    /// <summary>
    /// Legal consent is passed on only once the kit is up; a change before that needs no handling,
    /// because OnInitComplete reads the status current at that time.
    /// </summary>
    void ConsentChanged(ConsentType type)
    {
        if (IsSdkInitialized && type == ConsentType.Legal) SetLegalConsent();
        if (!IsSdkInitialized && type == ConsentType.AdvertisingIdentifier && Config.initializeAutomatically
            && HasAdvertisingIdConsents()) InitializeSdk();
    }

    /// <summary>
    /// True for any status but Unknown. A denied consent thus starts the kit as well, and
    /// SetAdvertisingIdConsent then tells it of the refusal.
    /// </summary>
    bool HasAdvertisingIdConsents()
    {
        if (AdvertisingIdStatus == ConsentStatus.Unavailable)
            this.Warn("Advertising ID Consent Status Unavailable. Check Consent Service configuration, Facebook "
                + "required Advertising Id consent for proper working.");
        return AdvertisingIdStatus != ConsentStatus.Unknown;
    }

    void OnInitComplete()
    {
        this.Note();
        initStarted = false;
        // Consents go in before activation and before the queued events, so that nothing is sent
        // under settings the player has not agreed to.
        SetLegalConsent();
        SetAdvertisingIdConsent();
        Sdk.ActivateApp();
        while (eventsQueue.TryDequeue(out var send)) send();
        SdkInitialized?.Invoke();
    }

    /// <summary>
    /// Automatic event logging follows the consent both ways: on if granted, off for any other
    /// status. The processing options are touched only when granted, by setting an empty list.
    /// </summary>
    void SetLegalConsent()
    {
        var status = consents?.GetConsentStatus(UsercentricsServiceId) ?? default;
        this.Note($"{status}");
        if (status == ConsentStatus.Granted) Sdk.SetDataProcessingOptions([]);
        Sdk.SetAutoLogAppEventsEnabled(status == ConsentStatus.Granted);
    }

    void SetAdvertisingIdConsent()
    {
        this.Note($"{AdvertisingIdStatus}");
        // Only a clear yes or no reaches the kit; for any other status its present setting stays.
        if (AdvertisingIdStatus is ConsentStatus.Granted or ConsentStatus.Denied)
            Sdk.SetAdvertiserTrackingEnabled(AdvertisingIdStatus == ConsentStatus.Granted);
    }

    void OnHideGame(bool isHidden)
    {
        this.Note($"{isHidden}");
        (isHidden ? ViewWillShow : ViewClosed)?.Invoke();
    }
}

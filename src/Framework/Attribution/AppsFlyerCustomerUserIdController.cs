/*
 * Delivers the customer user id, or null, to one callback, which then initializes the vendor's
 * kit. Initialize chooses the way by the configuration: either the app calls SetCustomUserId, or a
 * login, its failure or a time limit settles the matter. In the login case isLoginResolved makes
 * the first outcome count and the later ones only leave a log line or nothing. Deinitialize drops
 * the callback and the subscriptions, and Initialize calls it first so that no earlier wait
 * carries over.
 */
namespace Tervani.Attribution;

/// <summary>Finds the id under which the vendor knows the player: from a login, or from the app itself.</summary>
sealed class AppsFlyerCustomerUserIdController
{
    const float GameServicesCustomerUserIdTimeoutSeconds = 15;
    const string Without = "AppsFlyer will continue without Customer User ID.";

    readonly Scope whileInitialized = new();
    AppsFlyerConfigNode? configNode;
    Action<string?>? resolved;
    bool isLoginResolved;

    /// <param name="onResolved">Gets the id, or null if there is none to be had.</param>
    public void Initialize(AppsFlyerConfigNode node, Action<string?> onResolved)
    {
        Deinitialize();
        (configNode, resolved) = (node, onResolved);
        switch (node.customerUserIdSource)
        {
            // No time limit applies here: the callback, and with it the start of the kit, waits
            // until the app gives an id.
            case AppsFlyerCustomerUserIdSource.DeveloperProvided:
                this.Note("Waiting for developer-provided Customer User ID.");
                break;
            case AppsFlyerCustomerUserIdSource.GameServices when Core.GetService<IGameServicesService>() is { } login:
                WaitForLogin(login);
                break;
            case AppsFlyerCustomerUserIdSource.GameServices:
                GiveUp($"Game Services Service is not available. {Without}");
                break;
            default:
                this.Warn($"Unknown Customer User ID source={node.customerUserIdSource}. {Without}");
                onResolved(null);
                break;
        }
    }

    public void Deinitialize()
    {
        whileInitialized.Dispose();
        (resolved, isLoginResolved) = (null, false);
    }

    /// <summary>
    /// A refused id is logged and otherwise ignored, with no exception. An accepted id goes
    /// straight to the callback, and only the first one initializes the kit, since InitializeSdk
    /// returns false from then on.
    /// </summary>
    public void SetCustomUserId(string? id, bool isStartingOrStarted)
    {
        if (configNode is null) this.Complain("AppsFlyer Config Node is not initialized yet.");
        else if (configNode.customerUserIdSource != AppsFlyerCustomerUserIdSource.DeveloperProvided)
            this.Complain("SetCustomUserId should only be used when Customer User ID source is DeveloperProvided. "
                + $"configuredSource={configNode.customerUserIdSource}");
        else if (string.IsNullOrEmpty(id)) this.Complain("Custom User ID is null or empty.");
        else if (isStartingOrStarted)
            this.Note("AppsFlyer is already starting or started. Custom User ID will not be updated.");
        else resolved?.Invoke(id);
    }

    void WaitForLogin(IGameServicesService login)
    {
        login.LogInSuccessful += OnLogInSuccessful;
        login.LogInFailed += OnLogInFailed;
        whileInitialized.Add(() => login.LogInSuccessful -= OnLogInSuccessful);
        whileInitialized.Add(() => login.LogInFailed -= OnLogInFailed);
        // Subscribing comes before this check. For a player who is already logged in the callback
        // runs inside Initialize, so whatever the callback uses must be ready by then.
        if (login.IsLoggedIn) OnLogInSuccessful();
        else TimeOut().Forget();

        void OnLogInSuccessful()
        {
            if (isLoginResolved) this.Note("Game Services login succeeded after AppsFlyer initialization. Ignoring.");
            else if (string.IsNullOrEmpty(login.PlayerID))
                GiveUp($"Game Services Player ID is null or empty. {Without}");
            else Resolve(login.PlayerID);
        }

        void OnLogInFailed()
        {
            if (isLoginResolved) this.Note("Game Services login failed after AppsFlyer initialization. Ignoring.");
            else GiveUp($"Game Services login failed. {Without}");
        }
    }

    async Task TimeOut()
    {
        var limit = $"timeoutSeconds={GameServicesCustomerUserIdTimeoutSeconds}";
        this.Note($"Waiting for Game Services Customer User ID. {limit}");
        var waiting = new CancellationTokenSource();
        // Disposing the scope cancels the wait. A login does not, so the delay runs on and the
        // flag is checked after it: a login at second 3 leaves nothing to do at second 15.
        whileInitialized.Add(waiting.Cancel);
        await Wait.RealSeconds(GameServicesCustomerUserIdTimeoutSeconds, waiting.Token);
        if (!isLoginResolved) GiveUp($"Timed out waiting for Game Services Customer User ID. {Without} {limit}");
    }

    void GiveUp(string reason)
    {
        this.Note(reason, "ResolveGameServicesCustomerUserId");
        Resolve(null);
    }

    void Resolve(string? id)
    {
        // Set before the callback runs, so a login event raised during the callback is already
        // ignored.
        isLoginResolved = true;
        resolved?.Invoke(id);
    }
}

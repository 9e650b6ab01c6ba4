/*
 * Runs one download of the config diff at a time. DownloadConfigDiff collects callbacks and starts
 * Download if none is under way; that waits for consent and for the Firebase fallback where the
 * node asks for it, then calls Send. Finish resets the state and answers everyone collected. A
 * diff refused by the CancellationHandler is replaced by the cached one.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Remote;

/// <summary>Decides when a download may start, and gives all who asked meanwhile the same answer.</summary>
sealed class ConfigDiffController
{
    const string PreLog = "Web Configurator Remote Config Handler";
    const string NewUserKey = "webConfiguratorNewUser";
    const string TesterModeKey = "remoteConfigTesterMode";

    /// <summary>
    /// Field initializers run before the constructor body, so this is read before the key is
    /// written. It stays true for this object's lifetime on a first run, and is false once the key
    /// exists.
    /// </summary>
    readonly bool isNewUser = !Preferences.Has(NewUserKey);
    Action<bool, string?>? downloadCallback;

    public ConfigDiffController() => Preferences.SetInt(NewUserKey, 1);

    public static bool TesterMode
    {
        get => Preferences.GetInt(TesterModeKey) == 1;
        set => Preferences.SetInt(TesterModeKey, value ? 1 : 0);
    }

    public bool IsDownloading { get; private set; }

    /// <summary>Whether the last download that ended succeeded.</summary>
    public bool IsDownloaded { get; private set; }

    public ConfigDiffCancellationHandler CancellationHandler { get; } = new();

    static WebConfiguratorConfigNode Node => WebConfiguratorConfigNode.Live;

    static IConsentService? Consents => Core.GetService<IConsentService>();

    public void DownloadConfigDiff(Action<bool, string?> callback)
    {
        downloadCallback += callback;
        if (IsDownloading) Log.Info($"{PreLog} config download already in progress");
        else Download().Forget();
    }

    async Task Download()
    {
        // Set before the first await, so a second request made during the wait only adds its
        // callback.
        IsDownloading = true;
        // Without a consent service there is nothing to wait for, and the download goes ahead.
        if (Node.waitForConsentBeforeDiffDownload && Consents is { } consents
            && !consents.DidAskForConsent(ConsentType.Legal))
        {
            Log.Info($"{PreLog} waiting for consent");
            await WaitForLegalConsent(consents);
        }
        if (!Node.enableFirebaseFallback)
        {
            Finish(await Send());
            return;
        }
        Log.Info($"{PreLog} waiting for firebase fallback");

        // A refusal is never answered: the handlers would take a failure as their cue to apply the cached diff.
        var isAllowed = await ConfigHandlerFirebaseFallback.AllowsDownload();
        // True sends the request, and null is answered as a failure. After false, IsDownloading
        // stays true and the callbacks stay collected, so later requests send nothing either.
        if (isAllowed != false) Finish(isAllowed == true ? await Send() : new DiffAnswer(false, null));
    }

    static async Task WaitForLegalConsent(IConsentService consents)
    {
        var decided = new Promise();
        consents.ConsentChanged += OnConsentChanged;
        await decided.Wait(World.Current.Lifetime);
        consents.ConsentChanged -= OnConsentChanged;

        void OnConsentChanged(ConsentType type)
        {
            // Any decision on legal consent ends the wait, a refusal included; changes to other
            // types do not.
            if (type == ConsentType.Legal) decided.Fulfil();
        }
    }

    async Task<DiffAnswer> Send()
    {
        if (Node.webRequestConfiguration is not { requestUrl: [_, ..] url, getDiffEndpoint: [_, ..] })
        {
            Log.Error("Cannot download remote config. Remote Config Service url is not set up. Check config.");
            return new(false, null);
        }
        Log.Info($"{PreLog} sending get diff request to '{url}' for platform '{Node.PlatformName}' and version "
            + $"'{Node.ApplicationVersionName}'");
        var wasAsked = Consents?.DidAskForConsent(ConsentType.Legal) == true;
        var answer = await ConfigDiffDownload.SendGetDiffRequest(wasAsked, Parameters(wasAsked));
        Log.Info($"{PreLog} get diff request result in success = '{answer.IsSuccess}'");
        // The order matters: a failed answer never reaches the handler, so a requested
        // cancellation is kept for the next diff that arrives.
        if (!answer.IsSuccess || !CancellationHandler.CancelDiffIfRequested(answer.Text)) return answer;

        Log.Info($"{PreLog} get diff request cancelled");
        // Still a success, but with the diff the player already had, so the new experiment is not
        // applied.
        return new(true, ConfigDiffCache.GetCachedConfigDiff() ?? "");
    }

    Dictionary<string, object> Parameters(bool wasAsked)
    {
        var parameters = new Dictionary<string, object> { ["tester-mode"] = TesterMode ? "true" : "false" };
        // Until the player has been asked, only the tester flag is sent. Details of device, locale
        // and user follow once the question was put, whatever the answer.
        if (!wasAsked) return parameters;
        parameters["os-version"] = Phone.Facts.OsVersion;
        parameters["culture"] = SystemLocaleProvider.Language;
        parameters["country"] = SystemLocaleProvider.Country.ToLowerInvariant();
        parameters["new-user"] = isNewUser;
        return parameters;
    }

    /// <summary>
    /// State and callbacks are cleared before the call, so a callback that asks again starts a new
    /// download and is not lost.
    /// </summary>
    void Finish(DiffAnswer answer)
    {
        (IsDownloading, IsDownloaded) = (false, answer.IsSuccess);
        (var callback, downloadCallback) = (downloadCallback, null);
        callback?.Invoke(answer.IsSuccess, answer.Text);
    }
}

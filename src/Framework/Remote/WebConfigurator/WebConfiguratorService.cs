using Tervani.Analytics;
using Tervani.Consent;

namespace Tervani.Remote;

/// <summary>Downloads the publisher's diff for the configuration, and keeps, applies and reports it.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IFirebaseService), typeof(IFirebaseRemoteConfigService), typeof(IConsentService))]
public sealed class WebConfiguratorService : CoreService
{
    readonly ConfigDiffController controller = new();

    /// <summary>Raised with a downloaded diff, which is in the cache by then.</summary>
    public event Action<string?>? ConfigDiffDownloaded;

    public event Action? ConfigDiffApplied;

    /// <summary>Told to the server, which may have a diff of its own for testers. It is remembered.</summary>
    public bool TesterMode
    {
        get => ConfigDiffController.TesterMode;
        set => ConfigDiffController.TesterMode = value;
    }

    public bool IsDownloadingConfigDiff => controller.IsDownloading;

    public bool HasDownloadedConfigDiff => controller.IsDownloaded;

    public bool HasAppliedConfigDiff { get; private set; }

    public RemoteDiffConfigNode RemoteDiffConfigNode => RemoteDiffConfigNode.Live;

    public AnalyticsWrapper AnalyticsWrapper => field ??= new AnalyticsWrapper(Core.GetService<IFirebaseService>());

    /// <summary>Starts a download or joins one. The callback gets the diff, or the reason why there is none.</summary>
    public void DownloadConfigDiff(Action<bool, string?>? callback) =>
        controller.DownloadConfigDiff((isSuccess, text) =>
        {
            if (isSuccess)
            {
                ConfigDiffCache.SaveConfigDiffCache(text ?? "");
                ConfigDiffDownloaded?.Invoke(text);
            }
            callback?.Invoke(isSuccess, text);
        });

    /// <summary>Makes it the permanent patch. An empty one changes nothing, but counts as applied.</summary>
    public void ApplyConfigDiff(string? diff)
    {
        RemoteDiff.Apply(diff);
        SetUpConfigAnalytics();
        HasAppliedConfigDiff = true;
        ConfigDiffApplied?.Invoke();
    }

    public string? GetLastDownloadedConfigDiff() => ConfigDiffCache.GetCachedConfigDiff();

    public void SetUpConfigAnalytics() => AnalyticsHandler.SetUpConfigDiffAnalytics(AnalyticsWrapper);

    /// <summary>If the next diff is that of a new experiment, it is refused and the cached one stays.</summary>
    public void ScheduleNextExperimentDiffCancellation() =>
        controller.CancellationHandler.CancelNextExperimentDiff = true;

    protected override void Initialize() { }

    protected override void Deinitialize() { }

    // Nothing here calls what follows.

    public void DownloadAndApplyConfigDiff(Action<bool>? callback) => DownloadConfigDiff((isSuccess, text) =>
    {
        if (isSuccess) ApplyConfigDiff(text);
        callback?.Invoke(isSuccess);
    });
}

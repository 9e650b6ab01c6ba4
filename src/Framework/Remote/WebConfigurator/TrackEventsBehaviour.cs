/*
 * Starts the diff download once the core is initialized, and sets the uuid of an experiment's diff
 * as an analytics user property. TrackEvent reports a diff that is already in the configuration,
 * then listens for the next outside change of that section, and only then starts the handler,
 * whose download may bring that change.
 */
namespace Tervani.Remote;

/// <summary>For a host that names no web handler: downloads the diff, and reports an experiment's.</summary>
public sealed class TrackEventsBehaviour
{
    /// <summary>Lets the rest of the patch be applied first.</summary>
    const float ReportDelay = 0.1f;

    readonly AnalyticsWrapper analytics;

    public TrackEventsBehaviour(AnalyticsWrapper analyticsWrapper)
    {
        analytics = analyticsWrapper;
        Log.Info(nameof(TrackEventsBehaviour));
        if (Core.IsInitialized) TrackEvent();
        Core.InitializationSucceeded += TrackEvent;
    }

    static RemoteDiffConfigNode Info => RemoteDiffConfigNode.Live;

    void TrackEvent()
    {
        Log.Info("AnalyticsBehaviour TrackEvent");
        if (!string.IsNullOrEmpty(Info.diffUuid)) Report().Forget();
        Info.UpdatedExternally += OnDiffChanged;
        new WebConfiguratorRemoteConfigHandler().Initialize(null);
    }

    void OnDiffChanged()
    {
        // Unsubscribes first, so one subscription reports one change.
        Info.UpdatedExternally -= OnDiffChanged;
        Report().Forget();
    }

    async Task Report()
    {
        await Wait.RealSeconds(ReportDelay, World.Current.Lifetime);
        // Checked after the wait, when the section may have changed; a diff outside an experiment
        // sets no property.
        if (string.IsNullOrEmpty(Info.experimentUuid)) return;
        analytics.SetUserProperty(AnalyticsHandler.ExperimentUserPropertyName, Info.diffUuid);
        Log.Info($"AnalyticsBehaviour SetUserProperty diffUuid: {Info.diffUuid}");
    }
}

namespace Tervani.Remote;

/// <summary>For a host that names no web handler: downloads the diff, and reports an experiment's.</summary>
public sealed class TrackEventsBehaviour
{
    /// <summary>Lets the rest of the patch be applied first.</summary>
    const float ReportDelay = 0.1f;

    public TrackEventsBehaviour() => AfterStart.Run(TrackEvent);

    static RemoteDiffConfigNode Info => RemoteDiffConfigNode.Live;

    static void TrackEvent()
    {
        if (!string.IsNullOrEmpty(Info.diffUuid)) Report().Forget();
        Info.UpdatedExternally += OnDiffChanged;
        new WebConfiguratorRemoteConfigHandler().Initialize(null);
    }

    static void OnDiffChanged()
    {
        Info.UpdatedExternally -= OnDiffChanged;
        Report().Forget();
    }

    static async Task Report()
    {
        await Wait.RealSeconds(ReportDelay, World.Current.Lifetime);
        if (!string.IsNullOrEmpty(Info.experimentUuid))
            AnalyticsHandler.SetUserProperty(AnalyticsHandler.ExperimentUserPropertyName, Info.diffUuid);
    }
}

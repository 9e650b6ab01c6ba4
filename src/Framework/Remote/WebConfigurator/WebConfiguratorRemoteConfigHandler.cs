namespace Tervani.Remote;

/// <summary>Applies the publisher's diff once the services have started; if it cannot be had, the cached one.</summary>
public sealed class WebConfiguratorRemoteConfigHandler : IRemoteConfigHandler
{
    const string PreLog = "Web Configurator Remote Config Handler";

    readonly Scope whileInitialized = new();

    /// <summary>Whether one has ended, well or not.</summary>
    public static bool IsRemoteConfigLoaded => Shared.IsLoaded;

    public bool IsAwaitable => false;

    static Progress Shared => World.Local<Progress>();

    public void Initialize(Action? configDownloaded)
    {
        Shared.Finished += configDownloaded;
        Log.Info($"{PreLog} {(Shared.IsLoading ? "config download already in progress" : "starting config download")}");
        if (Shared.IsLoading) return;
        Shared.IsLoading = true;
        whileInitialized.Add(() => Shared.IsLoading = false);
        AfterStart.Run(StartConfigDownload, whileInitialized);
    }

    public void Deinitialize(Action finished)
    {
        whileInitialized.Dispose();
        finished();
    }

    void StartConfigDownload()
    {
        if (Core.GetService<WebConfiguratorService>() is not { } service) return;
        service.ConfigDiffDownloaded += service.ApplyConfigDiff;
        whileInitialized.Add(() => service.ConfigDiffDownloaded -= service.ApplyConfigDiff);
        service.DownloadConfigDiff((isSuccess, _) =>
        {
            Log.Info($"{PreLog} diff download result isSuccess = '{isSuccess}'");
            if (!isSuccess) service.ApplyConfigDiff(service.GetLastDownloadedConfigDiff());
            (var finished, Shared.Finished, Shared.IsLoading, Shared.IsLoaded) = (Shared.Finished, null, false, true);
            finished?.Invoke();
        });
    }

    sealed class Progress
    {
        public bool IsLoading, IsLoaded;
        public Action? Finished;
    }

    // Nothing here calls what follows.

    /// <summary>Whether a handler's download is under way; another handler joins it.</summary>
    public static bool IsLoadingRemoteConfig => Shared.IsLoading;
}

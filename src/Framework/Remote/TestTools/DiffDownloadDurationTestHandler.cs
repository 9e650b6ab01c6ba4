using System.Globalization;

namespace Tervani.Remote;

/// <summary>
/// For a host that wants to know how long a changed diff takes to arrive: if a remote value asks for it, reports the
/// time of the change back when the diff is applied.
/// </summary>
public sealed class DiffDownloadDurationTestHandler
{
    const string SwitchKey = "SEND_TIME_DIFF";
    const string ReportPath = "test/upload-time-diff";

    /// <param name="download">The request that brought the diff; a header of its answer has the time.</param>
    public void TrySendDiffDownloadReport(WebRequest download) =>
        Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig(
            values =>
            {
                if (values.IsOn(SwitchKey)) RemoteDiffConfigNode.Live.UpdatedExternally += () => Report(download);
            },
            null);

    static void Report(WebRequest download)
    {
        // The server writes the month first, as the invariant culture does.
        var stamp = download.GetResponseHeader("ModificationTimeStamp");
        if (!DateTime.TryParse(stamp, CultureInfo.InvariantCulture, out var changedAt)) return;

        var payload = JsonPayload.CreatePostFromObject(new TimeDiffPayload { modificationTimeStamp = changedAt });
        var server = WebConfiguratorConfigNode.Live.webRequestConfiguration.requestUrl;
        var request = new WebRequest($"{server}{ReportPath}/{RemoteDiffConfigNode.Live.diffUuid}", payload)
        {
            DispatchEventsInMainThread = true,
        };
        Log.Info($"Payload {payload.Payload}");
        request.Send(() =>
        {
            if (request.Response is { code: 0 }) Log.Error("TIME DIFF Failed to get response from server");
            else if (request.Response is { success: false } failed)
                Log.Error($"TIME DIFF Failure during fetching config from {request.Url}.\nError: {failed.message}");
        });
    }

    sealed class TimeDiffPayload
    {
        public DateTime modificationTimeStamp;
    }
}

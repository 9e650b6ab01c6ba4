/*
 * Posts the text of the stored configuration patch to the server, under the version id of the
 * current platform. UploadIfRunning does nothing unless the service exists and is initialized.
 * SendRequestUploadConfigDiff checks the id and then the file, and stops with a warning if either
 * is missing. Upload sends the request and logs an answer that reports failure.
 */
using System.Text;

namespace Tervani.Remote;

/// <summary>Sends the stored patch to the publisher, so that a tester can show what a device really runs.</summary>
public sealed class UploadConfigDiffService : CoreService
{
    const string UploadPath = "test/upload-config-diff";

    public static string GetTargetDiffPath() =>
        FileUtility.GetGlobalPathToFile(ConfigTools.LastPatchFilename, ConfigTools.ConfigTargetDirectory);

    /// <summary>Uploads if the service is there and has started.</summary>
    public static void UploadIfRunning()
    {
        if (Core.GetService<UploadConfigDiffService>() is { IsInitialized: true } service)
            service.SendRequestUploadConfigDiff();
    }

    public void SendRequestUploadConfigDiff()
    {
        var node = WebConfiguratorConfigNode.Live;
        // Null and empty both fail this pattern, so id has at least one character when it becomes
        // the end of the request's address.
        if (node.GetVersionConfigUuid(node.PlatformName) is not { Length: > 0 } id)
            Log.Warning("Version Config Uuid is null or empty. Please check ConfigServiceConfigNode.");
        else if (!File.Exists(GetTargetDiffPath()))
            Log.Warning($"Resource \"{GetTargetDiffPath()}\" is read as null, please check if file exist.");
        else
            Upload(node.webRequestConfiguration, id, File.ReadAllText(GetTargetDiffPath()));
    }

    protected override void Initialize() { }

    protected override void Deinitialize() { }

    static void Upload(WebRequestConfiguration server, string id, string patch)
    {
        // The configured timeout is in seconds and is multiplied by 1000, so 5 becomes 5000.
        var request = new WebRequest($"{server.requestUrl}{UploadPath}/{id}", new UploadConfigDiffPayload(patch))
        {
            Timeout = server.timeoutSeconds * 1000, DispatchEventsInMainThread = true,
        };
        request.Send(() =>
        {
            // Code 0 is tested first, so that it is reported as a missing response even if success
            // is false as well.
            if (request.Response is { code: 0 }) Log.Error("Failed to get response from server ( upload config ).");
            else if (request.Response is { success: false } failed)
                Log.Error($"Failure during uploading config from {request.Url}.\nError: {failed.message}");
        });
    }

    sealed record UploadConfigDiffPayload(string Payload) : IWebRequestPayload
    {
        public string ContentType => "application/octet-stream";

        public string DefaultMethod => HttpMethod.Post.Method;

        public bool AttachToUri => false;

        public byte[] BinaryData => Encoding.UTF8.GetBytes(Payload);
    }
}

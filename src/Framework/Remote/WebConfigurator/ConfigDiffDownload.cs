using System.Text;

namespace Tervani.Remote;

/// <summary>How a download ended: with the diff, or with the reason why not.</summary>
readonly record struct DiffAnswer(bool IsSuccess, string? Text);

/// <summary>The requests to the publisher's configuration server. None is tried again.</summary>
static class ConfigDiffDownload
{
    const string PlayerSeedKey = "playerSeed";

    static WebConfiguratorConfigNode Node => WebConfiguratorConfigNode.Live;

    static WebRequestConfiguration Server => Node.webRequestConfiguration;

    public static async Task<DiffAnswer> SendGetDiffRequest(bool hasConsent, Dictionary<string, object> parameters)
    {
        if (ChooseRequest() is not var (payload, path)) return new(false, "Unsupported platform");

        var applied = RemoteDiffConfigNode.Live;
        (payload.playerSeed, payload.hasConsent, payload.parameters) = (PlayerSeed(), hasConsent, parameters);
        payload.experimentInfo.experimentUuid = applied.experimentUuid;
        payload.experimentInfo.experimentDiffUuid = applied.diffUuid;
        var address = Server.requestUrl + path;
        var (error, body) = await Exchange(address, Json.SerializeToString(payload));

        // A login page of some network also comes with status 200, and must not replace the cached diff.
        if (error is null && body.Length > 0 && RemoteDiff.Read(body) is null) error = "The answer is no diff";
        if (error is null) return new(true, body);

        var message = $"Failure during fetching config from '{address}'. Error: '{error}'\nResponse: '{body}'";
        Log.Error(message);
        return new(false, message);
    }

    /// <summary>Tells the server that this player takes no part in an experiment after all.</summary>
    public static async Task SendCancelDiffDistributionRequest(string? experiment, string? diff)
    {
        var address = $"{Server.requestUrl}{Server.cancelExperimentDiffDistributionEndpoint}/"
            + $"{Uri.EscapeDataString(experiment ?? "")}/{Uri.EscapeDataString(diff ?? "")}";
        if (await Exchange(address, json: null) is ({ } error, var body))
        {
            Log.Error($"Failure during cancellation of diff distribution '{address}'. Error: '{error}'\n"
                + $"Response: '{body}'");
        }
        Log.Info($"Diff distribution canceled for experiment '{experiment}' diff '{diff}'");
    }

    static (GetDiffRequestPayload Payload, string? Path)? ChooseRequest()
    {
        if (Node.GetVersionConfigUuid(Node.PlatformName) is { Length: > 0 } id)
            return (new GetDiffByVersionConfigRequestPayload { versionConfigUuid = id }, Server.getDiffEndpoint);

        Log.Warning("Using less efficient request for downloading diff. Make sure version config is correctly set up "
            + "in 'ConfigServiceConfigNode' for current version and platform");
        if (!WebConfiguratorConfigNode.PlatformNamesMappings.TryGetValue(Node.PlatformName, out var platform))
        {
            Log.Error($"Cannot download config diff. Platform '{Node.PlatformName}' is not supported");
            return null;
        }
        var byName = new GetDiffByVersionNameRequestPayload
        {
            applicationId = Node.panelApplicationId, platformId = platform, version = Node.ApplicationVersionName,
        };
        return (byName, Server.getDiffByNameEndpoint);
    }

    /// <summary>Not drawn from the game's generator, whose next number would then depend on the network.</summary>
    static float PlayerSeed()
    {
        if (Preferences.GetFloat(PlayerSeedKey, fallback: -1) is >= 0 and < 1 and var stored) return stored;
        var drawn = new Random(World.Current.Options.Seed).NextSingle();
        Preferences.SetFloat(PlayerSeedKey, drawn);
        return drawn;
    }

    /// <summary>Posts a body, or without one gets. The error is null if all went well.</summary>
    static async Task<(string? Error, string Body)> Exchange(string address, string? json)
    {
        try
        {
            using var request = new HttpRequestMessage(json is null ? HttpMethod.Get : HttpMethod.Post, address);
            if (json is not null) request.Content = new StringContent(json, Encoding.UTF8, "application/json");
            var options = new WebOptions { Timeout = Server.timeoutSeconds };
            using var answer = await Web.Send(request, World.Current.Lifetime, options);
            var status = (int)answer.StatusCode;
            return (status < 400 ? null : $"HTTP {status} {answer.ReasonPhrase}", answer.ReadText());
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            return (failure.Message, "");
        }
    }
}

namespace Tervani.Remote;

/// <summary>The body of a request for the diff.</summary>
public abstract class GetDiffRequestPayload
{
    /// <summary>From 0 to 1, and kept for good: the server sorts players into experiments by it.</summary>
    [SerializeToJsonAs("player_seed")] public float playerSeed;

    /// <summary>To the server this means "has been asked", whatever the answer was.</summary>
    [SerializeToJsonAs("has_consent")] public bool hasConsent;

    [SerializeToJsonAs("is_editor")] public bool isEditor;

    public Dictionary<string, object> parameters = [];

    /// <summary>Names the diff that is applied now.</summary>
    [SerializeToJsonAs("experiment_info")] public ExperimentInfo experimentInfo = new();
}

public sealed class GetDiffByVersionConfigRequestPayload : GetDiffRequestPayload
{
    [SerializeToJsonAs("version_config_uuid")] public string? versionConfigUuid;
}

public sealed class GetDiffByVersionNameRequestPayload : GetDiffRequestPayload
{
    [SerializeToJsonAs("application_id")] public string? applicationId;

    [SerializeToJsonAs("platform_id")] public string? platformId;

    public string? version;
}

public sealed class ExperimentInfo
{
    public int iteration;

    [SerializeToJsonAs("experiment_uuid")] public string? experimentUuid;

    [SerializeToJsonAs("experiment_diff_uuid")] public string? experimentDiffUuid;
}

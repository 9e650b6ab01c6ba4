namespace Tervani.Revenue;

/// <summary>The settings of the social network's kit.</summary>
public sealed class FacebookConfigNode : ConfigNode, IPreBuildValidatedAsset
{
    public const string ConfigKey = "facebook";

    public string? appId, displayName, clientToken;

    /// <summary>Whether the kit starts by itself once the advertising identifier is decided.</summary>
    public bool initializeAutomatically = true;

    /// <summary>Whether it sets a cookie by which a server can check the session.</summary>
    public bool cookie = true;

    /// <summary>Whether it tries to start with the last session.</summary>
    public bool status = true;

    /// <summary>Whether it looks for its own elements in the page; on the web only.</summary>
    public bool xfbml;

    /// <summary>For the tools that build a phone's package; only sharing needs it.</summary>
    public bool enableContentProvider = true;

    public override string Key => ConfigKey;

    public IEnumerable<ValidationResult> ValidatePrebuild()
    {
        if (string.IsNullOrEmpty(appId))
            yield return new(ValidationSeverity.Warning, "'appId' is missing. Please provide a valid Facebook App ID.");
        if (string.IsNullOrEmpty(clientToken))
            yield return new(
                ValidationSeverity.Warning, "'clientToken' is missing. Please provide a valid Facebook Client Token.");
    }
}

namespace Tervani;

/// <summary>The asset server, and the resources that are fetched from it by name.</summary>
public class AssetsConfigNode : ConfigNode
{
    public const string ConfigKey = "CoreAssets";

    /// <summary>Milliseconds of silence after which a download is given up.</summary>
    public int timeout = 60_000;

    /// <summary>Days that a temporary file may go unused.</summary>
    public int temporaryResourcesRetention = 7;

    public AssetsServerConfig? serverConfig;

    public List<AssetsResource> resources = [];

    public override string Key => ConfigKey;

    internal IEnumerable<(AssetsResource Resource, AssetsResourceVariant Variant)> AllVariants =>
        Resources.SelectMany(resource => resource.GetVariants().Select(variant => (resource, variant)));

    /// <summary>Withdrawing a patch that added a resource leaves a null in its place.</summary>
    IEnumerable<AssetsResource> Resources => (resources ?? []).OfType<AssetsResource>();

    public AssetsResource FindResource(string identifier) =>
        Resources.FirstOrDefault(resource => resource.identifier == identifier)
        ?? throw new ArgumentException($"Could not find resource named \"{identifier}\" in Assets config.");

    // Nothing here calls what follows.

    public TimeSpan TemporaryResourcesRetentionTimeSpan => TimeSpan.FromDays(temporaryResourcesRetention);
}

public sealed class AssetsServerConfig
{
    [HighlightIfNullOrEmpty] public string url = "";
}

namespace Tervani.CrossPromo;

/// <summary>One ad of a server's queue, as a waterfall source hands it to a controller.</summary>
public sealed record WaterfallEntry : Promotion
{
    /// <summary>The promoted app's package.</summary>
    public string? InternalId { get; init; }

    /// <summary>The queue under which the ad is filed.</summary>
    public required string TargetPlacement { get; init; }

    public List<Content>? Contents { get; init; }

    /// <summary>The older form of <see cref="Contents"/>, with <see cref="ContentAssetsUrl"/>.</summary>
    public string? HostAssetUrl { get; init; }

    public Dictionary<string, string?>? ContentAssetsUrl { get; init; }
    public string? DisplayName { get; init; }
    public string? MediaType { get; init; }
    public List<string?>? ImpressionUrls { get; init; }
    public List<string?>? ClickUrls { get; init; }
    public AdUnit AdUnit { get; init; }
    public string? CampaignId { get; init; }
    public string? CreativeId { get; init; }
    public string? CreativeName { get; init; }

    /// <summary>Whether the ad is shown even to those who have the app.</summary>
    public bool IgnoreWhitelist { get; init; }
}

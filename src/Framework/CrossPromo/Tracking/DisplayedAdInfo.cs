namespace Tervani.CrossPromo;

/// <summary>Describes an ad that has been handed out. Targets get a copy.</summary>
public sealed record DisplayedAdInfo : Promotion, IAdInfo
{
    public DisplayedAdInfo() { }

    DisplayedAdInfo(AdData ad) : base(ad) { }

    /// <summary>The placement that was asked for, even if the default one's queue served.</summary>
    public string? PlacementIdentifier { get; init; }

    public string? PromotedAppId { get; init; }
    public string? PromotedAppName { get; init; }
    public string? PromotedMediaType { get; init; }
    public List<string?>? ClickTrackingUrls { get; init; }
    public List<string?>? ImpressionTrackingUrls { get; init; }
    public bool IsSplitAd { get; init; }
    public bool IsMoreGames { get; init; }
    public bool AlreadyClicked { get; set; }
    public bool AlreadyImpressed { get; set; }
    public HashSet<string?> AlreadyClickedSplit { get; } = [];
    public string? SchemaUri { get; set; }
    public bool IsInstalled { get; set; }

    /// <summary>A product on the More Games page has none, and its addresses are called as they came.</summary>
    public ITrackingEvents? TrackingEvents { get; init; }

    public List<string?>? Clicks => TrackingEvents?.Clicks ?? ClickTrackingUrls;

    public List<string?>? Impressions => TrackingEvents?.Impressions ?? ImpressionTrackingUrls;

    public static DisplayedAdInfo FromAdData(AdData adData, string? placement) => new(adData)
    {
        PlacementIdentifier = placement,
        PromotedAppId = adData.InternalIdentifier,
        PromotedAppName = adData.Name,
        PromotedMediaType = adData.Entry.MediaType,
        ClickTrackingUrls = adData.ClickUrls,
        ImpressionTrackingUrls = adData.ImpressionUrls,
        IsSplitAd = adData.IsSplit,
        IsMoreGames = adData.IsMoreGames,
        TrackingEvents = GetPlatformTrackingEventsInstance(adData),
    };

    public override string ToString() => string.Concat(GetType().GetProperties().Select(property =>
        property.GetValue(this) switch
        {
            IEnumerable<string> texts => $"{property.Name} [ {string.Join(", ", texts)}], ",
            var value => $"{property.Name}: {value ?? "(null)"}, ",
        }));

    static TrackingEvents? GetPlatformTrackingEventsInstance(AdData adData) => ReflectionUtility.CreateInstance(
        ReflectionUtility.GetInheritingTypes(typeof(TrackingEvents)).FirstOrDefault(), adData) as TrackingEvents;
}

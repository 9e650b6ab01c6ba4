namespace Tervani.CrossPromo;

/// <summary>What the click and impression targets know of an ad.</summary>
public interface IAdInfo
{
    /// <summary>The apps of a split page that have been clicked.</summary>
    HashSet<string?> AlreadyClickedSplit { get; }

    bool IsInstalled { get; set; }
    bool AlreadyClicked { get; set; }
    bool AlreadyImpressed { get; set; }
    string? SchemaUri { get; set; }

    /// <summary>The addresses to call for a click, ready to be sent.</summary>
    List<string?>? Clicks { get; }

    /// <summary>The addresses to call for an impression, ready to be sent.</summary>
    List<string?>? Impressions { get; }

    ITrackingEvents? TrackingEvents { get; }
    string? PlacementIdentifier { get; }
    string? PromotedAppId { get; }
    string? WebUrl { get; }
    string? StoreUrl { get; }
    string? AppStoreId { get; }
    string? BundleId { get; }
    string? VendorBundleId { get; }
    string? UtmSource { get; }
    string? AppStoreProductPageId { get; }
    string? DirectClickLink { get; }
    string? Deeplink { get; }
}

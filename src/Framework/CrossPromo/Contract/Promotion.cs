namespace Tervani.CrossPromo;

/// <summary>Where an ad leads. It travels from the server's entry through the queue to the ad on screen.</summary>
public abstract record Promotion
{
    public string? CreationId { get; init; }
    public string? AppStoreProductPageId { get; init; }
    public string? AppStoreId { get; init; }
    public string? AlternativeClickUrl { get; init; }
    public string? BundleId { get; init; }

    /// <summary>The package of the store app that opens the link.</summary>
    public string? VendorBundleId { get; init; }

    public bool UseDefaultPage { get; init; }
    public string? StoreUrl { get; init; }
    public string? WebUrl { get; init; }
    public string? UtmSource { get; init; }

    /// <summary>Opened in place of the store.</summary>
    public string? DirectClickLink { get; init; }

    /// <summary>Leads into the promoted app, and goes before every other link.</summary>
    public string? Deeplink { get; init; }
}

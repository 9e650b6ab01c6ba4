namespace Tervani.CrossPromo.WaterfallSource;

public enum EmulatedStore { GooglePlay, AmazonApps, SamsungGalaxy }

/// <summary>Which server is asked for house ads, and for which units.</summary>
public sealed class CrossPromoWaterfallSourceConfigNode : ConfigNode, IPreBuildValidatedAsset
{
    public const string ConfigKey = nameof(CrossPromoWaterfallSourceConfigNode), ConfigNodeKey = ConfigKey;
    public const string QueueApiRoute = "/api/runtime/queue", MoreGamesApiRoute = "/api/runtime/MoreGamesQueue";
    public const string SkAdNSignatureApiRoute = "api/get-skad-signature";
    public const string WhitelistsApiRoute = "api/Whitelists/{productId}";

    const string ProductionServerUrl = "https://promotions.tervani.example";

    public bool useProductionServer = true;
    public string? customServerUrl;
    public bool queryForBanners = true, queryForEmbeddedSquare = true, queryForInterstitials = true;
    public bool queryForRewarded = true, queryForMoreGames, queryForInteractiveIcons = true;

    /// <summary>For an editor; no build reads it.</summary>
    public bool useDifferentAppIdInEditor;

    /// <summary>For an editor; no build reads them.</summary>
    public string? applicationIdentifier, editorIdfa = "11122233-0000-0000-0000-000000000000";

    /// <summary>The page on which a banner's or an icon's picture lies.</summary>
    public string? bannerHtmlContainer = "https://creatives.tervani.example/templates/banner-container.html";

    /// <summary>Whether a debug build pretends to come from <see cref="emulatedTargetStore"/>.</summary>
    public bool emulateTargetStore;

    public EmulatedStore emulatedTargetStore;

    public static CrossPromoWaterfallSourceConfigNode Current =>
        Core.Config.GetConfigNode<CrossPromoWaterfallSourceConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public string ServiceUrl
    {
        get
        {
            if (useProductionServer) return ProductionServerUrl;
            if (!string.IsNullOrEmpty(customServerUrl)) return customServerUrl;
            Log.Warning("Custom server url is empty. Will use production server url instead.");
            return ProductionServerUrl;
        }
    }

    public string MoreGamesServiceUrl => ServiceUrl;

    /// <summary>Whether a unit's queue is asked for. More Games has no queue.</summary>
    public bool IsQueried(AdUnit adUnit) => adUnit switch
    {
        AdUnit.Banner => queryForBanners,
        AdUnit.EmbeddedSquare => queryForEmbeddedSquare,
        AdUnit.Rewarded => queryForRewarded,
        AdUnit.Interstitial => queryForInterstitials,
        AdUnit.InteractiveIcon => queryForInteractiveIcons,
        _ => false,
    };

    /// <summary>The units that are asked for, by the server's names.</summary>
    public List<string> GetSupportedAdUnits()
    {
        AdUnit[] order =
            [AdUnit.Banner, AdUnit.EmbeddedSquare, AdUnit.Rewarded, AdUnit.Interstitial, AdUnit.InteractiveIcon];
        return [.. order.Where(IsQueried).Select(CrossPromoWaterfallSourceUtils.GetAdUnitTypeString)];
    }

    public IEnumerable<ValidationResult> ValidatePrebuild() => useProductionServer
        ? []
        : [new(ValidationSeverity.Warning,
            "Production server usage is disabled. Ensure you have a valid server URL set up.")];
}

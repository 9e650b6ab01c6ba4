using Tervani.Consent;
using Tervani.Native;

namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The question for a queue or for the More Games page, named as the server reads it.</summary>
public sealed class CrossPromoWaterfallQuery
{
    public string? productId, queueName, idfa = "", idfv, gaid, userCountry, userRegion;
    public CrossPromoScreenResolution? resolution;
    public string? osType, osVersion;
    public int deviceMemory;
    public string? userAgent;
    public List<string>? supportedClickTargets, adUnits;
    public string? deviceModel;

    /// <summary>What both questions say about the app and the device.</summary>
    public static CrossPromoWaterfallQuery For(string? appId, string advertisingId, List<string> adUnits) => new()
    {
        productId = appId,
        idfa = advertisingId,
        gaid = advertisingId,
        userCountry = SystemLocaleProvider.Country,
        userRegion = SystemLocaleProvider.Country,
        resolution = new() { width = (int)World.Current.ScreenSize.X, height = (int)World.Current.ScreenSize.Y },
        osType = CrossPromoWaterfallSourceUtils.GetPlatformID(),
        supportedClickTargets = CrossPromoWaterfallSourceUtils.GetSupportedClickTargets(),
        adUnits = adUnits,
        deviceModel = Phone.Facts.Model,
    };
}

/// <summary>In pixels.</summary>
public sealed class CrossPromoScreenResolution
{
    public int width, height;
}

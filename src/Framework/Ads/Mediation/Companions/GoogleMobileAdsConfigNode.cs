namespace Tervani.Ads;

/// <summary>The settings of <see cref="GoogleMobileAdsService"/>.</summary>
public sealed class GoogleMobileAdsConfigNode : ConfigNode
{
    public const string ConfigKey = "GoogleMobileAds";

    public bool disableService;
    public bool registerTestDevices;
    public List<string> testAndroidDevices = [];

    // For the tools that build a phone's package; nothing that runs goes by them.
    public string adMobAppId = "", admobAppOpenAdId = "";
    public bool delayAppMeasurementInit;
    public List<string> testIosDevices = [];

    public override string Key => ConfigKey;
}

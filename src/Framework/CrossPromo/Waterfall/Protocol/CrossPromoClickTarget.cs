namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>A promoted app's page in each store that has it.</summary>
public sealed class CrossPromoClickTarget
{
    public CrossPromoAppStoreClickTarget? appStore;
    public CrossPromoWebTarget? web;
    public CrossPromoAndroidTarget? googlePlay, amazonStore, samsungStore;

    public class CrossPromoWebTarget
    {
        public string? url;

        /// <summary>Whether the ad is shown even to those who have the app.</summary>
        public bool ignoreWhitelist;
    }

    public sealed class CrossPromoAppStoreClickTarget : CrossPromoWebTarget
    {
        public bool useDefaultPage;
        public string? appleId, productPageId;
    }

    public sealed class CrossPromoAndroidTarget : CrossPromoWebTarget
    {
        public bool useDefaultPage;
        public string? bundleId, utmSource;
    }
}

/*
 * Looks up each controller by its result interface, which may start the service, and casts it.
 * Null means that the format has no controller or that its controller lacks the format's own
 * interface.
 */
namespace Tervani.Ads;

/// <summary>The controllers of the three usual formats, by plain names.</summary>
public static class AdvertisementsServiceExtensions
{
    extension(IAdvertisementsService service)
    {
        public IInterstitialController? GetInterstitialController() =>
            service.GetAdUnitController<IInterstitialAdResult>() as IInterstitialController;

        public IRewardedController? GetRewardedController() =>
            service.GetAdUnitController<IRewardedAdResult>() as IRewardedController;

        public IBannerController? GetBannerController() =>
            service.GetAdUnitController<IBannerAdResult>() as IBannerController;
    }
}

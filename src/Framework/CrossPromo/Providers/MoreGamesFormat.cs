using Tervani.Ads;

namespace Tervani.CrossPromo.Providers;

/// <summary>Makes the More Games page a format of the ad service.</summary>
[AdUnitName("CrossPromoMoreGames")]
public interface IMoreGamesAdResult : IAdResult;

public sealed class MoreGamesResult(string? placement) : AdResultBase(placement), IMoreGamesAdResult;

public interface ICrossPromoMoreGamesController : IAdUnitController<IMoreGamesAdResult>;

public static class MoreGamesAdvertisementServiceExtensions
{
    public static ICrossPromoMoreGamesController? GetCrossPromoMoreGamesController(
        this IAdvertisementsService service) =>
        service.GetAdUnitController<IMoreGamesAdResult>() as ICrossPromoMoreGamesController;
}

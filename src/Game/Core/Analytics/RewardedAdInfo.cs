/*
 * Maps a rewarded placement to the fields of its analytics event. When a RewardedAdSuccess
 * arrives, AnalyticsService looks its name up in the map and logs the entry it finds. A name that
 * is only in the explicit set is passed over silently there, and one in neither brings a warning,
 * so a new placement needs an entry in one of the two. The map is asked first, so a name in both
 * would be logged from it.
 */
using System.Collections.Frozen;
using static Sunmerra.Core.Consts;
using static Sunmerra.Core.Consts.RewardedNames;

namespace Sunmerra.Core;

/// <summary>How a watched ad is reported.</summary>
readonly record struct RewardedAdInfo(
    string Name, string Placement, string RewardType, string? RewardName = null, int? RewardAmount = null)
{
    /// <summary>The placements that always pay the same.</summary>
    public static readonly FrozenDictionary<string, RewardedAdInfo> RewardedAdMap = Table.ToFrozenDictionary();

    /// <summary>The placements whose screens know what was paid, and report it themselves or not at all.</summary>
    public static readonly FrozenSet<string> ExplicitRewardedPlacements =
    [
        CustomizerApparelUnlock, PreFlightBriefingContentUnlock, AdLadder, DailyWheel, TrainingNotEnoughCoins,
        WorldTourNotEnoughCoins,
    ];

    /// <summary>
    /// A property and not a field: static fields are initialised in textual order, so a field down
    /// here would still be null when RewardedAdMap is built from it. A key written twice overwrites
    /// its earlier entry without an error.
    /// </summary>
    static Dictionary<string, RewardedAdInfo> Table => new()
    {
        [VomitBagRewardedPlacement] = Emergency(RvRewardTypes.VomitBag),
        [FireExtinguishRewardedPlacement] = Emergency(RvRewardTypes.FireExtinguisher),
        [FirstAidKitRewardedPlacement] = Emergency(RvRewardTypes.FirstAidKit),
        [HeadphonesRewardedPlacement] = Request(RvRewardTypes.Headphone),
        [BlanketRewardedPlacement] = Request(RvRewardTypes.Blanket),
        [NutsRewardedPlacement] = Request(RvRewardTypes.Nuts),
        [BeerRewardedPlacement] = Request(RvRewardTypes.Beer),
        [WineRewardedPlacement] = Request(RvRewardTypes.Wine),
        [ChocolateRewardedPlacement] = Request(RvRewardTypes.Chocolate),
        [PopcornRewardedPlacement] = Request(RvRewardTypes.Popcorn),
        [PillowRewardedPlacement] = Request(RvRewardTypes.Pillow),
        [PainkillerRewardedPlacement] = Request(RvRewardTypes.Painkiller),
        [X2ContentMoney] = new(RvNames.PreFlightBriefing, RvPlacements.InGame, RvRewardTypes.X2FlightBudget),
        [PreFlightBoost] = new(RvNames.PreFlightBoost, RvPlacements.Meta, RvRewardTypes.X2FlightBudget),
        [DailyTasksRefresh] = new(RvNames.DailyTask, RvPlacements.Meta, RvRewardTypes.RefreshTasks),
        [X2CoinLevelEnd] = new(RvNames.LevelEnd, RvPlacements.InGame, RvRewardTypes.X2Coin),
        [NoAds30Min] = new(RvNames.NoAds, RvPlacements.Meta, RvRewardTypes.NoAdsTimer, RewardAmount: 30),
    };

    /// <summary>
    /// Name and amount of the reward stay null, so LogRewardWatched leaves both out of the event.
    /// </summary>
    static RewardedAdInfo Emergency(string item) => new(RvNames.Emergency, RvPlacements.InGame, item);

    static RewardedAdInfo Request(string item) => new(RvNames.SpecialRequest, RvPlacements.InGame, item);
}

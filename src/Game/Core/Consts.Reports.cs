/*
 * Holds the strings that identify ads, analytics events and shop visits. A rewarded ad touches
 * several groups: its placement from RewardedNames comes back in RewardedAdSuccess, where
 * listeners compare it, while RvNames, RvPlacements and RvRewardTypes supply the words for
 * reporting it. The groups are separate vocabularies of plain strings, so one identifier can hold
 * different text in two of them, and the compiler accepts one in place of the other. Constants are
 * copied into the code that uses them, so an assembly built against an old value keeps it until it
 * is rebuilt.
 */
namespace Sunmerra.Core;

public static partial class Consts
{
    /// <summary>The placements under which rewarded ads are asked for and paid out.</summary>
    public static class RewardedNames
    {
        /// <summary>
        /// RewardedAdSuccess carries a placement as RewardedName, and a listener acts when the text
        /// equals its own. Two placements with equal values would therefore both pay out for one
        /// ad.
        /// </summary>
        public const string X2CoinLevelEnd = "X2COINLEVELEND";
        public const string X2ContentMoney = "X2CONTENTMONEY";
        public const string CustomizerApparelUnlock = "CUSTOMIZERAPPARELUNLOCK";
        public const string FireExtinguishRewardedPlacement = "FIREEXTINGUISHADUNLOCK";
        public const string FirstAidKitRewardedPlacement = "FIRSTAIDKITADUNLOCK";
        public const string PainkillerRewardedPlacement = "PAINKILLERADUNLOCK";
        public const string VomitBagRewardedPlacement = "VOMITBAGADUNLOCK";
        /// <summary>
        /// The plural S rules out building placements from the serve keys: Headphone in capitals
        /// plus ADUNLOCK gives HEADPHONEADUNLOCK, which matches nothing here.
        /// </summary>
        public const string HeadphonesRewardedPlacement = "HEADPHONESADUNLOCK";
        public const string BlanketRewardedPlacement = "BLANKETADUNLOCK";
        public const string PillowRewardedPlacement = "PILLOWADUNLOCK";
        public const string NutsRewardedPlacement = "NUTSADUNLOCK";
        public const string ChocolateRewardedPlacement = "CHOCOLATEADUNLOCK";
        public const string PopcornRewardedPlacement = "POPCORNADUNLOCK";
        public const string BeerRewardedPlacement = "BEERADUNLOCK";
        public const string WineRewardedPlacement = "WINEADUNLOCK";
        public const string CoffeeRewardedPlacement = "COFFEEADUNLOCK";
        public const string AdLadder = "ADLADDER";
        public const string DailyTasksRefresh = "DAILYTASKS_REFRESH";
        public const string PreFlightBriefingContentUnlock = "PREFLIGHT_BRIEFING_CONTENT_UNLOCK";
        /// <summary>
        /// Written without underscores, unlike PREFLIGHT_BRIEFING_CONTENT_UNLOCK, so the value
        /// cannot be worked out from the identifier.
        /// </summary>
        public const string PreFlightBoost = "PREFLIGHTBOOST";
        public const string NoAds30Min = "NOADS30MIN";
        public const string DailyWheel = "DAILY_WHEEL";
        public const string TrainingNotEnoughCoins = "TRAINING_NOT_ENOUGH_COINS";
        public const string WorldTourNotEnoughCoins = "WORLDTOUR_NOT_ENOUGH_COINS";
    }

    /// <summary>Names of analytics events and their parameters, and the keys that pace interstitials.</summary>
    public static class RemoteConfigKeys
    {
        public const string QuestComplete = "quest_complete";
        public const string IdOfCurrentLevel = "level_id";
        public const string IdOfOrderOfQuest = "quest_id";
        /// <summary>
        /// Shares the text "name" with NameOfSkill, RvName and TutorialStepName, so it has a
        /// meaning only together with its event. A dictionary keyed by these constants would hold
        /// one entry for all four.
        /// </summary>
        public const string NameOfQuest = "name";
        public const string SkillUpgrade = "skill_upgrade";
        public const string NameOfSkill = "name";
        public const string LevelOfSkill = "skill_level";
        /// <summary>
        /// The value speaks of an order, while the similarly named IdOfOrderOfQuest yields
        /// quest_id. Search reports by value, not by identifier.
        /// </summary>
        public const string IdOfOrderOfSkill = "skill_order";
        public const string RvWatched = "rv_watched";
        public const string RvName = "name";
        public const string RvPlacement = "placement";
        public const string RvRewardType = "reward_type";
        public const string RvRewardName = "reward_name";
        public const string RvRewardAmount = "reward_amount";
        public const string FlightComplete = "flight_complete";
        public const string FlightScore = "score";
        public const string FlightTime = "time";
        public const string FlightTotal = "flight_total";
        public const string PlayerTotalMoney = "total";
        public const string TutorialStepCompleted = "tutorial_step_completed";
        public const string TutorialStepName = "name";
        public const string StoreOpened = "store_opened";
        public const string StoreSource = "source";
        /// <summary>
        /// Equals RvPlacement, so only the event tells a shop's placement from an ad's.
        /// </summary>
        public const string StorePlacement = "placement";
        /// <summary>
        /// The interstitial keys are in capitals, unlike the event names above, so a case-sensitive
        /// lookup in lower case misses them.
        /// </summary>
        public const string InterstitialEnabled = "INTERSTITIAL_ENABLED";
        public const string InterstitialDelayBetweenAds = "INTERSTITIAL_DELAY_BETWEEN_ADS";
        public const string InterstitialInitialDelay = "INTERSTITIAL_INITIAL_DELAY";
        public const string InterstitialWithTimeloop = "INTERSTITIAL_WITH_TIMELOOP";
        public const string InterstitialAfterTasks = "INTERSTITIAL_AFTER_TASKS";
        public const string InterstitialFirstFlightIndex = "INTERSTITIAL_FIRST_FLIGHT_INDEX";
    }

    /// <summary>What a watched ad is called in reports.</summary>
    public static class RvNames
    {
        /// <summary>
        /// With nameof the identifier is the value, so renaming the constant also changes the
        /// reported text. A literal, as in SpecialRequest, survives a rename.
        /// </summary>
        public const string Emergency = nameof(Emergency);
        public const string SpecialRequest = "Special Request";
        public const string PreFlightBriefing = "Pre-Flight Briefing";
        public const string PreFlightBoost = "Pre-Flight Boost";
        public const string DailyTask = "Daily Task";
        /// <summary>
        /// Differs from RewardedNames.AdLadder, which is ADLADDER; comparing a RewardedAdSuccess
        /// name with this text never matches.
        /// </summary>
        public const string AdLadder = "Ad Ladder";
        public const string LuckyWheel = "Lucky Wheel";
        public const string LevelEnd = "Level End";
        public const string NoAds = "No Ads";
        public const string Training = nameof(Training);
        public const string WorldTour = "World Tour";
    }

    /// <summary>Where an ad was watched.</summary>
    public static class RvPlacements
    {
        /// <summary>
        /// Placement here means one of two broad areas, not an entry of RewardedNames.
        /// </summary>
        public const string InGame = "in_game";
        public const string Meta = "meta";
    }

    /// <summary>What an ad paid.</summary>
    public static class RvRewardTypes
    {
        /// <summary>
        /// Needs a literal because of its spaces, which an identifier, and so nameof, cannot
        /// contain.
        /// </summary>
        public const string VomitBag = "Vomit Bag";
        public const string FireExtinguisher = "Fire Extinguisher";
        public const string FirstAidKit = "First Aid Kit";
        /// <summary>
        /// Singular, equal to ServeItemTypeKeys.Headphone but not to the plural wording of the
        /// placement.
        /// </summary>
        public const string Headphone = nameof(Headphone);
        public const string Blanket = nameof(Blanket);
        public const string Pillow = nameof(Pillow);
        public const string Nuts = nameof(Nuts);
        public const string Chocolate = nameof(Chocolate);
        public const string Popcorn = nameof(Popcorn);
        public const string Beer = nameof(Beer);
        public const string Wine = nameof(Wine);
        public const string Painkiller = nameof(Painkiller);
        /// <summary>
        /// An identifier cannot start with a digit, so the name has X2 where the value has 2X; a
        /// text search for one misses the other.
        /// </summary>
        public const string X2FlightBudget = "2XFlightBudget";
        /// <summary>
        /// Has a hyphen where NoAdsTimer has underscores; the separator is part of the value.
        /// </summary>
        public const string RefreshTasks = "refresh-tasks";
        public const string X2Coin = "2XCoin";
        public const string NoAdsTimer = "no_ads_timer";
        public const string Outfit = nameof(Outfit);
        public const string Coin = nameof(Coin);
    }

    /// <summary>The screens from which the shop can be opened.</summary>
    public static class StoreSources
    {
        /// <summary>
        /// IShop.Open takes any string, so the compiler does not catch a misspelt source; passing
        /// these constants does.
        /// </summary>
        public const string StoreButton = "store_button";
        public const string MainMenuHud = "main_menu_hud";
        public const string WorldTour = "world_tour";
        public const string Jobs = "jobs";
        public const string Training = "training";
        public const string CharacterPanel = "character_panel";
        public const string DailyTasks = "daily_tasks";
        public const string PreFlightBriefing = "preflight_briefing";
        public const string LevelEnd = "level_end";
        /// <summary>
        /// Here "ingame" is one word, while RvPlacements.InGame is in_game, so one filter does not
        /// find both.
        /// </summary>
        public const string IngameHud = "ingame_hud";
        public const string GemSkip = "gem_skip";
        public const string CharacterRoom = "character_room";
        public const string Unknown = "unknown";
    }
}

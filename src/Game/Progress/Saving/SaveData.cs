using System.Text.Json.Serialization;

namespace Sunmerra.Progress;

/// <summary>
/// All that the game remembers. Names and order of the members are the layout of the file. Flags are set when they
/// hold exactly 1, and enumerations are kept as numbers.
/// </summary>
public sealed class SaveData : BaseSaveData
{
    /// <summary>What a player is called until they choose a name.</summary>
    public const string DefaultPlayerName = "Mira";

    /// <summary>The look sensitivity of a new player.</summary>
    public const float DefaultSensitivity = 0.5f;

    /// <summary>When a save was last asked for.</summary>
    public long LastSavedUtcTicks { get; set; }

    /// <summary>Horizontal look sensitivity.</summary>
    public float SensitivityX { get; set; } = DefaultSensitivity;

    /// <summary>Vertical look sensitivity.</summary>
    public float SensitivityY { get; set; } = DefaultSensitivity;

    /// <summary>Walking speed of the on-screen stick.</summary>
    public float MoveSpeed { get; set; } = 0.4f;

    public float MusicVolume { get; set; } = 0.5f;

    /// <summary>Volume of the effects.</summary>
    public float SfxVolume { get; set; } = 0.5f;

    /// <summary>Flag: sound is on.</summary>
    public int SoundsEnabled { get; set; } = 1;

    /// <summary>Flag: vibration is on.</summary>
    public int VibrationEnabled { get; set; } = 1;

    /// <summary>Flag: the on-screen sticks are shown.</summary>
    public int JoystickEnabled { get; set; }

    /// <summary>Above 2 once the look settings of older builds have been reset.</summary>
    public int ResetPlayerPrefsMarker { get; set; }

    /// <summary>Career level, from 0.</summary>
    public int Level { get; set; }

    /// <summary>All experience ever earned.</summary>
    public int Xp { get; set; }

    /// <summary>Money; a whole number.</summary>
    public float Money { get; set; }

    /// <summary>Supplies budget of the next flight.</summary>
    public float ContentMoney { get; set; } = 300;

    public int Gem { get; set; }

    /// <summary>The employer.</summary>
    public int AirlineCompany { get; set; } = (int)AirlineCompanies.NorthAmerican;

    /// <summary>Number of the next flight, from 1.</summary>
    public int SceneLevel { get; set; } = 1;

    /// <summary>Pay of the last flight that is still owed.</summary>
    public float PendingLevelEndMoney { get; set; }

    /// <summary>Flag: the tablet has yet to show the last flight's reward.</summary>
    public int TabletRewardPresentationPending { get; set; }

    /// <summary>The level from which that presentation starts.</summary>
    public int PresentationBaselineLevel { get; set; }

    /// <summary>The experience from which it starts.</summary>
    public int PresentationBaselineXp { get; set; }

    /// <summary>The money from which it starts.</summary>
    public float PresentationBaselineMoney { get; set; }

    /// <summary>Picks the order of a flow's tasks; one more with every flight.</summary>
    public int TaskFlowOrderVariantIndex { get; set; }

    /// <summary>Which safety briefing comes next.</summary>
    public int SafetyBriefingTimelineIndex { get; set; }

    /// <summary>Which request of the pilot comes next.</summary>
    public int LastPilotActionIndex { get; set; }

    /// <summary>The player's name.</summary>
    public string PlayerName { get; set; } = DefaultPlayerName;

    /// <summary>Flag: the welcome mail was sent.</summary>
    public int WelcomeMailSent { get; set; }

    /// <summary>The city where the player is.</summary>
    public int CurrentLocation { get; set; } = (int)FlightDestination.NewYork;

    /// <summary>The city chosen for the next flight; -1 for none.</summary>
    public int SelectedDestination { get; set; } = -1;

    /// <summary>Miles flown.</summary>
    public int TotalMiles { get; set; }

    /// <summary>Cities the player may fly to.</summary>
    public List<int> UnlockedDestinations { get; set; } = [];

    /// <summary>Cities reached at least once.</summary>
    public List<int> VisitedDestinations { get; set; } = [];

    /// <summary>Arrivals per continent.</summary>
    public List<ContinentFlightCountEntry> ContinentFlightCounts { get; set; } = [];

    /// <summary>Airlines whose offer the player has been told about.</summary>
    public List<int> AnnouncedAirlines { get; set; } = [];

    /// <summary>Flag: that list has been filled once.</summary>
    public int AnnouncedAirlinesInitialized { get; set; }

    /// <summary>Flag: the jobs screen opens at the next visit to the hub.</summary>
    public int JobsScreenOpenRequested { get; set; }

    /// <summary>Applications per airline.</summary>
    public List<AirlineCareerEntry> AirlineCareer { get; set; } = [];

    /// <summary>Flag: the movement tutorial is done.</summary>
    public int MovementTutorialCompleted { get; set; }

    /// <summary>Flag: the safety briefing's tutorial is done.</summary>
    public int SafetyBriefingQteHandCompleted { get; set; }

    /// <summary>Level-end screens reached.</summary>
    public int PlaythroughCount { get; set; }

    /// <summary>The other finished tutorials.</summary>
    public List<string> CompletedTutorialIds { get; set; } = [];

    /// <summary>New-feature panels already shown.</summary>
    public List<string> ShownNewFeatureIds { get; set; } = [];

    /// <summary>Quest reports that are sent only once, and were.</summary>
    public List<int> LoggedQuestEventKeys { get; set; } = [];

    /// <summary>Tutorial reports that are sent only once, and were.</summary>
    public List<int> LoggedTutorialStepKeys { get; set; } = [];

    /// <summary>Flag: the hub shows the jobs.</summary>
    public int JobsUnlocked { get; set; }

    /// <summary>Flag: the hub shows the mail.</summary>
    public int MailUnlocked { get; set; }

    /// <summary>Flag: the hub shows the training.</summary>
    public int SkillsUnlocked { get; set; }

    /// <summary>Flag: the hub shows the map.</summary>
    public int MapUnlocked { get; set; }

    /// <summary>Flag: the hub shows the choice of route.</summary>
    public int MapRouteUnlocked { get; set; }

    /// <summary>Flag: the hub shows the money.</summary>
    public int MoneyUiUnlocked { get; set; }

    /// <summary>Flag: the hub shows the daily tasks.</summary>
    public int DailyTasksUnlocked { get; set; }

    /// <summary>Flag: the hub shows the daily reward.</summary>
    public int DailyRewardUnlocked { get; set; }

    /// <summary>Flag: the hub shows the offers.</summary>
    public int OffersPanelUnlocked { get; set; }

    /// <summary>Flag: the hub shows the way to the second flight.</summary>
    public int SecondFlightUnlocked { get; set; }

    /// <summary>Flag: the hub shows promotions.</summary>
    public int PromotionUnlocked { get; set; }

    /// <summary>The seven-day reward.</summary>
    public DailyRewardState DailyReward { get; set; } = new();

    /// <summary>The outfit on loan from the daily reward; empty for none.</summary>
    public string VipOutfitActiveId { get; set; } = "";

    /// <summary>Today's tasks.</summary>
    public DailyTaskState DailyTasks { get; set; } = new();

    /// <summary>The day of the ad ladder; -1 for never.</summary>
    public int AdLadderDayStamp { get; set; } = -1;

    /// <summary>Ads watched on the ladder that day.</summary>
    public int AdLadderWatchedCount { get; set; }

    /// <summary>Day number of the wheel's last spin, as text.</summary>
    public string DailyWheelLastSpinDay { get; set; } = "";

    /// <summary>Until when the wheel's prize holds ads back, as text.</summary>
    public string DailyWheelNoAdsUntilUtcTicks { get; set; } = "0";

    /// <summary>Flag: an interstitial has been shown.</summary>
    public int InterstitialShownOnce { get; set; }

    /// <summary>Flag: the delay before the first interstitial is over.</summary>
    public int InterstitialInitialDelayElapsed { get; set; }

    /// <summary>Which pair of celebrities flies next.</summary>
    public int CelebrityPairIndex { get; set; }

    /// <summary>Applications made.</summary>
    public int JobApplyOfferCount { get; set; }

    /// <summary>Skills trained.</summary>
    public List<string> OwnedSkills { get; set; } = [];

    /// <summary>Level per skill category; kept for the file's layout.</summary>
    public List<SkillLevelEntry> SkillLevels { get; set; } = [];

    /// <summary>The newest profile photo.</summary>
    public string ProfilePhotoLatestPath { get; set; } = "";

    /// <summary>The photo before it.</summary>
    public string ProfilePhotoPreviousPath { get; set; } = "";

    /// <summary>The latest time that a server confirmed.</summary>
    public string ServerTimeLastSeenUtc { get; set; } = "";

    /// <summary>The mailbox, in its own format.</summary>
    public string MailDataJson { get; set; } = "";

    /// <summary>Outfits owned, in the order of unlocking.</summary>
    public List<string> UnlockedUniformNames { get; set; } = [];

    /// <summary>Pieces of apparel owned.</summary>
    public List<UnlockedApparelEntry> UnlockedApparels { get; set; } = [];

    /// <summary>Hair styles owned.</summary>
    public List<UnlockedHairEntry> UnlockedHairs { get; set; } = [];

    public string SelectedPlayerCharacterId { get; set; } = "";

    /// <summary>What each character wears.</summary>
    public List<PlayerCharacterOutfitEntry> PlayerCharacterEquippedOutfits { get; set; } = [];

    /// <summary>Regions of the map whose reward was claimed.</summary>
    public List<int> WorldMapClaimedGroupIds { get; set; } = [];

    /// <summary>Parts of the map whose reward was claimed.</summary>
    public List<int> WorldMapClaimedChapterParts { get; set; } = [];

    /// <summary>Visited cities last shown for the first part of the map.</summary>
    public int WorldMapLastSeenVisitedCountPart1 { get; set; }

    /// <summary>The same for the second part.</summary>
    public int WorldMapLastSeenVisitedCountPart2 { get; set; }

    /// <summary>Gems paid in the flight that is not settled yet. The next start gives them back.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int GemsInFlight { get; set; }

    /// <summary>The inventory, for the moment in which this record is ahead of the inventory's own file.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public InventorySaveData? InventoryInTransit { get; set; }

    /// <summary>Money that is no number: what the balance was, only the backup knows.</summary>
    public override bool IsDamaged() => !float.IsFinite(Money) || !float.IsFinite(PendingLevelEndMoney);
}

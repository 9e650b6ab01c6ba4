/*
 * Fixes the texts under which settings, progress, tutorials and unlocks are stored, as constants
 * grouped by subject in nested classes. The grouping exists only in C#: nameof yields the last
 * identifier alone, so Settings.MusicVolume is plain "MusicVolume". Texts made by nameof change
 * when their constant is renamed; literals do not. The texts themselves have to stay as they are,
 * since a value in a player's file is found only under the text it was written with.
 */
namespace Sunmerra.Core;

public static partial class Consts
{
    /// <summary>Keys and ids that end up in the player's files.</summary>
    public static class PlayerPrefKeys
    {
        /// <summary>Settings, as older builds stored them.</summary>
        public static class Settings
        {
            /// <summary>
            /// The keys of this group all come from nameof. Before renaming a constant, write its
            /// old text out as a literal, so that stored values are still found.
            /// </summary>
            public const string ResetPlayerPrefs = nameof(ResetPlayerPrefs);
            public const string SensitivityX = nameof(SensitivityX);
            public const string SensitivityY = nameof(SensitivityY);
            public const string MoveSpeed = nameof(MoveSpeed);
            public const string SoundsEnabled = nameof(SoundsEnabled);
            public const string VibrationEnabled = nameof(VibrationEnabled);
            public const string JoystickEnabled = nameof(JoystickEnabled);
            public const string MusicVolume = nameof(MusicVolume);
            /// <summary>
            /// Even a change of case makes another key: nameof(SfxVolume) would give "SfxVolume"
            /// and miss a value stored under "SFXVolume".
            /// </summary>
            public const string SFXVolume = nameof(SFXVolume);
        }

        /// <summary>Progress, as older builds stored it. Applied and Deleted follow an airline's name.</summary>
        public static class PlayerDatas
        {
            /// <summary>
            /// A bare word without a prefix. A nameof(Level) in another group would yield the same
            /// key, so check the other groups before adding a name.
            /// </summary>
            public const string Level = nameof(Level);
            public const string XP = nameof(XP);
            public const string Money = nameof(Money);
            public const string Gem = nameof(Gem);
            public const string AirlineCompany = nameof(AirlineCompany);
            public const string SceneLevel = nameof(SceneLevel);
            public const string SafetyBriefingTimelineIndex = nameof(SafetyBriefingTimelineIndex);
            public const string Deleted = nameof(Deleted);
            public const string Applied = nameof(Applied);
            public const string PlayerName = nameof(PlayerName);
            public const string WelcomeMailSent = nameof(WelcomeMailSent);
        }

        /// <summary>The ids under which finished tutorials are saved.</summary>
        public static class Tutorials
        {
            /// <summary>
            /// The text is longer than the constant's name, so nameof(MovementTutorial) at a call
            /// site would give a different id.
            /// </summary>
            public const string MovementTutorial = "MovementTutorialCompleted";
            public const string PlaythroughCount = nameof(PlaythroughCount);
            public const string SafetyBriefingQteHand = "SafetyBriefingQteHandTutorialCompleted";
            public const string GreetHoldButton = "GreetHoldButtonTutorialCompleted";
            public const string GoodbyeHoldButton = "GoodbyeHoldButtonTutorialCompleted";
            /// <summary>
            /// Ends in "HintCompleted" without "Tutorial", so no single suffix turns the names of
            /// this group into their ids.
            /// </summary>
            public const string CharacterRoomTabletHint = "CharacterRoomTabletHintCompleted";
            public const string CharacterRoomPlayHint = "CharacterRoomPlayHintCompleted";
            public const string CharacterRoomMirrorFound = nameof(CharacterRoomMirrorFound);
            public const string CharacterRoomMirrorCustomize = "CharacterRoomMirrorCustomizeCompleted";
            /// <summary>
            /// Here the identifier itself carries "Completed"; shortening it to match its
            /// neighbours would change the saved id.
            /// </summary>
            public const string CharacterRoomMapRouteCompleted = nameof(CharacterRoomMapRouteCompleted);
            public const string CharacterRoomSkillsCompleted = nameof(CharacterRoomSkillsCompleted);
            public const string CharacterRoomJobsCompleted = nameof(CharacterRoomJobsCompleted);
            public const string WorldTourOpenFirst = nameof(WorldTourOpenFirst);
            public const string WorldTourOpenSecond = nameof(WorldTourOpenSecond);
            public const string LevelEndCollectHint = "LevelEndCollectHintCompleted";
            public const string Calming = "CalmingTutorialCompleted";
            public const string PreFlightBriefing = "PreFlightBriefingTutorialCompleted";
            public const string PreFlightBriefingSpecialRequests = "PreFlightBriefingSpecialRequestsTutorialCompleted";
            public const string PreFlightBriefingEmergency = "PreFlightBriefingEmergencyTutorialCompleted";
        }

        /// <summary>The parts of the hub's menu that open as the career goes on.</summary>
        public static class UiUnlocks
        {
            /// <summary>
            /// The texts of this group are "UiUnlock_" and the constant's name without "Unlocked":
            /// JobsUnlocked becomes "UiUnlock_Jobs".
            /// </summary>
            public const string JobsUnlocked = "UiUnlock_Jobs";
            public const string MailUnlocked = "UiUnlock_Mail";
            public const string SkillsUnlocked = "UiUnlock_Skills";
            public const string MapUnlocked = "UiUnlock_Map";
            /// <summary>
            /// Begins with the whole of "UiUnlock_Map", so a search by prefix for the map would
            /// find the route as well.
            /// </summary>
            public const string MapRouteUnlocked = "UiUnlock_MapRoute";
            public const string MoneyUiUnlocked = "UiUnlock_MoneyUi";
            public const string DailyTasksUnlocked = "UiUnlock_DailyTasks";
            public const string DailyRewardUnlocked = "UiUnlock_DailyReward";
            public const string OffersPanelUnlocked = "UiUnlock_OffersPanel";
            public const string SecondFlightUnlocked = "UiUnlock_SecondFlight";
            public const string PromotionUnlocked = "UiUnlock_Promotion";
        }

        /// <summary>The daily reward, as older builds stored it.</summary>
        public static class DailyRewards
        {
            /// <summary>
            /// The ending is part of the key: with another number the lookup would miss what is
            /// stored under "v1".
            /// </summary>
            public const string State = "DailyReward_State_v1";
            public const string VipOutfitActiveId = "DailyReward_VipOutfitId";
        }

        /// <summary>The daily tasks, as older builds stored them.</summary>
        public static class DailyTasks
        {
            /// <summary>
            /// Shares the constant name State with DailyRewards; nameof would give both the key
            /// "State", and the literals keep them apart.
            /// </summary>
            public const string State = "DailyTasks_State_v2";
        }

        /// <summary>The ad ladder, as older builds stored it.</summary>
        public static class AdLadder
        {
            /// <summary>
            /// The prefix is written out because nameof(DayStamp) would yield only "DayStamp".
            /// </summary>
            public const string DayStamp = "AdLadder_DayStamp";
            public const string WatchedCount = "AdLadder_WatchedCount";
        }
    }
}

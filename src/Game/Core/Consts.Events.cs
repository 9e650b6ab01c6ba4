/*
 * Holds event names as compile-time constants, each built by nameof from its own identifier, so a
 * name and its text cannot drift apart. There is no logic and no state: whoever raises an event
 * and whoever listens meet only by using the same string. Because the identifier is the text,
 * renaming a constant renames the event as well. C# refuses two members of one name in a class, so
 * no two entries here can share a text. Constants are copied into the assemblies that use them, so
 * those need a rebuild after a change.
 */
namespace Sunmerra.Core;

public static partial class Consts
{
    /// <summary>The names on the bus. Only plain events are raised by name: a payload knows its own.</summary>
    public static class EventNames
    {
        /// <summary>
        /// The compiler resolves nameof, so this is the literal "SceneLoaded" and can stand in a
        /// switch case or an attribute, where a readonly field could not.
        /// </summary>
        public const string SceneLoaded = nameof(SceneLoaded);
        /// <summary>
        /// Shares its first nine letters with SceneLoaded, so names have to be compared whole: a
        /// test for the prefix "SceneLoad" would accept both.
        /// </summary>
        public const string SceneLoadProgress = nameof(SceneLoadProgress);
        public const string LoadingScreenHidden = nameof(LoadingScreenHidden);
        public const string SectionStart = nameof(SectionStart);
        public const string TaskStart = nameof(TaskStart);
        public const string TaskComplete = nameof(TaskComplete);
        public const string ClearTasks = nameof(ClearTasks);
        public const string GameEnded = nameof(GameEnded);
        public const string LevelEndPanelShown = nameof(LevelEndPanelShown);
        public const string OrderRequested = nameof(OrderRequested);
        /// <summary>
        /// The suffix belongs to the text: the name is "ContentsRequestedEvent", and
        /// "ContentsRequested" would be a different one.
        /// </summary>
        public const string ContentsRequestedEvent = nameof(ContentsRequestedEvent);
        public const string PlaneRearDoorCloseAfterDelivery = nameof(PlaneRearDoorCloseAfterDelivery);
        public const string TakeoffStarted = nameof(TakeoffStarted);
        public const string LandingStarted = nameof(LandingStarted);
        public const string CutsceneAction = nameof(CutsceneAction);
        public const string HostessBriefingQteStart = nameof(HostessBriefingQteStart);
        public const string MoneyUpdated = nameof(MoneyUpdated);
        /// <summary>
        /// Ends with the whole of "MoneyUpdated", so a test with EndsWith for that name would
        /// accept this one too.
        /// </summary>
        public const string ContentMoneyUpdated = nameof(ContentMoneyUpdated);
        public const string GemUpdated = nameof(GemUpdated);
        /// <summary>
        /// Capitals count, because C# compares strings by exact characters: "XpEarned" would not
        /// equal "XPEarned".
        /// </summary>
        public const string XPEarned = nameof(XPEarned);
        public const string CompanyUpdated = nameof(CompanyUpdated);
        public const string LastFlightDuration = nameof(LastFlightDuration);
        public const string PlayerNameChanged = nameof(PlayerNameChanged);
        public const string SatisfactionRegistered = nameof(SatisfactionRegistered);
        public const string UiUnlockStateChanged = nameof(UiUnlockStateChanged);
        /// <summary>
        /// The suffix keeps this text apart from the settings key "JoystickEnabled" in
        /// PlayerPrefKeys; the same holds for MoveSpeedEvent and "MoveSpeed".
        /// </summary>
        public const string JoystickEnabledEvent = nameof(JoystickEnabledEvent);
        public const string RotationSpeedXEvent = nameof(RotationSpeedXEvent);
        public const string RotationSpeedYEvent = nameof(RotationSpeedYEvent);
        public const string MoveSpeedEvent = nameof(MoveSpeedEvent);
        public const string BoardingPassCheckStarted = nameof(BoardingPassCheckStarted);
        public const string BoardingPassVerified = nameof(BoardingPassVerified);
        public const string PassengerCalmStarted = nameof(PassengerCalmStarted);
        public const string PassengerCalmed = nameof(PassengerCalmed);
        public const string PassengerWakeStarted = nameof(PassengerWakeStarted);
        public const string PassengerWokeUp = nameof(PassengerWokeUp);
        public const string PassengerLostItemRequested = nameof(PassengerLostItemRequested);
        public const string PassengerNosebleedHelped = nameof(PassengerNosebleedHelped);
        public const string CabinTemperatureAdjustStarted = nameof(CabinTemperatureAdjustStarted);
        public const string CabinTemperatureResolved = nameof(CabinTemperatureResolved);
        public const string WaterServed = nameof(WaterServed);
        public const string NapkinServed = nameof(NapkinServed);
        public const string EatPlateServed = nameof(EatPlateServed);
        public const string SpecialRequestDelivered = nameof(SpecialRequestDelivered);
        public const string PainkillerResult = nameof(PainkillerResult);
        public const string VomitResult = nameof(VomitResult);
        public const string CleanVomit = nameof(CleanVomit);
        public const string FireExtinguished = nameof(FireExtinguished);
        public const string FireTaskFailed = nameof(FireTaskFailed);
        public const string ExtinguishingStarted = nameof(ExtinguishingStarted);
        public const string ExtinguishingStopped = nameof(ExtinguishingStopped);
        public const string TurbulenceFirstAidDone = nameof(TurbulenceFirstAidDone);
        public const string TurbulenceTaskFailed = nameof(TurbulenceTaskFailed);
        public const string PilotFirstAidTaskFailed = nameof(PilotFirstAidTaskFailed);
        public const string EmergencyCountdownReset = nameof(EmergencyCountdownReset);
        public const string RewardedAdSuccess = nameof(RewardedAdSuccess);
        public const string RewardedAdOpened = nameof(RewardedAdOpened);
        public const string RewardedAdClosed = nameof(RewardedAdClosed);
        public const string InterstitialOpened = nameof(InterstitialOpened);
        public const string InterstitialClosed = nameof(InterstitialClosed);
        public const string StoreOpened = nameof(StoreOpened);
        public const string StoreClosed = nameof(StoreClosed);
        /// <summary>
        /// The 30 is only part of the text. Another number here would rename the event and set no
        /// duration.
        /// </summary>
        public const string RequestNoAds30Min = nameof(RequestNoAds30Min);
        public const string TabletInteracted = nameof(TabletInteracted);
        public const string MirrorInteracted = nameof(MirrorInteracted);
        public const string DailyRewardClaimed = nameof(DailyRewardClaimed);
        public const string DailyRewardStateChanged = nameof(DailyRewardStateChanged);
        public const string DailyWheelSpinned = nameof(DailyWheelSpinned);
        public const string DailyTasksRolled = nameof(DailyTasksRolled);
        public const string DailyTasksStateChanged = nameof(DailyTasksStateChanged);
        public const string DailyTaskProgressChanged = nameof(DailyTaskProgressChanged);
        /// <summary>
        /// Contains the whole of "TaskComplete", the text of another event, so a search for that
        /// part would find both.
        /// </summary>
        public const string DailyTaskCompleted = nameof(DailyTaskCompleted);
        public const string DailyTaskClaimed = nameof(DailyTaskClaimed);
        public const string DailyAllTasksBonusClaimed = nameof(DailyAllTasksBonusClaimed);
        /// <summary>
        /// A name like the others: its text is just "GameEvent", and nothing here makes it stand
        /// for the rest.
        /// </summary>
        public const string GameEvent = nameof(GameEvent);
    }
}

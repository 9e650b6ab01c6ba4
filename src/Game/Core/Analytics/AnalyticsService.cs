using System.Collections.Frozen;
using Tervani.Analytics;
using static Sunmerra.Core.Consts;
using static Sunmerra.Core.Consts.RemoteConfigKeys;

namespace Sunmerra.Core;

/// <summary>The game's events, one operation each. None of them ever throws, or changes anything in play.</summary>
public static class AnalyticsService
{
    const int FnvOffsetBasis = unchecked((int)0x811C9DC5), FnvPrime = 0x01000193;
    const int UnorderedQuest = -1;

    static readonly FrozenSet<string> KnownStoreSources =
        typeof(StoreSources).GetFields().Select(field => (string)field.GetValue(null)!).ToFrozenSet();

    static int CurrentLevelIdValue => IAnalyticsRecord.Current?.SceneLevel ?? 0;

    static bool IsInFlight => IAnalyticsRecord.Current?.GetCurrentSceneType() == ESceneType.GameLevel;

    /// <summary>Sends any event. Its values are texts or whole numbers.</summary>
    public static void LogEvent(string? eventName, Dictionary<string, object?>? parameters = null)
    {
        if (string.IsNullOrEmpty(eventName)) return;
        try
        {
            if (Tervani.Core.GetService<IFirebaseService>() is { } analytics)
                analytics.LogEvent(eventName, parameters ?? []);
            else if (Tervani.Core.IsInitialized)
                Log.Error(Failed("there is no analytics service."));
            else
                Log.Debug(Failed("the services are switched off."));
        }
        catch (Exception failure)
        {
            Log.Error(Failed(failure.Message));
        }

        string Failed(string reason) => $"[AnalyticsService] Failed to log '{eventName}': {reason}";
    }

    /// <summary>A flight's task, by its place among those completed. Each name counts once in a flight.</summary>
    public static void LogQuestComplete(int levelId, int orderOfQuest, string? questName)
    {
        if (!string.IsNullOrWhiteSpace(questName) && World.Local<FlightQuests>().TryMark(levelId, questName))
            SendQuest(levelId, orderOfQuest, questName);
    }

    /// <summary>A deed without a place in an order. It counts once in a flight; on the ground, once for good.</summary>
    public static void LogQuestCompleteUnordered(string? questName)
    {
        if (string.IsNullOrWhiteSpace(questName)) return;
        if (IsInFlight) LogQuestComplete(CurrentLevelIdValue, UnorderedQuest, questName);
        else if (IAnalyticsRecord.Current?.TryMarkQuestKey(HashString(questName)) != false)
            SendQuest(CurrentLevelIdValue, UnorderedQuest, questName);
    }

    /// <summary>A step of a lesson, which counts as a quest.</summary>
    public static void LogTutorialStepComplete(string? stepTitle) => LogQuestCompleteUnordered(stepTitle);

    /// <summary>A step of a guided tour. It counts once for good.</summary>
    public static void LogTutorialStepCompleted(string? stepName)
    {
        if (string.IsNullOrWhiteSpace(stepName)) return;
        if (IAnalyticsRecord.Current?.TryMarkTutorialStepKey(HashString(stepName)) != false)
            LogEvent(TutorialStepCompleted, new() { [TutorialStepName] = stepName });
    }

    public static void LogSkillUpgrade(int skillLevel, string skillName, int skillOrder) => LogEvent(SkillUpgrade, new()
    {
        [NameOfSkill] = skillName, [LevelOfSkill] = FormatId(skillLevel), [IdOfOrderOfSkill] = FormatId(skillOrder),
    });

    public static void LogFlightComplete(
        int levelId, int score, int durationSeconds, int flightTotalMoney, int playerTotalMoney) =>
        LogEvent(FlightComplete, new()
        {
            [FlightScore] = score, [IdOfCurrentLevel] = FormatId(levelId), [FlightTime] = durationSeconds,
            [FlightTotal] = flightTotalMoney, [PlayerTotalMoney] = playerTotalMoney,
        });

    /// <summary>The shop was opened from one of <see cref="StoreSources"/>.</summary>
    public static void LogStoreOpened(string? source)
    {
        if (source is null || !KnownStoreSources.Contains(source))
        {
            Log.Warning($"[AnalyticsService] store_opened: unknown source '{source}'.");
            source = StoreSources.Unknown;
        }
        LogEvent(RemoteConfigKeys.StoreOpened, new()
        {
            [StoreSource] = source, [StorePlacement] = IsInFlight ? RvPlacements.InGame : RvPlacements.Meta,
            [IdOfCurrentLevel] = CurrentLevelId(),
        });
    }

    /// <summary>A watched ad, for screens whose reward varies. All others are reported by their placement.</summary>
    public static void LogRewardWatched(
        string name, string placement, string rewardType, string? rewardName = null, int? rewardAmount = null)
    {
        Dictionary<string, object?> parameters = new()
        {
            [RvName] = name, [RvPlacement] = placement, [IdOfCurrentLevel] = CurrentLevelId(),
            [RvRewardType] = rewardType,
        };
        if (!string.IsNullOrEmpty(rewardName)) parameters[RvRewardName] = rewardName;
        if (rewardAmount is { } amount) parameters[RvRewardAmount] = amount;
        LogEvent(RvWatched, parameters);
    }

    public static void TryLogRewardWatchedByPlacement(string? placement)
    {
        if (string.IsNullOrEmpty(placement)) return;
        if (RewardedAdInfo.RewardedAdMap.TryGetValue(placement, out var ad))
            LogRewardWatched(ad.Name, ad.Placement, ad.RewardType, ad.RewardName, ad.RewardAmount);
        else if (!RewardedAdInfo.ExplicitRewardedPlacements.Contains(placement))
            Log.Warning($"[AnalyticsService] rv_watched: unmapped rewarded placement '{placement}'.");
    }

    /// <summary>What a currency is called as the name of a reward.</summary>
    public static string CurrencyRewardName(CurrencyType type) =>
        type == CurrencyType.Hard ? "Hard Currency" : "Soft Currency";

    /// <summary>The present flight's number as reports write it.</summary>
    public static string CurrentLevelId() => FormatId(CurrentLevelIdValue);

    /// <summary>FNV-1a. These hashes are saved, which the language's own would not survive.</summary>
    internal static int HashString(string text) =>
        text.Aggregate(FnvOffsetBasis, (hash, unit) => unchecked((hash ^ unit) * FnvPrime));

    static string FormatId(int id) => id.ToString("D3");

    static void SendQuest(int levelId, int order, string name) => LogEvent(QuestComplete, new()
    {
        [IdOfCurrentLevel] = FormatId(levelId), [IdOfOrderOfQuest] = FormatId(order), [NameOfQuest] = name,
    });

    /// <summary>The quests reported for the latest flight number. Flying it again reports none of them twice.</summary>
    sealed class FlightQuests
    {
        readonly HashSet<int> keys = [];
        int levelId = -1;

        public bool TryMark(int level, string questName)
        {
            if (level != levelId) keys.Clear();
            levelId = level;
            return keys.Add(HashString(questName));
        }
    }
}

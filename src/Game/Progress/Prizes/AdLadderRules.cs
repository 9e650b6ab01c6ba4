using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>The rules of the shop's ladder: five gifts a day, in their order, each for one video.</summary>
public static class AdLadderRules
{
    public const int MaxStepCount = 5;

    /// <summary>Steps climbed on the day that was last looked at.</summary>
    public static int WatchedCount => Math.Clamp(Record?.AdLadderWatchedCount ?? 0, 0, MaxStepCount);

    static SaveData? Record => SaveGameBridge.Data;

    /// <summary>Whether a gift is to be had on a day.</summary>
    public static bool HasStepsLeft(int today) => Record?.AdLadderDayStamp != today || WatchedCount < MaxStepCount;

    /// <summary>Begins at the bottom if the day is another: by the servers, or else by the device.</summary>
    public static async Task EnsureFreshDailyStateAsync()
    {
        var today = DailyResetClock.GetDayNumberUtc(await ServerTimeManager.Instance.GetUtcNowAsync() ?? Clock.UtcNow);
        if (Record is not { } record || record.AdLadderDayStamp == today)
            return;
        (record.AdLadderDayStamp, record.AdLadderWatchedCount) = (today, 0);
        SaveGameBridge.Persist();
    }

    /// <summary>Climbs a step and pays it, in one write. Null, and no change, at the top.</summary>
    public static Prize? Climb(IReadOnlyList<RewardSO> stepRewards)
    {
        if (WatchedCount == MaxStepCount)
            return null;

        using var oneWrite = SaveManager.Instance.AsOneWrite();
        var (step, reward) = (WatchedCount + 1, stepRewards[WatchedCount]);
        var prize = step == MaxStepCount ? GrantOutfitStep(step, reward) : GrantStepReward(step, reward);
        Record?.AdLadderWatchedCount = step;
        SaveGameBridge.Persist();
        Prize.ReportVideo(Consts.RvNames.AdLadder, step, reward);
        return prize;
    }

    /// <summary>A step's amount, or its name if it pays no currency.</summary>
    public static string LabelOf(RewardSO reward) =>
        reward.FirstCurrency?.Amount.ToString() ?? (reward.DisplayName is [_, ..] name ? name : "Reward");

    public static Sprite? IconOf(RewardSO reward) => reward.SuccessIcon ?? reward.FirstCurrency?.Currency.Icon;

    static Prize GrantStepReward(int step, RewardSO reward)
    {
        var isGranted = reward.Grant();
        Log.Info($"[AdLadder] Step {step} reward granted={isGranted} | rewardSO='{reward.Name}' | "
            + $"displayName='{reward.DisplayName}'");
        return Prize.Of(reward, LabelOf(reward), IconOf(reward));
    }

    static Prize GrantOutfitStep(int step, RewardSO reward)
    {
        Log.Info($"[AdLadder] Step {step} outfit flow started.");
        var prize = Prize.Grant(reward, LabelOf(reward), IconOf(reward));
        Log.Info(prize.Outfit is null
            ? $"[AdLadder] Step {step} outfit grant failed: no locked outfit found."
            : $"[AdLadder] Step {step} outfit picked | {prize.OutfitLogText}");
        return prize;
    }
}

using Sunmerra.Progress;

namespace Balance;

/// <summary>
/// Gives what the days bring, without luck: tasks pay their average, the wheel's slices come as often as their weights
/// say, and an outfit by chance is the plainest one missing.
/// </summary>
sealed class DailyGifts(Wardrobe wardrobe)
{
    /// <summary>The steps of the shop's ladder.</summary>
    static readonly string[] Ladder = ["Coins100", "Gems5", "OneComfortPack", "Gems20", "AnyOutfit"];

    readonly Dictionary<RewardSO, float> overdue = [];

    public void Take(int day, bool watchesAds)
    {
        ClaimTheCalendar(day);
        ClaimTheTasks();

        // The wheel turns for a video only.
        if (!watchesAds) return;
        Give(Spin());
        foreach (var step in Ladder) Give(Content.Asset<RewardSO>(step));
    }

    static void Pay(bool inGems, float amount)
    {
        if (inGems) DataManager.Instance.GemUpdated(Maths.RoundToInt(amount));
        else DataManager.Instance.MoneyUpdated(Maths.RoundToInt(amount));
    }

    static void ClaimTheTasks()
    {
        var pool = DailyTaskService.Instance.Pool;
        var drawsPerWeight = pool.DailyTaskCount / pool.Tasks.Sum(task => task.Weight);
        foreach (var tasks in pool.Tasks.GroupBy(task => task.RewardType == DailyTaskRewardType.HardCurrency))
            Pay(inGems: tasks.Key, tasks.Sum(task => task.RewardAmount * task.Weight * drawsPerWeight));
        Pay(pool.AllTasksBonusRewardType == DailyTaskRewardType.HardCurrency, pool.AllTasksBonusAmount);
    }

    void ClaimTheCalendar(int day)
    {
        var entry = DailyRewardService.Instance.GetRewardForDay(day % DailyRewardConfig.DayCount + 1);
        if (entry.RewardType is DailyRewardType.SoftCurrency or DailyRewardType.HardCurrency)
            Pay(entry.RewardType == DailyRewardType.HardCurrency, entry.Amount);
        else
            wardrobe.TryReceive(isVip: entry.RewardType == DailyRewardType.VipOutfit);
    }

    RewardSO Spin()
    {
        var slices = DailyWheelSystem.Instance.Config.Slices;
        foreach (var slice in slices) overdue[slice.Reward] = overdue.GetValueOrDefault(slice.Reward) + slice.Weight;
        var prize = overdue.MaxBy(slice => slice.Value).Key;
        overdue[prize] -= slices.Sum(slice => slice.Weight);
        return prize;
    }

    void Give(RewardSO reward)
    {
        if (reward is not RandomOutfitRewardSO || !wardrobe.TryReceive(isVip: false)) reward.Grant();
    }
}

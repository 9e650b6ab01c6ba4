using Sunmerra.Core;
using Sunmerra.Progress;

namespace Balance;

/// <summary>Pays what a day brings on average. Packs and outfits are left out: they only make a career easier.</summary>
static class DailyGifts
{
    /// <summary>The steps of the shop's ladder that pay coins or gems.</summary>
    static readonly string[] Ladder = ["Coins100", "Gems5", "Gems20"];

    public static void Take(int day, bool watchesAds)
    {
        var gifts = Calendar(day).Concat(Wheel()).Concat(Tasks()).ToList();
        if (watchesAds) gifts.AddRange(Ladder.SelectMany(name => Worth(Content.Asset<RewardSO>(name), chance: 1)));
        DataManager.Instance.MoneyUpdated(Total(gems: false));
        DataManager.Instance.GemUpdated(Total(gems: true));

        int Total(bool gems) => Maths.RoundToInt(gifts.Where(gift => gift.IsGems == gems).Sum(gift => gift.Amount));
    }

    static IEnumerable<Gift> Calendar(int day)
    {
        var entry = DailyRewardService.Instance.GetRewardForDay(day % DailyRewardConfig.DayCount + 1);
        if (entry.RewardType is DailyRewardType.SoftCurrency or DailyRewardType.HardCurrency)
            yield return new(entry.RewardType == DailyRewardType.HardCurrency, entry.Amount);
    }

    static IEnumerable<Gift> Wheel()
    {
        var slices = DailyWheelSystem.Instance.Config.Slices;
        var weights = slices.Sum(slice => slice.Weight);
        return slices.SelectMany(slice => Worth(slice.Reward, slice.Weight / weights));
    }

    static IEnumerable<Gift> Tasks()
    {
        var pool = DailyTaskService.Instance.Pool;
        var drawsPerWeight = pool.DailyTaskCount / pool.Tasks.Sum(task => task.Weight);
        return pool.Tasks.Select(task => Of(task.RewardType, task.RewardAmount * task.Weight * drawsPerWeight))
            .Append(Of(pool.AllTasksBonusRewardType, pool.AllTasksBonusAmount));

        static Gift Of(DailyTaskRewardType type, float amount) => new(type == DailyTaskRewardType.HardCurrency, amount);
    }

    static IEnumerable<Gift> Worth(RewardSO reward, float chance) => reward.CurrencyRewards
        .Select(row => new Gift(row.Currency.CurrencyType == CurrencyType.Hard, row.Amount * chance));

    readonly record struct Gift(bool IsGems, float Amount);
}

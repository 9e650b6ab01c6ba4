using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>All that daily tasks are drawn from, and what doing every one of a day's brings.</summary>
public sealed class DailyTaskPoolSO : Asset
{
    /// <summary>Lends its icon to tasks that pay money.</summary>
    [Authored] CurrencySO softCurrency = null!;

    /// <summary>Lends its icon to tasks that pay gems.</summary>
    [Authored] CurrencySO hardCurrency = null!;

    /// <summary>What may be drawn.</summary>
    [Authored] public List<DailyTaskDefinitionSO> Tasks { get; init; } = [];

    /// <summary>How many a day brings.</summary>
    [Authored(Min = 1)] public int DailyTaskCount { get; init; } = 3;

    /// <summary>What the bonus is paid in.</summary>
    [Authored] public DailyTaskRewardType AllTasksBonusRewardType { get; init; }

    /// <summary>The bonus; at 0 there is none.</summary>
    [Authored(Min = 0)] public int AllTasksBonusAmount { get; init; } = 45;

    /// <summary>How often in a day a video may bring other tasks.</summary>
    [Authored(Min = 0)] public int DailyRefreshesAllowed { get; init; } = 1;

    /// <summary>Whether there is anything to draw.</summary>
    public bool IsValid => Tasks.Count > 0;

    public Sprite? GetRewardIcon(DailyTaskRewardType type) =>
        (type == DailyTaskRewardType.HardCurrency ? hardCurrency : softCurrency).Icon;

    /// <summary>A day's tasks by weight, none twice; of those seen before only as many as are missing.</summary>
    public List<DailyTaskDefinitionSO> Draw(IReadOnlyCollection<string> seenIds)
    {
        var bySeen = Tasks.Where(task => task.Weight > 0).ToLookup(task => seenIds.Contains(task.TaskId));
        return [.. InDrawnOrder(bySeen[false]).Concat(InDrawnOrder(bySeen[true])).Take(DailyTaskCount)];
    }

    public override void Check(Problems problems) => problems.Require(IsValid, nameof(Tasks), "must not be empty");

    static IEnumerable<DailyTaskDefinitionSO> InDrawnOrder(IEnumerable<DailyTaskDefinitionSO> tasks)
    {
        for (var left = tasks.ToList(); left.Count > 0;)
        {
            var (target, sum) = (Chance.Value * left.Sum(task => task.Weight), 0f);
            var drawn = left.Find(task => (sum += task.Weight) >= target) ?? left[^1];
            left.Remove(drawn);
            yield return drawn;
        }
    }
}

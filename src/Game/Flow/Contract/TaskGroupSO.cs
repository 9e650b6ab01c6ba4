namespace Sunmerra.Flow;

/// <summary>
/// A chain of tasks that are gated as one. The runner never runs a group: it puts the steps in its place.
/// </summary>
public sealed class TaskGroupSO : BaseTaskSo
{
    /// <summary>The steps, in order.</summary>
    [Authored] public BaseTaskSo?[] InnerTasks { get; init; } = [];

    /// <summary>The step at which the chain goes on when its supply is missing; those before count as done.</summary>
    [Authored] public BaseTaskSo? AdSkipTargetTask { get; init; }

    public override bool IsDisabledByPassengerConfig =>
        IsDutyFree && SceneLoadManager.Instance.GetCurrentPassengerConfig()?.DutyFreeCustomerCount is not > 0;

    bool IsDutyFree
    {
        get
        {
            var names = $"{TaskName} {Name}";
            return names.Contains("dutyfree", StringComparison.OrdinalIgnoreCase)
                || names.Contains("duty free", StringComparison.OrdinalIgnoreCase);
        }
    }

    /// <summary>The tasks in order, each group followed by all that it holds, at any depth.</summary>
    public static IEnumerable<BaseTaskSo> Unfold(IEnumerable<BaseTaskSo?> tasks) =>
        tasks.OfType<BaseTaskSo>().SelectMany(task => Unfold((task as TaskGroupSO)?.InnerTasks ?? []).Prepend(task));

    public override void PrepareWorldAtFlowStart()
    {
        foreach (var step in InnerTasks) step?.PrepareWorldAtFlowStart();
    }

    public override Task RunAsync(TaskRunner runner, CancellationToken token) => Task.CompletedTask;

    public override void Check(Problems problems)
    {
        base.Check(problems);
        problems.Require(
            AdSkipTargetTask is null || InnerTasks.Contains(AdSkipTargetTask), nameof(AdSkipTargetTask), "is no step");
    }
}

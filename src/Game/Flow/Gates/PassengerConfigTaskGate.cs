namespace Sunmerra.Flow;

/// <summary>
/// Keeps tasks out that the level gives no passengers for. Each kind knows whom it needs:
/// see <see cref="BaseTaskSo.IsDisabledByPassengerConfig"/>.
/// </summary>
public static class PassengerConfigTaskGate
{
    /// <summary>Whether the task would find nobody to work on.</summary>
    public static bool ShouldSkipTask(BaseTaskSo? task) => task?.IsDisabledByPassengerConfig ?? false;

    /// <summary>Whether no step of the group would find anybody.</summary>
    public static bool ShouldSkipEntireGroup(TaskGroupSO? group) =>
        group is null || group.InnerTasks.All(step => step is null || ShouldSkipTask(step));
}

namespace Sunmerra.Flow;

/// <summary>A fault in one task must not strand the flight: it is logged, and the flow goes on.</summary>
static class TaskFaults
{
    public static void Guard(this BaseTaskSo task, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            Report(task, error);
        }
    }

    public static async Task GuardAsync(this BaseTaskSo task, Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception error)
        {
            Report(task, error);
        }
    }

    static void Report(BaseTaskSo task, Exception error)
    {
        if (error is not OperationCanceledException) Log.Error($"Task {task.TaskName} failed with error: {error}");
    }
}

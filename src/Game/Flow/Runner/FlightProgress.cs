namespace Sunmerra.Flow;

/// <summary>How much of the work between two tasks of a flow is behind the player.</summary>
public sealed class FlightProgress
{
    readonly BaseTaskSo start;
    readonly BaseTaskSo end;
    readonly List<BaseTaskSo> remaining;
    readonly int total;
    bool isUnlocked;

    FlightProgress(BaseTaskSo start, BaseTaskSo end, List<BaseTaskSo> steps)
    {
        this.start = start;
        this.end = end;
        remaining = steps;
        total = steps.Count;
    }

    /// <summary>0 until the start task is done, 1 once the end task is.</summary>
    public float Value => isUnlocked && total > 0 ? (float)(total - remaining.Count) / total : 0;

    /// <summary>The stretch after one task up to another; null unless both are in the flow in that order.</summary>
    public static FlightProgress? Between(BaseTaskSo start, BaseTaskSo end, List<BaseTaskSo> tasks)
    {
        var (first, last) = (tasks.IndexOf(start), tasks.IndexOf(end));
        if (first < 0 || first >= last) return null;
        return new(start, end, tasks[(first + 1)..(last + 1)].FindAll(task => !task.IsOptional));
    }

    /// <summary>Takes note of a task that was done or skipped; false when it changes nothing.</summary>
    public bool Clear(BaseTaskSo task)
    {
        if (!isUnlocked)
        {
            isUnlocked = task == start;
            return isUnlocked;
        }

        if (task != end) return remaining.Remove(task);
        remaining.Clear();
        return true;
    }
}

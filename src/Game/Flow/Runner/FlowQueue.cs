namespace Sunmerra.Flow;

/// <summary>The three lists of a flow, and which record may start next. A record is in at most one of them.</summary>
sealed class FlowQueue
{
    /// <summary>Not yet started, in run order.</summary>
    public List<RuntimeTask> Pending { get; } = [];

    /// <summary>Started and not optional, in start order.</summary>
    public List<RuntimeTask> Active { get; } = [];

    /// <summary>Started and optional.</summary>
    public List<RuntimeTask> ActiveOptional { get; } = [];

    /// <summary>Whether an active task wants the passengers quiet.</summary>
    public bool MutesPassengers { get; private set; }

    /// <summary>Whether nothing is left to do.</summary>
    public bool IsDrained => Pending.Count + Active.Count + ActiveOptional.Count == 0;

    /// <summary>All started records, as a copy: ending one of them changes the lists.</summary>
    public List<RuntimeTask> Started() => [.. Active, .. ActiveOptional];

    /// <summary>Counts a record as started.</summary>
    public void Start(RuntimeTask record, bool optional)
    {
        (optional ? ActiveOptional : Active).Add(record);
        MutesPassengers |= record.TaskData.MuteNpcProximitySounds;
    }

    /// <summary>Forgets a started record.</summary>
    public void Finish(RuntimeTask record)
    {
        if (!Active.Remove(record)) ActiveOptional.Remove(record);
        MutesPassengers = Started().Any(other => other.TaskData.MuteNpcProximitySounds);
    }

    /// <summary>Empties all three lists.</summary>
    public void Clear()
    {
        Pending.Clear();
        Active.Clear();
        ActiveOptional.Clear();
        MutesPassengers = false;
    }

    /// <summary>
    /// Takes out the first pending record that may start. Optional tasks pass a full limit, and a task that waits for
    /// the passenger lane lets later ones go ahead.
    /// </summary>
    public RuntimeTask? TakeNextStartable(int maxConcurrentTasks)
    {
        var laneIsTaken = Started().Any(record => record.TaskData.Lane == TaskLane.Passenger);
        var next = Pending.Find(record =>
            (record.TaskData.IsOptional || Active.Count < maxConcurrentTasks)
            && !(laneIsTaken && record.TaskData.Lane == TaskLane.Passenger));
        if (next is not null) Pending.Remove(next);
        return next;
    }

    /// <summary>Whether the body of another record of the same asset is running.</summary>
    public bool IsRunningElsewhere(RuntimeTask record) =>
        RunsTwinOf(record, Active) || RunsTwinOf(record, ActiveOptional);

    /// <summary>Puts a group's steps at the head of the pending list; false when it has none.</summary>
    public bool TryExpand(RuntimeTask record, TaskGroupSO group)
    {
        var groupId = Guid.NewGuid().ToString();
        var steps = new List<RuntimeTask>();
        foreach (var (index, step) in group.InnerTasks.Index())
        {
            if (step is not null) steps.Add(record.StepOf(step, groupId));
            else Log.Warning($"TaskGroup '{group.Name}' has a null inner task at index {index}; skipping slot.");
        }

        if (group.InnerTasks.Length == 0) Log.Warning("TaskGroup has no inner tasks assigned");
        else if (steps.Count == 0) Log.Warning($"TaskGroup '{group.Name}' has no valid inner tasks");
        Pending.InsertRange(0, steps);
        return steps.Count > 0;
    }

    static bool RunsTwinOf(RuntimeTask record, List<RuntimeTask> started)
    {
        foreach (var other in started)
        {
            if (other != record && other.TaskData == record.TaskData && other is { Cts: not null, Completed: false })
                return true;
        }
        return false;
    }
}

using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>
/// Knows which classes of cabin objects the running tasks have switched on, and how far the flight has come. Classes
/// are matched exactly and counted, so two tasks that share one don't switch each other off.
/// </summary>
public sealed class TaskManager : Component
{
    readonly Dictionary<Type, int> activeTaskTypeRefs = [];
    BaseTaskSo? progressStartTask;
    BaseTaskSo? progressEndTask;
    FlightProgress? progress;

    /// <summary>Raised with a share from 0 to 1 whenever the flight moves on.</summary>
    public event Action<float>? FlightProgressChanged;

    /// <summary>Raised when a new flow starts the progress afresh.</summary>
    public event Action? FlightProgressReset;

    /// <summary>The scene's manager; one is made when there is none.</summary>
    public static TaskManager Instance => InstanceIfExists ?? new SceneObject(nameof(TaskManager)).Add<TaskManager>();

    /// <summary>The scene's manager, for those who must not make one.</summary>
    public static TaskManager? InstanceIfExists => World.Local<Slot>().Manager;

    /// <summary>Whether a running task has switched exactly this class on.</summary>
    public bool IsObjectTypeActive(Type type) => activeTaskTypeRefs.ContainsKey(type);

    /// <summary>Whether a running task has switched the object's own class on.</summary>
    public bool IsObjectActive(ITaskTarget? target) => target is not null && IsObjectTypeActive(target.GetType());

    /// <summary>Switches a class on and lights its objects.</summary>
    public void RegisterActiveTaskType(Type type) => RegisterActiveTaskType(type, target => !target.TrySkipTurn());

    /// <summary>Switches a class on and lights some of its objects.</summary>
    public void RegisterActiveTaskType(Type type, Func<ITaskTarget, bool> lightsUp)
    {
        RetainActiveTaskType(type);
        foreach (var target in TargetsOf(type).Where(lightsUp).ToList()) target.LightUp();
    }

    /// <summary>Switches a class on and leaves its objects as they are.</summary>
    public void RegisterActiveTaskTypeSoft(Type type) => RetainActiveTaskType(type);

    /// <summary>Gives a class back; its objects go dark when no other task holds it.</summary>
    public void UnregisterActiveTaskType(Type type)
    {
        if (!ReleaseActiveTaskType(type) || !this.IsAlive()) return;
        foreach (var target in TargetsOf(type)) target.GoDark();
    }

    /// <summary>Gives a class back and leaves its objects as they are.</summary>
    public void UnregisterActiveTaskTypeSoft(Type type) => ReleaseActiveTaskType(type);

    /// <summary>Counts one more holder of a class.</summary>
    public void RetainActiveTaskType(Type type) =>
        activeTaskTypeRefs[type] = activeTaskTypeRefs.GetValueOrDefault(type) + 1;

    /// <summary>Counts one holder less; true when none is left.</summary>
    public bool ReleaseActiveTaskType(Type type)
    {
        var holders = activeTaskTypeRefs.GetValueOrDefault(type) - 1;
        if (holders > 0) activeTaskTypeRefs[type] = holders;
        else activeTaskTypeRefs.Remove(type);
        return holders <= 0;
    }

    /// <summary>Names the task that starts the progress bar and the one that fills it.</summary>
    public void ConfigureFlightProgressBounds(BaseTaskSo? startTask, BaseTaskSo? endTask) =>
        (progressStartTask, progressEndTask) = (startTask, endTask);

    /// <summary>Empties the bar.</summary>
    public void ResetFlightProgress()
    {
        progress = null;
        FlightProgressReset?.Invoke();
        FlightProgressChanged?.Invoke(0);
    }

    /// <summary>Finds the steps between the bounds among a flow's tasks.</summary>
    public void InitializeFlightProgressRange(BaseTaskSo?[] tasks)
    {
        progress = null;
        if (progressStartTask is null || progressEndTask is null || tasks.Length == 0) return;

        progress = FlightProgress.Between(progressStartTask, progressEndTask, FlattenRunnableTasks(tasks));
        if (progress is not null)
            FlightProgressChanged?.Invoke(0);
        else
            Log.Warning("Flight progress bounds are invalid. "
                + "Ensure start/end tasks exist in the flow and start comes before end.");
    }

    /// <summary>Moves the bar on for a task that was done or skipped.</summary>
    public void NotifyFlightTaskCompleted(BaseTaskSo task, TaskOutcome outcome)
    {
        if (outcome != TaskOutcome.Failed && progress?.Clear(task) == true)
            FlightProgressChanged?.Invoke(progress.Value);
    }

    /// <summary>Where the bar stands, for listeners that join late.</summary>
    public float GetFlightProgress() => progress?.Value ?? 0;

    /// <summary>The tasks in order, with every group replaced by its steps.</summary>
    public static List<BaseTaskSo> FlattenRunnableTasks(IEnumerable<BaseTaskSo?> tasks) =>
        [.. TaskGroupSO.Unfold(tasks).Where(task => task is not TaskGroupSO)];

    protected override void OnCreate()
    {
        var slot = World.Local<Slot>();
        if (slot.Manager is not null)
        {
            Object.Destroy();
            return;
        }
        slot.Manager = this;
        WhileAlive.Add(() => slot.Manager = null);
    }

    static IReadOnlyList<ITaskTarget> TargetsOf(Type type) => ITaskStage.Current?.TargetsOf(type) ?? [];

    sealed class Slot
    {
        public TaskManager? Manager { get; set; }
    }

    // Nothing here calls what follows.

    /// <summary>Switches all classes off.</summary>
    public void ClearActiveTasks() => activeTaskTypeRefs.Clear();
}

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

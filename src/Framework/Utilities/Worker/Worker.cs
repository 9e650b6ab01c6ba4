namespace Tervani.Worker;

/// <summary>Runs tasks one after another, leaving out those that later ones make pointless.</summary>
public sealed class Worker<T> where T : Task
{
    readonly Semaphore semaphore = new();
    readonly ManagedQueue<T> tasks = new();
    bool isRunning;

    public IReadOnlyCollection<T> Tasks => tasks;

    public T? CurrentTask { get; private set; }

    public bool IsLocked => semaphore.IsLocked;

    /// <summary>False if the task is queued already, or would only repeat the one that runs.</summary>
    public bool RegisterTask(T task)
    {
        if (tasks.Count == 0 && CurrentTask?.IsTheSameAs(task) == true) return false;
        if (tasks.Contains(task))
        {
            Log.Error("Task already registered!");
            return false;
        }
        tasks.Enqueue(task);
        TryRun();
        return true;
    }

    public void ClearTasks() => tasks.Clear();

    /// <summary>Keeps further tasks from beginning. Locks nest.</summary>
    public void Lock() => semaphore.Raise();

    public void Unlock()
    {
        if (IsLocked) semaphore.Release();
        TryRun();
    }

    void TryRun()
    {
        if (!IsLocked && !isRunning) Core.FrameHost?.StartRoutine(RunAll());
    }

    IEnumerator<Wait> RunAll()
    {
        isRunning = true;
        while (tasks.Count > 0)
        {
            while (IsLocked) yield return Wait.NextFrame();
            if ((CurrentTask = TakeNext()) is not { } task) break;
            if (task.IsValidTask()) task.Execute();
            else task.Abort();
            while (!task.IsFinished) yield return Wait.NextFrame();
            CurrentTask = null;
        }
        isRunning = false;
    }

    T? TakeNext()
    {
        DropPairs(distance: 1, static (earlier, later) => later.WouldCancel(earlier));
        DropPairs(distance: 2, static (earlier, later) => later.IsTheSameAs(earlier));
        return tasks.Count > 0 ? tasks.Dequeue() : null;
    }

    /// <summary>Drops a task and its successor wherever the task so far behind it makes them pointless.</summary>
    void DropPairs(int distance, Func<T, T, bool> isPointless)
    {
        while (tasks.Zip(tasks.Skip(1), tasks.Skip(distance)).FirstOrDefault(row => isPointless(row.First, row.Third))
            is ({ } task, { } successor, _))
        {
            tasks.Remove(task);
            tasks.Remove(successor);
        }
    }

    // Nothing here calls what follows.

    public int LockDepth => semaphore.Value;

    public void RemoveTask(T task) => tasks.RemoveAllMatching(task.Equals);
}

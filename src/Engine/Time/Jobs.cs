namespace Engine;

/// <summary>Work beside the frame loop.</summary>
public static class Jobs
{
    /// <summary>
    /// Runs work on another thread, where there is no world: it must bring all it needs. The task ends inside the
    /// frame loop, and quitting waits for it.
    /// </summary>
    public static Task<T> Run<T>(Func<T> work) => World.Current.Scheduler.RunJob(work);

    /// <inheritdoc cref="Run{T}"/>
    public static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>
    /// Blocks until every job has ended, also those that their endings start. For the last moments only.
    /// </summary>
    public static void FinishAll() => World.Current.Scheduler.FinishJobs();

    /// <summary>Lets a task run with nobody awaiting it: a failure is logged, cancellation is quiet.</summary>
    public static async void Forget(this Task task)
    {
        try { await task; }
        catch (OperationCanceledException) { }
        catch (Exception failure) { EngineLog.Exception(failure); }
    }
}

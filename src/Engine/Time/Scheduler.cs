/*
 * Holds what a world waits for or runs beside its frame, and moves it on as its methods are
 * called. ResumeWaits runs the callbacks posted to Context, then tests the parked waits. Jobs run
 * on pool threads, but the tasks their callers hold are completed in CollectJobs. The lists have
 * no lock, so a worker must come back through Context.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.ExceptionServices;

namespace Engine;

/// <summary>The one scheduler of a world: async waits, worker jobs, routines and tweens.</summary>
sealed class Scheduler
{
    readonly List<Routine> routines = [];
    readonly List<Job> jobs = [];
    List<Parked> parked = [];
    List<Parked> resuming = [];
    ExceptionDispatchInfo? conditionFailure;

    /// <summary>Brings continuations from other threads back into the frame loop.</summary>
    public MainThread Context { get; } = new();

    public List<Tween> Tweens { get; } = [];

    /// <summary>How many things wait or run; it must not grow from one scene to the next.</summary>
    public int Count => parked.Count + routines.Count + Tweens.Count + jobs.Count;

    /// <summary>How long a stepped world has stood waiting for workers, which a played one never does.</summary>
    public TimeSpan TimeSpentWaiting { get; private set; }

    public void Park(Wait wait, Action resume, CancellationToken owner) =>
        parked.Add(new Parked(wait.Begun(World.Current.Clocks), resume, owner));

    public void ResumeWaits()
    {
        Context.RunPosted();
        var clocks = World.Current.Clocks;
        (resuming, parked) = (parked, resuming);
        // A resumed waiter may park again at once. After the swap that goes into the other list,
        // so the one enumerated here stays unchanged.
        foreach (var waiter in resuming)
        {
            if (IsDue(waiter, clocks)) Log.Guard(waiter.Resume);
            else parked.Add(waiter);
        }
        resuming.Clear();
    }

    /// <summary>Hands the exception of a condition to the code that waited for it.</summary>
    public void ThrowIfConditionFailed()
    {
        (var failure, conditionFailure) = (conditionFailure, null);
        failure?.Throw();
    }

    public Routine Run(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.IsActive) EngineLog.Debug($"{owner} is not active and cannot run a routine.");
        routines.Add(routine);
        routine.Step(World.Current.Clocks, isFirst: true);
        return routine;
    }

    public void StopRoutines(Component owner)
    {
        foreach (var routine in routines)
            if (routine.Owner == owner) routine.Stop();
    }

    public void StepRoutinesAndTweens()
    {
        var world = World.Current;
        // A step may append routines, hence the index and the live count. A newcomer is reached in
        // this pass, but its wait began in this frame and cannot be over yet.
        for (var i = 0; i < routines.Count; i++)
            if (!world.Holds(routines[i].Owner)) routines[i].Step(world.Clocks);
        routines.RemoveAll(static routine => !routine.IsRunning);
        for (int i = 0, count = Tweens.Count; i < count; i++)
            if (!world.Holds(Tweens[i].Owner)) Tweens[i].Step(world.Clocks);
        Tweens.RemoveAll(static tween => !tween.IsRunning || tween.IsNested);
    }

    public Task<T> RunJob<T>(Func<T> work)
    {
        var answer = new TaskCompletionSource<T>();
        var running = Task.Run(work);
        jobs.Add(new Job(running, () => answer.SetFromTask(running)));
        return answer.Task;
    }

    public void CollectJobs(bool waitForAll)
    {
        // Jobs that an answer starts lie beyond count and are left for the next call. An answer
        // may also collect jobs itself and shorten the list, hence Math.Min.
        for (int i = 0, count = jobs.Count; i < Math.Min(count, jobs.Count); i++)
        {
            var job = jobs[i];
            if (waitForAll) WaitFor(job);
            if (!job.Running.IsCompleted) continue;
            // Removed before it is answered, so a nested call cannot answer it twice. If the
            // second of three is done, i falls from 1 to 0 and the third is next, at 1.
            jobs.RemoveAt(i--);
            count--;
            job.Answer();
        }
    }

    public void FinishJobs()
    {
        do
        {
            CollectJobs(waitForAll: true);
            Context.RunPosted();
        } while (jobs.Count > 0);
    }

    void WaitFor(Job job)
    {
        var start = Stopwatch.GetTimestamp();
        // Unlike Wait, WaitAny does not throw when the job has failed; the failure travels through
        // Answer to whoever awaits the task.
        Task.WaitAny(job.Running);
        TimeSpentWaiting += Stopwatch.GetElapsedTime(start);
    }

    bool IsDue(in Parked waiter, Clocks clocks)
    {
        try
        {
            return waiter.Owner.IsCancellationRequested || waiter.Wait.IsOver(clocks);
        }
        catch (Exception failure)
        {
            // Counting as due, the waiter is resumed before another is tested, so its own
            // GetResult rethrows this.
            conditionFailure = ExceptionDispatchInfo.Capture(failure);
            return true;
        }
    }

    readonly record struct Parked(Wait Wait, Action Resume, CancellationToken Owner);

    readonly record struct Job(Task Running, Action Answer);

    public sealed class MainThread : SynchronizationContext
    {
        readonly ConcurrentQueue<Action> posted = new();

        public override void Post(SendOrPostCallback call, object? state) => posted.Enqueue(() => call(state));

        public void RunPosted()
        {
            for (var due = posted.Count; due > 0 && posted.TryDequeue(out var call); due--) Log.Guard(call);
        }
    }
}

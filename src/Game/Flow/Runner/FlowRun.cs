/*
 * Carries a flow's tasks from the pending list to their end. RunAsync fills the queue, prepares
 * the scene and starts the first batch, then waits for the queue to drain before it closes the
 * books. StartNextBatch takes records out one at a time, and Admit skips each, unfolds it as a
 * group or sends it through RunTask. TaskEndings and BlockedTasks share the queue and hold
 * StartNextBatch as a callback, by which later batches can start. Waits here use Lifetime, which
 * Dispose cancels.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>One flow from its first batch to "GameEnded". Disposing it ends every wait that belongs to it.</summary>
sealed class FlowRun : IDisposable
{
    const float EndPause = 0.2f;

    readonly TaskRunner runner;
    readonly CancellationTokenSource life = new();
    /// <summary>
    /// One gate object serves all batches of the run, so whatever it holds lasts from one batch to
    /// the next.
    /// </summary>
    readonly SpecialCartTaskGate specialCart = new();
    bool isStartingBatch;

    public FlowRun(TaskRunner runner, TaskFlowSO flow)
    {
        this.runner = runner;
        Flow = flow;
        Endings = new TaskEndings(Queue, runner.Quests, StartNextBatch, Lifetime);
        // Needs Endings, so it must be built after it.
        Blocked = new BlockedTasks(Queue, Endings, StartNextBatch);
    }

    public TaskFlowSO Flow { get; }

    public FlowQueue Queue { get; } = new();

    public TaskEndings Endings { get; }

    public BlockedTasks Blocked { get; }

    public Scope Scope { get; } = new();

    public CancellationToken Lifetime => life.Token;

    /// <summary>Prepares the scene, starts the first batch and waits until nothing is left.</summary>
    public async Task RunAsync()
    {
        Queue.Pending.AddRange(FlowPlan.Build(Flow, DataManager.Instance.GetTaskFlowOrderVariantIndex()));

        var gates = SkipGates.ForPreparation();
        foreach (var record in Queue.Pending.FindAll(record => gates.FirstThatHolds(record) is null))
            record.TaskData.Guard(record.TaskData.PrepareWorldAtFlowStart);

        StartNextBatch();
        if (!Queue.IsDrained) await Wait.Until(() => Queue.IsDrained, Lifetime);
        await Wait.Seconds(EndPause, Lifetime);
        FlowBooks.Close();
        EventManager.Trigger(Consts.EventNames.GameEnded);
    }

    /// <summary>
    /// Starts or skips records until none may start. Tasks that end meanwhile start no batch of their own.
    /// </summary>
    public void StartNextBatch()
    {
        // A call from within Admit may return at once, because the running loop asks the queue
        // afresh after each record. With a limit of 1 and pending A, optional B and C, it starts
        // A, lets B pass the full limit and leaves C waiting.
        if (isStartingBatch) return;
        isStartingBatch = true;
        try
        {
            var gates = SkipGates.ForBatch(specialCart);
            while (Queue.TakeNextStartable(runner.MaxConcurrentTasks) is { } record) Admit(record, gates);
        }
        finally
        {
            // In a finally block, since a flag left set after an exception would keep later
            // batches from starting.
            isStartingBatch = false;
        }
    }

    /// <summary>The first task, active or pending, that will really give the player something to do.</summary>
    public BaseTaskSo? PeekNextWork()
    {
        var gates = SkipGates.ForPeek();
        return Queue.Active.Concat(Queue.Pending.Where(record => gates.FirstThatHolds(record) is null))
            .Select(record => record.TaskData)
            .FirstOrDefault(task => task.IsWork);
    }

    public void Dispose()
    {
        // Marked before the cancel, so that a RunTask which resumes because of it already finds
        // its record completed.
        foreach (var record in Queue.Started()) record.Completed = true;
        life.Cancel();
        Queue.Clear();
        Scope.Dispose();
    }

    void Admit(RuntimeTask record, SkipGates gates)
    {
        if (gates.FirstThatHolds(record) is { } skip)
        {
            if (skip.Explanation is not null) Log.Info(skip.Explanation);
            Endings.ReportSkipped(record, skip.Reason);
        }
        else if (record.TaskData is not TaskGroupSO group)
        {
            RunTask(record).Forget();
        }
        else if (!Queue.TryExpand(record, group))
        {
            // A group never becomes active itself. Its steps go to the head of the pending list
            // and come through Admit one by one, nested groups too; only a group without steps
            // ends here.
            Endings.ReportSkipped(record, TaskSkipReason.EmptyInnerTasks);
        }
    }

    async Task RunTask(RuntimeTask record)
    {
        var task = record.TaskData;
        DataManager.Instance.RegisterActivatedPotentialFromTask(
            task, includeSelf: true, includeInnerGroupTasks: false);
        // Must come before the first await: the loop in StartNextBatch goes on as soon as this
        // method yields, and counts active records against the limit.
        Queue.Start(record, task.IsOptional);
        EventManager.Trigger(new TaskStart(task.TaskName));

        await task.GuardAsync(() => WaitForTurn(record));
        // The record may have been ended from elsewhere during the wait.
        if (record.Completed) return;
        var findsNothing = false;
        task.Guard(() => findsNothing = task.ShouldSkipAfterActionable);
        if (findsNothing)
        {
            Endings.Complete(record, TaskOutcome.Skipped, TaskSkipReason.PassengerConfigDisabled);
            return;
        }

        if (task.TaskName.Length > 0)
            ITaskList.Current?.AddTask(
                task.TaskName, task.TaskDescription, task.GetIconForTaskUI(), 0, 0, task.IsOptional);
        if (Blocked.TryPassOver(record)) return;

        // A record with a Cts counts as running for IsRunningElsewhere. Setting it only now keeps
        // two waiting records of one asset from blocking each other.
        record.Cts = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        await task.GuardAsync(() => task.RunAsync(runner, record.Cts.Token));
        // Until this pause is over the record stays in the queue and keeps its place under the
        // limit.
        if (!record.Completed && task.EndDelay > 0) await Wait.Seconds(task.EndDelay, Lifetime);
        Endings.Complete(record, TaskOutcome.Completed, TaskSkipReason.None);
    }

    async Task WaitForTurn(RuntimeTask record)
    {
        var task = record.TaskData;
        if (TutorialManager.InstanceIfExists is { IsIdle: false } tutorials)
            await tutorials.WaitForBlockingTutorialsAsync(Lifetime);
        // The longer of the two counts, not their sum: a delay of 3 and 5 quiet seconds give 5.
        // IgnoreDelay drops only the task's own delay.
        var pause = Math.Max(record.IgnoreDelay ? 0 : task.Delay, Endings.QuietSeconds);
        if (!record.Completed && pause > 0) await Wait.Seconds(pause, Lifetime);
        if (!record.Completed && Queue.IsRunningElsewhere(record))
            await Wait.Until(() => record.Completed || !Queue.IsRunningElsewhere(record), Lifetime);
        if (!record.Completed) await task.WaitUntilActionableAsync(Lifetime);
    }
}

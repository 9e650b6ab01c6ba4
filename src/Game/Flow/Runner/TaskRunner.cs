using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>
/// Runs the flow of the scene that has just loaded: starts its tasks in batches through the gates, and raises
/// "GameEnded" when none is left. Every task ends in exactly one "TaskComplete".
/// </summary>
public sealed partial class TaskRunner : LocalSingleton<TaskRunner>
{
    /// <summary>How many tasks that are not optional may be active at once. With 1, "next" means "after".</summary>
    [Authored(Min = 1)] public int MaxConcurrentTasks { get; set; } = 3;

    FlowRun? run;
    int sceneFlowToken;

    /// <summary>The flow being run.</summary>
    public TaskFlowSO? TaskFlow => run?.Flow;

    /// <summary>Cancelled when the flow is left or replaced: the owner of waits that outlast their task.</summary>
    public CancellationToken FlowLifetime => run?.Lifetime ?? Lifetime;

    /// <summary>Whether an active task wants the passengers quiet.</summary>
    public bool ShouldMuteNpcProximitySounds => run?.Queue.MutesPassengers ?? false;

    /// <summary>Seconds for which the player still reads how the last main task was lost.</summary>
    public float QuietSeconds => run?.Endings.QuietSeconds ?? 0;

    internal QuestReports Quests { get; } = new();

    /// <summary>The scene's runner, if it has one.</summary>
    public static TaskRunner? FindInstance() => InstanceIfExists;

    /// <summary>Runs a flow to its end. A flow that is still running is dropped without any report.</summary>
    public async Task RunFlow(TaskFlowSO? flow, bool applyAirportTicketSatisfaction)
    {
        if (flow is null) return;
        ContentManager.Instance.EquipCelebrityFlightContent();
        ITaskList.Current?.ClearAllTasks();
        AbandonRunningTasks();

        var started = run = new FlowRun(this, flow);
        FlowBooks.Open(flow, applyAirportTicketSatisfaction, started.Scope);
        await started.RunAsync();
    }

    /// <summary>Drops the flow: bodies are cancelled and nothing is reported.</summary>
    public void AbandonRunningTasks()
    {
        run?.Dispose();
        ITaskStage.Current?.StopTurningPlayer();
    }

    /// <summary>Makes a follow-up the next task, whatever its probability, unless it is already pending.</summary>
    public void EnqueueNext(BaseTaskSo? task)
    {
        if (task is not null && run?.Queue.Pending.Exists(record => record.TaskData == task) == false)
            PrependTasks([new RuntimeTask(task)]);
    }

    /// <summary>Puts records ahead of all pending ones, in their order.</summary>
    public void PrependTasks(IEnumerable<RuntimeTask?> records) =>
        run?.Queue.Pending.InsertRange(0, records.OfType<RuntimeTask>());

    /// <summary>Ends the first active record of a task, if there is one.</summary>
    public void CompleteTask(BaseTaskSo task, bool failed = false)
    {
        if (FindStarted(task) is not { } record) return;
        if (failed) run!.Endings.Complete(record, TaskOutcome.Failed, TaskSkipReason.ForceComplete);
        else run!.Endings.Complete(record, TaskOutcome.Completed, TaskSkipReason.None);
    }

    /// <summary>Ends the first active record of a task and lets the kind tidy the scene first.</summary>
    public void ForceCompleteTask(BaseTaskSo task, bool failed, TaskSkipReason reason)
    {
        if (FindStarted(task) is { } record) run!.Endings.Force(record, failed, reason);
    }

    /// <summary>Completes every active task as it stands.</summary>
    public void CompleteActiveTask()
    {
        foreach (var task in GetActiveTaskList()) CompleteTask(task);
    }

    /// <summary>Forces every active task to its end.</summary>
    public void CompleteAllActiveTasks(bool failed)
    {
        var reason = failed ? TaskSkipReason.Timeout : TaskSkipReason.ForceComplete;
        foreach (var record in Started()) run!.Endings.Force(record, failed, reason);
    }

    /// <summary>
    /// Ends a chain, or the one that is running: its pending steps are skipped, its active ones forced.
    /// </summary>
    public void SkipOrComplete(bool failed, TaskSkipReason reason, string? chain = null) =>
        run?.Endings.EndChain(chain ?? Started().Find(record => record.GroupId != "")?.GroupId ?? "", failed, reason);

    /// <summary>The chain that an active task is a step of; empty outside a group.</summary>
    public string ChainOf(BaseTaskSo task) => FindStarted(task)?.GroupId ?? "";

    /// <summary>The steps of a chain that are still to be done.</summary>
    public IEnumerable<BaseTaskSo> StepsOf(string chain) =>
        run?.Queue.Pending.Concat(Started()).Where(record => record.GroupId == chain).Select(record => record.TaskData)
            ?? [];

    /// <summary>How many tasks are active, optional ones included.</summary>
    public int GetActiveTasks() => run is null ? 0 : run.Queue.Active.Count + run.Queue.ActiveOptional.Count;

    /// <summary>How many tasks have not started yet.</summary>
    public int GetPendingTasks() => run?.Queue.Pending.Count ?? 0;

    /// <summary>The active tasks, the optional ones last.</summary>
    public List<BaseTaskSo> GetActiveTaskList() => Started().ConvertAll(record => record.TaskData);

    /// <summary>The icon of the first active task that has to do with objects of this class.</summary>
    public Sprite? GetTaskIconForTarget(Type type) =>
        GetActiveTaskList().Find(task => TaskTypes.NameTargets(task.TargetObjectTypeName, type)
            || TaskTypes.NameTargets(task.PickupItemTypeName, type)
            || TaskTypes.NameTargets(task.DeliveredItemTypeName, type)
            || TaskTypes.NameTargets(task.ReleaseAreaTypeName, type))?.GetIconForTaskUI();

    /// <summary>
    /// The task that the player will deal with next; waits, headers, sounds and cinematics don't count.
    /// </summary>
    public bool TryPeekFirstLandingStandTask(out BaseTaskSo? task) => (task = run?.PeekNextWork()) is not null;

    /// <summary>Which station the player should face when standing up from the jump seat.</summary>
    public LandingStandLookKind PeekLandingStandLookKind() => ResolveLandingStandLookKind(run?.PeekNextWork());

    /// <inheritdoc cref="LandingStandLookResolver.ResolveKindFromTask"/>
    public LandingStandLookKind ResolveLandingStandLookKind(BaseTaskSo? task) =>
        LandingStandLookResolver.ResolveKindFromTask(task);

    protected override void OnEnable()
    {
        EventManager.Subscribe<SceneLoadedEvent>(loaded => OnSceneLoaded(loaded.SceneType).Forget(), WhileEnabled);
        DebugConsoleOptions.CompleteAllActiveTasksClicked += CompleteForTester;
        WhileEnabled.Add(() => DebugConsoleOptions.CompleteAllActiveTasksClicked -= CompleteForTester);

        // A lesson holds its task back, and what has not begun would leave the cabin as it is.
        void CompleteForTester()
        {
            var lessons = TutorialManager.Instance;
            if (lessons.IsIdle) CompleteAllActiveTasks(failed: false);
            else foreach (var input in Enum.GetValues<TutorialStepType>()) lessons.ReportStepCompleted(input);
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        AbandonRunningTasks();
    }

    async Task OnSceneLoaded(ESceneType scene)
    {
        var token = ++sceneFlowToken;
        if (scene is ESceneType.CharacterRoom or ESceneType.GameLevel) Quests.Scene = scene;
        if (scene == ESceneType.CharacterRoom)
        {
            await RunFlow(SceneLoadManager.Instance.GetCharacterRoomTaskFlow(), applyAirportTicketSatisfaction: false);
        }
        else if (scene == ESceneType.Airport)
        {
            await RunFlow(LevelManager.Instance.Database.GateTasks, applyAirportTicketSatisfaction: false);
        }
        else if (scene == ESceneType.GameLevel)
        {
            DataManager.Instance.BeginLastFlightDurationTimer();
            await TeachMovement();
            if (token == sceneFlowToken && this.IsAlive())
                await RunFlow(SceneLoadManager.Instance.GetCurrentTaskFlow(), applyAirportTicketSatisfaction: true);
        }
    }

    Task TeachMovement()
    {
        var tutorials = TutorialManager.Instance;
        var lesson = tutorials.GetDefinitionByTutorialId(Consts.PlayerPrefKeys.Tutorials.MovementTutorial);
        if (lesson is null || !LevelManager.Instance.IsOnboardingLevelActive)
            return Task.CompletedTask;
        return tutorials.RunBlockingTutorialAsync(lesson, persistCompletion: false, prepareUi: true, Lifetime);
    }

    List<RuntimeTask> Started() => run?.Queue.Started() ?? [];

    RuntimeTask? FindStarted(BaseTaskSo task) => Started().Find(record => record.TaskData == task);

    // Nothing here calls what follows.

    /// <summary>Starts whatever may start now.</summary>
    public void StartNextBatch() => run?.StartNextBatch();

    /// <summary>Makes a task count as active without starting it.</summary>
    public void RegisterActiveTask(BaseTaskSo task)
    {
        if (FindStarted(task) is null) run?.Queue.Start(new RuntimeTask(task), optional: false);
    }

    /// <summary>The share of the flow's tasks that have left the pending list.</summary>
    public float GetCompletionProgress()
    {
        var all = TaskFlow?.Tasks.Length ?? 0;
        return all > 0 ? 1 - (float)GetPendingTasks() / all : 0;
    }

    /// <summary>The icon of the first active task.</summary>
    public Sprite? GetActiveTaskIcon() => GetActiveTaskList().FirstOrDefault()?.GetIconForTaskUI();
}

using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>
/// Runs the tutorials of a flight and holds the tasks back meanwhile. It shows nothing itself: the overlay and the task
/// list listen to its events. It also counts the finished flights.
/// </summary>
public sealed class TutorialManager : PersistentSingleton<TutorialManager>
{
    /// <summary>The folder of the definitions.</summary>
    [Authored] string tutorialResourcesPath = "tutorials";

    /// <summary>Real seconds between a step's input and its end.</summary>
    [Authored(Min = 0)] float stepCompleteVisualDelay;

    readonly Queue<BlockingRun> blockingQueue = [];
    readonly HashSet<string> runningIds = [];
    readonly List<(TutorialStepType Input, Promise Came)> stepWaiters = [];
    List<TutorialDefinition> definitions = [];
    CancellationTokenSource runs = new();
    bool isProcessingQueue;

    public event Action<TutorialDefinition>? BlockingTutorialStarted;

    /// <summary>With the step's index and the number of steps.</summary>
    public event Action<TutorialDefinition, TutorialStepDefinition, int, int>? BlockingTutorialStepShown;

    /// <summary>With whether its tutorial is a blocking one.</summary>
    public event Action<TutorialDefinition, TutorialStepDefinition, bool>? TutorialStepCompleted;

    /// <summary>A blocking tutorial has ended, in whatever way.</summary>
    public event Action<TutorialDefinition>? BlockingTutorialCompleted;

    public event Action<TutorialDefinition, TutorialStepDefinition>? InlineTutorialStepShown;

    /// <summary>Whether no tutorial is queued or running.</summary>
    public bool IsIdle => !isProcessingQueue && runningIds.Count == 0;

    public TutorialDefinition? GetDefinitionByTutorialId(string? tutorialId) =>
        string.IsNullOrWhiteSpace(tutorialId) ? null : definitions.Find(known => known.TutorialId == tutorialId);

    /// <summary>Queues a tutorial and waits until all tutorials are over.</summary>
    /// <param name="persistCompletion">Whether it is stored, and so shown only once.</param>
    /// <param name="prepareUi">Whether the popup is opened and the progress display hidden for it.</param>
    public Task RunBlockingTutorialAsync(
        TutorialDefinition? definition, bool persistCompletion, bool prepareUi, CancellationToken token)
    {
        if (definition is not { IsBlockingDisplayMode: true }) return Task.CompletedTask;
        Enqueue(new BlockingRun(definition, persistCompletion, prepareUi));
        return WaitForBlockingTutorialsAsync(token);
    }

    /// <summary>Waits until no tutorial is queued or running, and at least until the next frame.</summary>
    public async Task WaitForBlockingTutorialsAsync(CancellationToken token) => await Wait.Until(() => IsIdle, token);

    /// <summary>Raises a plain event and waits for the tutorials that it starts.</summary>
    public Task TriggerEventAndWaitBlockingAsync(string eventId, CancellationToken token)
    {
        if (string.IsNullOrWhiteSpace(eventId)) return Task.CompletedTask;
        EventManager.Trigger(eventId);
        return WaitForBlockingTutorialsAsync(token);
    }

    /// <summary>Ends the steps that wait for this input now. A report that nobody waits for is not kept.</summary>
    public void ReportStepCompleted(TutorialStepType stepType)
    {
        foreach (var (input, came) in stepWaiters)
            if (input == stepType) came.Fulfil();
    }

    /// <summary>The overlay of the loaded scenes, bound to this manager.</summary>
    public ILessonPopup? GetOverlayUI()
    {
        var overlay = World.First<ILessonPopup>();
        overlay?.Bind(this);
        return overlay;
    }

    /// <summary>Listens, until the scope ends, to the blocking tutorials that the popup does not present.</summary>
    public void PresentInTaskList(Scope scope,
        Action<TutorialDefinition> started, Action completed, Action<TutorialStepDefinition>? stepShown = null)
    {
        BlockingTutorialStarted += Started;
        BlockingTutorialStepShown += Shown;
        BlockingTutorialCompleted += Completed;
        scope.Add(() =>
        {
            BlockingTutorialStarted -= Started;
            BlockingTutorialStepShown -= Shown;
            BlockingTutorialCompleted -= Completed;
        });

        void Started(TutorialDefinition definition)
        {
            if (!definition.IsIngamePopupTutorial) started(definition);
        }

        void Shown(TutorialDefinition definition, TutorialStepDefinition step, int index, int count)
        {
            if (!definition.IsIngamePopupTutorial) stepShown?.Invoke(step);
        }

        void Completed(TutorialDefinition definition)
        {
            if (!definition.IsIngamePopupTutorial) completed();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
        {
            // A second copy means that the scenes were loaded anew: a step left open would hold the next flight unseen.
            Instance.CancelRuns();
            return;
        }

        definitions = Content.AssetsIn<TutorialDefinition>(tutorialResourcesPath);
        WhileAlive.Add(CancelRuns);
        foreach (var definition in definitions.Where(definition => definition.MatchesEvent(definition.TutorialId)))
            EventManager.Subscribe(definition.TutorialId, () => TriggerTutorial(definition), WhileAlive);
        EventManager.Subscribe<TaskStart>(OnTaskStart, WhileAlive);
        EventManager.Subscribe<LevelEndPanelShown>(_ => OnLevelEndPanelShown(DataManager.Instance), WhileAlive);
    }

    static void OnLevelEndPanelShown(DataManager player)
    {
        player.IncrementPlaythroughCount();
        player.ResetComfortPackFlightState();
        player.ResetEmergencyPackFlightState();
    }

    static bool IsCompleted(TutorialDefinition definition) =>
        SaveGameBridge.IsTutorialCompleted(definition.TutorialId);

    void CancelRuns()
    {
        blockingQueue.Clear();
        runs.Cancel();
        runs = new CancellationTokenSource();
    }

    void OnTaskStart(TaskStart task)
    {
        foreach (var definition in definitions)
            if (definition.MatchesTask(task.TaskName)) TriggerTutorial(definition);
    }

    void TriggerTutorial(TutorialDefinition definition)
    {
        if (IsCompleted(definition) || runningIds.Contains(definition.TutorialId)) return;
        if (definition.IsBlockingDisplayMode) Enqueue(new(definition, PersistCompletion: true, PrepareUi: false));
        else RunInlineAsync(definition).Forget();
    }

    void Enqueue(BlockingRun run)
    {
        var id = run.Definition.TutorialId;
        var isQueued = blockingQueue.Any(queued => queued.Definition.TutorialId == id);
        if (run.IsObsolete || isQueued || runningIds.Contains(id)) return;
        blockingQueue.Enqueue(run);
        if (!isProcessingQueue) ProcessQueueAsync().Forget();
    }

    async Task ProcessQueueAsync()
    {
        isProcessingQueue = true;
        while (blockingQueue.TryDequeue(out var run))
        {
            try
            {
                if (!run.IsObsolete) await RunBlockingAsync(run);
            }
            catch (OperationCanceledException)
            {
                Log.Info($"The tutorial {run.Definition.TutorialId} was left unfinished.");
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"The tutorial {run.Definition.TutorialId} failed");
            }
        }
        isProcessingQueue = false;
    }

    async Task RunBlockingAsync(BlockingRun run)
    {
        using var scope = Begin(run.Definition);
        // The lesson stands in for the task list, and so would cover the words about a loss.
        if (TaskRunner.InstanceIfExists is { QuietSeconds: > 0 and var seconds }) await Wait.Seconds(seconds, runs.Token);
        scope.Add(() => BlockingTutorialCompleted?.Invoke(run.Definition));
        if (run.PrepareUi && IPlayerDisplay.Current is { } hud)
        {
            hud.PrepareForBlockingTutorial();
            hud.SetProgressHudVisible(false);
            scope.Add(() => IPlayerDisplay.Current?.SetProgressHudVisible(true));
        }
        if (GetOverlayUI() is { } overlay)
        {
            if (run.PrepareUi) overlay.PrepareForBlockingTutorial();
            scope.Add(() => GetOverlayUI()?.HideTutorialPopup());
        }

        BlockingTutorialStarted?.Invoke(run.Definition);
        await RunStepsAsync(run.Definition, runs.Token);
        if (run.PersistCompletion) SaveGameBridge.MarkTutorialCompleted(run.Definition.TutorialId);
    }

    async Task RunInlineAsync(TutorialDefinition definition)
    {
        using var scope = Begin(definition);
        await RunStepsAsync(definition, runs.Token);
        SaveGameBridge.MarkTutorialCompleted(definition.TutorialId);
    }

    Scope Begin(TutorialDefinition definition)
    {
        runningIds.Add(definition.TutorialId);
        return new Scope().Add(() => runningIds.Remove(definition.TutorialId));
    }

    async Task RunStepsAsync(TutorialDefinition definition, CancellationToken token)
    {
        foreach (var (index, step) in definition.Steps.Index())
        {
            if (step is null) continue;
            if (definition.IsBlockingDisplayMode)
                BlockingTutorialStepShown?.Invoke(definition, step, index, definition.Steps.Length);
            else
                InlineTutorialStepShown?.Invoke(definition, step);

            if (step.StepType != TutorialStepType.None) await WaitForInputAsync(step.StepType, token);
            if (stepCompleteVisualDelay > 0) await Wait.RealSeconds(stepCompleteVisualDelay, token);
            TutorialStepCompleted?.Invoke(definition, step, definition.IsBlockingDisplayMode);
            AnalyticsService.LogTutorialStepComplete(step.Title);
        }
    }

    async Task WaitForInputAsync(TutorialStepType input, CancellationToken token)
    {
        var waiter = (input, Came: new Promise());
        stepWaiters.Add(waiter);
        using var scope = new Scope().Add(() => stepWaiters.Remove(waiter));
        await waiter.Came.Wait(token);
    }

    sealed record BlockingRun(TutorialDefinition Definition, bool PersistCompletion, bool PrepareUi)
    {
        public bool IsObsolete => PersistCompletion && IsCompleted(Definition);
    }
}

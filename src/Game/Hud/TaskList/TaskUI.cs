using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Hud;

/// <summary>
/// The list that tells the player what to do: one row for the main task, and one for each side task. During a tutorial
/// a row of its own stands in for them; they are only hidden, and stay up to date.
/// </summary>
public sealed class TaskUI : LocalSingleton<TaskUI>, ITaskList
{
    const float MoveSeconds = 0.3f, RemovalDelay = 3, RowGap = 12, ArrivalShift = -48;

    [Child] SceneObject taskContainer = null!;
    [Child] SceneObject tutorialView = null!;
    [Child("TutorialSlot")] TaskUIItem tutorialTaskItem = null!;
    [Child] SceneObject continueHint = null!;

    /// <summary>What the main task's row is made from.</summary>
    [Authored] Template taskItemPrefab = null!;

    /// <summary>What a side task's row is made from.</summary>
    [Authored] Template optionalItemTemplate = null!;

    /// <summary>The whole list.</summary>
    [Authored] Group taskCanvasGroup = null!;

    /// <summary>How far down the first side task lies, unless the main row is taller.</summary>
    [Authored] float optionalTaskInitialYOffset = 50;

    /// <summary>From one side task to the next, unless a row is taller.</summary>
    [Authored] float optionalTaskYShift = 100;

    readonly List<TaskUIItem> optionalRows = [];
    Tween? continueHintComes;
    TaskUIItem? mainRow;

    /// <summary>The row of a task, if it has one.</summary>
    public TaskUIItem? Find(string taskName)
    {
        foreach (var row in optionalRows)
            if (row.TaskData.TaskName == taskName) return row;
        return mainRow?.TaskData.TaskName == taskName ? mainRow : null;
    }

    /// <summary>Shows a row. A main task takes the place of the one before.</summary>
    public void AddTask(string taskName,
        string? taskDescription, Sprite? taskIcon, int currentProgress, int maxProgress, bool isOptional)
    {
        if (Find(taskName) is { } namesake && (isOptional || namesake != mainRow)) Remove(namesake);
        var row = isOptional
            ? optionalItemTemplate.Spawn<TaskUIItem>(taskContainer)
            : mainRow ??= taskItemPrefab.Spawn<TaskUIItem>(taskContainer);
        row.Initialize(new TaskDisplayData(taskName)
        {
            TaskDescription = taskDescription ?? "",
            TaskIcon = taskIcon,
            CurrentProgress = currentProgress,
            MaxProgress = maxProgress,
            IsOptional = isOptional,
        });
        if (isOptional) optionalRows.Add(row);
        UpdateOptionalTaskPositions(arriving: row);
        row.Object.LocalPosition = new Vector3(ArrivalShift, 0, 0);
        row.Object.TweenLocalMove(Vector3.Zero, MoveSeconds).Eased(Ease.OutCubic).Unscaled();
    }

    /// <summary>Marks a row as done or failed. A side task's row leaves a little later.</summary>
    public void CompleteTask(string taskName, bool failed = false)
    {
        if (Find(taskName) is not { } row) return;
        row.MarkCompleted(failed);
        if (row.TaskData.IsOptional) row.After(RemovalDelay, () => Remove(row)).Unscaled();
    }

    /// <summary>Sets the counter. A maximum of 0 or less hides it and keeps the stored one.</summary>
    public void UpdateTaskProgress(string taskName, int currentProgress, int maxProgress)
    {
        if (Find(taskName) is not { } row) return;
        row.TaskData.CurrentProgress = currentProgress;
        if (maxProgress > 0) row.TaskData.MaxProgress = maxProgress;
        row.UpdateDisplay(maxProgress);
        UpdateOptionalTaskPositions();
    }

    public void UpdateTaskDescription(string taskName, string? taskDescription)
    {
        Find(taskName)?.UpdateDescription(taskDescription ?? "");
        UpdateOptionalTaskPositions();
    }

    /// <summary>Gives the row of a task with several steps the title and icon of the next one. Its key stays.</summary>
    public void UpdateTaskPresentation(string taskKey, string? displayName, Sprite? icon)
    {
        Find(taskKey)?.UpdatePresentation(displayName, icon);
        UpdateOptionalTaskPositions();
    }

    /// <summary>Shows a row's title in the colour of success for a moment.</summary>
    public Task FlashTaskStepSuccess(string taskName, int holdMs) =>
        Find(taskName)?.FlashStepSuccess(holdMs, Lifetime) ?? Task.CompletedTask;

    /// <summary>Takes the main row away if it is done, where no other task comes at once to take its place.</summary>
    public void ClearFinishedTask()
    {
        if (mainRow is { TaskData.IsCompleted: true }) Remove(mainRow);
    }

    public void ClearAllTasks()
    {
        ShowTutorialView(false);
        while (optionalRows is [.., var last]) Remove(last);
        if (mainRow is not null) Remove(mainRow);
    }

    /// <summary>Takes the rows out of the picture, or lets them back in; they stay up to date.</summary>
    public void SetRowsVisible(bool isVisible) => taskCanvasGroup.Object.SetActive(isVisible);

    public void PrepareForBlockingTutorial() => taskCanvasGroup.SetActive(true);

    protected override void OnStart() => TutorialManager.Instance.PresentInTaskList(WhileAlive,
        started: _ => BeginLesson(), stepShown: ShowStep, completed: () => ShowTutorialView(false));

    // A lesson is about what comes next: after it, the task before would be old news.
    void BeginLesson()
    {
        ClearFinishedTask();
        ShowStep(null);
    }

    void ShowStep(TutorialStepDefinition? step)
    {
        taskCanvasGroup.SetActive(true);
        ShowTutorialView(true);
        tutorialTaskItem.SetTutorialContent(step?.Title ?? "", TutorialOverlayUI.DescriptionOf(step), step?.Icon);
        continueHint.SetActive(false);
        continueHintComes?.Kill();
        if (step?.StepType == TutorialStepType.SelectInput)
            continueHintComes = After(TutorialOverlayUI.UnreadSeconds, () => continueHint.SetActive(true)).Unscaled();
    }

    void ShowTutorialView(bool isShown)
    {
        tutorialView.SetActive(isShown);
        taskContainer.SetActive(!isShown);
        UpdateOptionalTaskPositions();
    }

    void Remove(TaskUIItem row)
    {
        if (row == mainRow) mainRow = null;
        optionalRows.Remove(row);
        row.Object.SetActive(false);
        row.Object.Destroy();
        UpdateOptionalTaskPositions();
    }

    void UpdateOptionalTaskPositions(TaskUIItem? arriving = null)
    {
        var y = Math.Max(optionalTaskInitialYOffset, (mainRow?.Element.Height ?? 0) + RowGap);
        foreach (var row in optionalRows)
        {
            var (element, place) = (row.Element, new Vector2(0, y));
            Tween.KillAll(element);
            element.TweenPosition(place, row == arriving ? 0 : MoveSeconds).Eased(Ease.OutCubic).Unscaled();
            y += Math.Max(optionalTaskYShift, element.Height + RowGap);
        }
    }

    // Nothing here calls what follows.

    /// <summary>Fades the list in, after half a second.</summary>
    public void ActivateCanvas() => taskCanvasGroup.SetActive(true, 0.5f).Delayed(0.5f);
}

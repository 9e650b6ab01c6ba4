using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>One row of the task list.</summary>
public sealed class TaskUIItem : Component
{
    const float PunchSeconds = 0.3f;

    [Child] Label taskText = null!;
    [Child] Label progressText = null!;
    [Child] Label descriptionText = null!;
    [Child] Image taskIconImage = null!;

    /// <summary>The title of a row that is done, or whose step has just succeeded.</summary>
    [Authored] Color successColor = new(0, 1, 0);

    /// <summary>The title of a row that has failed.</summary>
    [Authored] Color failureColor = new(1, 0, 0);

    Color? defaultTextColor;

    public TaskDisplayData TaskData { get; private set; } = new("");

    /// <summary>The row's rectangle.</summary>
    public Element Element => Object.Require<Element>();

    public void Initialize(TaskDisplayData data)
    {
        TaskData = data;
        Object.Name = taskText.Text = data.TaskName;
        taskText.Color = defaultTextColor ??= taskText.Color;
        ShowOutcome(isDone: false, hasFailed: false);
        ShowIcon(data.TaskIcon);
        UpdateDescription(data.TaskDescription);
        UpdateDisplay(data.MaxProgress);
    }

    /// <summary>Redraws the counter from the stored numbers; a single deed, or an argument of 0, has none.</summary>
    public void UpdateDisplay(int shownMaximum)
    {
        var text = shownMaximum > 0 ? $"{TaskData.CurrentProgress}/{TaskData.MaxProgress}" : "";
        if (text != progressText.Text && progressText.Text != "") Punch(progressText.Object);
        progressText.Text = text;
        progressText.Object.SetActive(text != "" && TaskData.MaxProgress > 1);
    }

    /// <summary>The first outcome stays.</summary>
    public void MarkCompleted(bool failed)
    {
        if (TaskData.IsCompleted) return;
        TaskData.IsCompleted = true;
        taskText.Color = failed ? failureColor : successColor;
        ShowOutcome(isDone: !failed, hasFailed: failed);
        ShowIcon(Sprite.Named(failed ? "xmark" : "check"));
        Punch(taskIconImage.Object);
        UpdateDisplay(TaskData.MaxProgress);
    }

    public void UpdateDescription(string description)
    {
        TaskData.TaskDescription = description;

        // The task counts first, and then fills the gap; meanwhile the line keeps its place.
        descriptionText.Text = description.Contains("{0}") ? " " : description;
        descriptionText.Object.SetActive(description != "");
    }

    /// <summary>Changes title and icon, where given, of a row that is still open.</summary>
    public void UpdatePresentation(string? displayName, Sprite? icon)
    {
        if (TaskData.IsCompleted) return;
        if (!string.IsNullOrEmpty(displayName)) taskText.Text = displayName;
        if (icon is not null) ShowIcon(TaskData.TaskIcon = icon);
    }

    public async Task FlashStepSuccess(int holdMs, CancellationToken token)
    {
        var flashed = TaskData;
        if (flashed.IsCompleted) return;
        taskText.Color = successColor;
        try
        {
            await Wait.Seconds(holdMs / 1000f, token);
        }
        finally
        {
            if (ReferenceEquals(flashed, TaskData) && !flashed.IsCompleted) taskText.Color = defaultTextColor!.Value;
        }
    }

    public void SetTutorialContent(string title, string description, Sprite? icon) =>
        Initialize(new TaskDisplayData(title) { TaskDescription = description, TaskIcon = icon });

    static void Punch(SceneObject part)
    {
        Tween.KillAll(part, complete: true);
        part.TweenPunchScale(new Vector3(0.35f), PunchSeconds, swings: 1).Unscaled();
    }

    void ShowIcon(Sprite? icon)
    {
        taskIconImage.Sprite = icon;
        taskIconImage.Object.SetActive(icon is not null);
    }

    void ShowOutcome(bool isDone, bool hasFailed)
    {
        taskIconImage.SetClass("task-done-icon", isDone);
        taskIconImage.SetClass("task-failed-icon", hasFailed);
        progressText.SetClass("task-done", isDone);
        progressText.SetClass("task-failed", hasFailed);
    }
}

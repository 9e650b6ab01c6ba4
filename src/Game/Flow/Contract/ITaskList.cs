using Engine.Interface;

namespace Sunmerra.Flow;

/// <summary>The rows that tell the player what to do. A row is known by the name of its task.</summary>
public interface ITaskList
{
    /// <summary>The list of the loaded scenes, if they have one.</summary>
    static ITaskList? Current => World.First<ITaskList>(includeInactive: true);

    /// <summary>Shows a row. A main task takes the place of the one before.</summary>
    void AddTask(string taskName,
        string? taskDescription, Sprite? taskIcon, int currentProgress, int maxProgress, bool isOptional);

    /// <summary>Marks a row as done or failed.</summary>
    void CompleteTask(string taskName, bool failed = false);

    /// <summary>Sets the counter. A maximum of 0 or less hides it and keeps the stored one.</summary>
    void UpdateTaskProgress(string taskName, int currentProgress, int maxProgress);

    void UpdateTaskDescription(string taskName, string? taskDescription);

    /// <summary>Gives the row of a task with several steps the title and icon of the next one. Its key stays.</summary>
    void UpdateTaskPresentation(string taskKey, string? displayName, Sprite? icon);

    /// <summary>Shows a row's title in the colour of success for a moment.</summary>
    Task FlashTaskStepSuccess(string taskName, int holdMs);

    void ClearAllTasks();
}

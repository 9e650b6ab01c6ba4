using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>
/// One run of a task's body: the classes it switched on, what it listens to, the counter in its row and whether it
/// is done. Disposing it undoes everything, however the run ended.
/// </summary>
public sealed class TaskRun(string taskName) : IDisposable
{
    readonly List<Component> waiting = [];

    /// <summary>What the end of the run undoes, in reverse.</summary>
    public Scope Scope { get; } = new();

    /// <summary>How many things the player has to do.</summary>
    public int RequiredCount { get; private set; }

    /// <summary>How many of them are done.</summary>
    public int CurrentCount { get; private set; }

    /// <summary>Whether the work is done.</summary>
    public bool IsCompleted { get; private set; }

    /// <summary>The targets of <see cref="UntilEach"/> that the player has not got to yet.</summary>
    public IReadOnlyList<Component> Outstanding => waiting;

    /// <summary>Makes a class a target for the length of the run and lights all its objects.</summary>
    public void Activate(Type type)
    {
        var manager = TaskManager.Instance;
        manager.RegisterActiveTaskType(type);
        Scope.Add(() => manager.UnregisterActiveTaskType(type));
    }

    /// <summary>Makes a class a target for the length of the run; the kind arms the objects it has chosen.</summary>
    public void ActivateSoft(Type type)
    {
        var manager = TaskManager.Instance;
        manager.RegisterActiveTaskTypeSoft(type);
        Scope.Add(() => manager.UnregisterActiveTaskTypeSoft(type));
    }

    /// <summary>Sets how many things there are to do, and shows the counter.</summary>
    public void Require(int count)
    {
        RequiredCount = count;
        ShowProgress(CurrentCount, RequiredCount);
    }

    /// <summary>Expects so many results of a type, and charges those that have not come when the run ends.</summary>
    public void Expect(SatisfactionType type, int count)
    {
        FlightScore.Current.Expect(type, count);
        Scope.Add(() =>
        {
            if (SatisfactionManager.InstanceIfExists is not null)
                FlightScore.Current.StopExpecting(type, chargeMissing: true);
        });
    }

    /// <summary>Gives the task's row the title and icon of the step that is due.</summary>
    public void Present(string title, Sprite? icon) => ITaskList.Current?.UpdateTaskPresentation(taskName, title, icon);

    /// <summary>Shows the row in the colour of success for a moment.</summary>
    public Task FlashSuccess(int milliseconds) =>
        ITaskList.Current?.FlashTaskStepSuccess(taskName, milliseconds) ?? Task.CompletedTask;

    /// <summary>Counts one thing as done; the last one completes the run.</summary>
    public void Count()
    {
        ShowProgress(++CurrentCount, RequiredCount);
        if (CurrentCount >= RequiredCount) Complete();
    }

    /// <summary>Ends the wait.</summary>
    public void Complete() => IsCompleted = true;

    /// <summary>Writes the counter of the task's row; a maximum of 0 or less leaves the row's own.</summary>
    public void ShowProgress(int current, int maximum) =>
        ITaskList.Current?.UpdateTaskProgress(taskName, current, maximum);

    /// <summary>Waits until the run is complete. A cancellation ends the wait just as quietly.</summary>
    public Task UntilDone(CancellationToken token) => Until(() => IsCompleted, token);

    /// <summary>
    /// Requires one deed on each of the targets, and waits for them. A target that is destroyed meanwhile is no longer
    /// asked for, since nobody could ever use it.
    /// </summary>
    /// <param name="whenDone">Sees to it that an action is called at each deed on a target.</param>
    public Task UntilEach<T>(IEnumerable<T> targets, Action<T, Action> whenDone, CancellationToken token)
        where T : Component
    {
        foreach (var target in targets)
        {
            waiting.Add(target);
            whenDone(target, () =>
            {
                if (waiting.Remove(target)) Count();
            });
        }

        Require(waiting.Count);

        return Until(() =>
        {
            var lost = waiting.RemoveAll(static target => !target.IsAlive());
            if (lost > 0) Require(RequiredCount - lost);
            return IsCompleted || waiting.Count == 0;
        }, token);
    }

    public void Dispose() => Scope.Dispose();

    /// <summary>Waits for a condition or a cancellation, whichever comes first.</summary>
    public static async Task Until(Func<bool> condition, CancellationToken token)
    {
        try
        {
            await Wait.Until(condition, token);
        }
        catch (OperationCanceledException)
        {
            // The body goes on to its clean-up, exactly as after a completion.
        }
    }
}

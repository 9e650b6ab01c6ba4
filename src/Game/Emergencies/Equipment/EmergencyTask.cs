using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>
/// An emergency that one piece of equipment ends. The player fetches it, or gets it for an ad or gems where it is
/// needed. The task only leads the way: the outcome is an event, raised by the equipment or the countdown.
/// </summary>
public abstract class EmergencyTask : BaseTaskSo
{
    const int StepFlashMilliseconds = 500;

    /// <summary>The row's second line while the equipment is still to be fetched.</summary>
    [Authored] string fetchDescription = "";

    /// <summary>That line while it is missing, and only the offer can get it.</summary>
    [Authored] string missingDescription = "";

    public override bool WouldUseAdPathWithoutPurchase => RequiresAd;

    /// <summary>What it takes.</summary>
    protected abstract Equipment Gear { get; }

    /// <summary>Whether that was not bought for this flight.</summary>
    protected bool RequiresAd => AdSkipBucketResolver.RequiresAdForItem(Gear.Supply);

    /// <summary>Whether it is on board, or the flight's emergency skip can still get it.</summary>
    protected bool CanBeEquipped => !RequiresAd || AdSkipBucketResolver.IsAdPathAvailableForItem(Gear.Supply);

    /// <summary>The equipment, while it is in the player's hands.</summary>
    protected EmergencyHoldable? Held =>
        Interactor.InstanceIfExists?.GetHeldObject() is EmergencyHoldable held && held.GetType() == Gear.Holdable
            ? held
            : null;

    /// <summary>
    /// Waits until the equipment is held or the run is complete. The end of the run empties the hands again.
    /// </summary>
    /// <param name="run">The run, which the outcome completes.</param>
    /// <param name="showTarget">Marks where it is needed: once it is held, or at once if the offer waits there.</param>
    /// <param name="token">Ends the wait quietly.</param>
    protected async Task Equip(TaskRun run, Action showTarget, CancellationToken token)
    {
        run.Scope.Add(() => Held?.TakeAway());
        if (RequiresAd)
        {
            showTarget();
            Present(Gear.UseLabel, missingDescription);
            await UntilHeld();
        }
        else
        {
            Present(Gear.FetchLabel, fetchDescription);
            using (var fetching = new TaskRun(TaskName))
            {
                fetching.Activate(Gear.Stock);
                await UntilHeld();
            }

            if (IsOver()) return;
            showTarget();
            await run.FlashSuccess(StepFlashMilliseconds);
        }

        if (!IsOver()) Present(Gear.UseLabel, TaskDescription);

        bool IsOver() => run.IsCompleted || token.IsCancellationRequested;

        Task UntilHeld() => TaskRun.Until(() => run.IsCompleted || Held is not null, token);
    }

    /// <summary>Lets the row say what is due now.</summary>
    protected void Present(string title, string description)
    {
        ITaskList.Current?.UpdateTaskPresentation(TaskName, title, icon: null);
        ITaskList.Current?.UpdateTaskDescription(TaskName, description);
    }

    /// <summary>
    /// A body that simply returned would count as done, so a lost emergency says otherwise first.
    /// </summary>
    protected void ReportLost(TaskRunner runner, CancellationToken token)
    {
        if (!token.IsCancellationRequested) runner.ForceCompleteTask(this, failed: true, TaskSkipReason.Timeout);
    }
}

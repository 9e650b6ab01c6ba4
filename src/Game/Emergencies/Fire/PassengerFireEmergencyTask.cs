using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>
/// A fire breaks out. The player takes an extinguisher, sprays until the flames are gone and hangs it up again. If she
/// does not, passengers panic.
/// </summary>
public sealed class PassengerFireEmergencyTask : EmergencyTask
{
    const string ReturnStepLabel = "Hang It Up Again";

    /// <summary>How long the flames take to die down when the task is failed from outside.</summary>
    const float DyingSeconds = 1;

    /// <summary>The row's second line once the fire is out.</summary>
    [Authored] string returnDescription = "";

    FireArea? activeFireArea;

    public override TaskLane Lane => TaskLane.Emergency;

    protected override Equipment Gear => Equipment.Extinguisher;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (runner.ShouldSkipEntireTaskForConsumedAdSkip(this)) return;
        if ((activeFireArea = FireManager.Instance.StartNextFire(runner.ChainOf(this))) is not { } area)
        {
            Log.Warning("PassengerFireEmergencyTask: No FireArea started.");
            return;
        }

        if (!CanBeEquipped)
        {
            area.Extinguish(success: false);
            return;
        }

        using var run = BeginRun();
        var isLost = false;
        EventManager.Subscribe<FireExtinguished>(fire =>
        {
            if (fire.Success) run.Complete();
        }, run.Scope);
        EventManager.Subscribe<FireTaskFailed>(failed =>
        {
            if (isLost || (failed.FireArea ?? area) != area) return;
            NervousPassengerService.AssignAndPanicForFire();
            isLost = true;
            run.Complete();
        }, run.Scope);

        await Equip(run, () => Mark(area.FirePoint, run), token);
        await run.UntilDone(token);
        if (isLost) ReportLost(runner, token);
        else if (!token.IsCancellationRequested && Held is { IsClone: false } held) await HangUp(held, run, token);
    }

    public override void ForceComplete()
    {
        if (CurrentRun is { IsCompleted: false }) activeFireArea?.Extinguish(success: true);
    }

    public override void ForceFail()
    {
        if (CurrentRun is { IsCompleted: false })
            EventManager.Trigger(new FireTaskFailed(activeFireArea, DeferVisualExtinguish: true, DyingSeconds));
    }

    static void Mark(ReleaseAreaGrid place, TaskRun run)
    {
        run.ActivateSoft(place.GetType());
        place.LightUp();
        run.Scope.Add(() => place.IfAlive()?.Dispose());
    }

    Task HangUp(EmergencyHoldable extinguisher, TaskRun run, CancellationToken token)
    {
        var holders = TaskTargets.Objects<FireExtinguisherHolderRelease>()
            .FindAll(holder => holder.IsHeldObjectAllowed(extinguisher));
        holders.ForEach(holder => Mark(holder, run));
        Present(ReturnStepLabel, returnDescription);
        return TaskRun.Until(() => holders.Count == 0 || !extinguisher.IsHeld, token);
    }
}

using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>An errand's last step: the player hands the thing over. Its end delay covers the thanks.</summary>
public abstract class ErrandReturnTask : ReleaseObjectTask
{
    public override bool IsDisabledByPassengerConfig => Errand.IsDisabled;

    public override bool ShouldSkipAfterActionable => Errand.CameToNothing;

    protected abstract Errand Errand { get; }

    public override Task WaitUntilActionableAsync(CancellationToken token) => Errand.UntilItCanBeGiven(token);

    public override void ForceComplete()
    {
        if (!Errand.Delivered) CallOff();
        Errand.Delivered = true;
    }

    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        var errand = Errand;
        if (errand.Delivered) return;
        if (errand.TargetRelease is not { } dropPoint)
        {
            Log.Warning($"{GetType().Name}: the passenger has no {ReleaseAreaTypeName}.");
            CallOff();
            return;
        }

        run.ActivateSoft(typeof(NPCInteractable));
        run.ActivateSoft(dropPoint.GetType());
        dropPoint.Open();
        await TaskRun.Until(() => errand.Delivered, token);

        // The program is closing: there is nobody left to charge or to call off.
        if (SatisfactionManager.InstanceIfExists is null) return;
        FlightScore.Current.StopExpecting(errand.Score, chargeMissing: !errand.Delivered);
        if (!errand.Delivered) CallOff();
    }

    /// <summary>Nobody is left waiting, and the player's hands are free for the next task.</summary>
    void CallOff()
    {
        Errand.TargetRelease?.Close();
        Errand.ReleaseAssignedPassenger();
        if (Interactor.Instance.GetHeldObject() is { } held && held.GetType().Name == TargetObjectTypeName)
            held.Object.Destroy();
    }
}

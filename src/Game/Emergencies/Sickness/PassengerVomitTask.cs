using Engine.Figures;
using Sunmerra.Books;
using Sunmerra.Cleaning;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>
/// Passengers feel sick, and the player brings one of them a bag. If it comes too late, cleaning up is her next task.
/// </summary>
public sealed class PassengerVomitTask : EmergencyTask
{
    public const string GiveStepLabel = "Give Vomit Bag";

    const string CleanUpTask = "SO_CleanVomitSpillTask";

    public override string PickupItemTypeName => nameof(VomitBagObject);

    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Vomit) < 1;

    protected override Equipment Gear => Equipment.VomitBag;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (!CanBeEquipped) return;
        var sick = PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.Vomit, NpcSpawner.Boarded);
        if (sick.Count == 0)
        {
            Log.Warning("PassengerVomitTask: nobody can be sick.");
            return;
        }

        using var run = BeginRun();
        NpcSpawner.Instance.VomitAnimationStart();
        sick.ForEach(guest => ((PatientRelease)guest.Serve.VomitBagServe).Open(run));
        IEmergencyDisplay.Current?.ShowVomitingCountdown();
        FlightScore.Current.Expect(SatisfactionType.GiveVomitBag, 1);
        Onlookers.Alarm(run.Scope, sick[0].Object.Require<Figure>().Socket(Bone.Head), bracingWithin: 0);

        var isLost = false;
        EventManager.Subscribe<VomitResult>(result =>
        {
            if (run.IsCompleted) return;
            isLost = !result.GoodVomit;
            if (isLost) MakeAMess(sick, runner);
            sick.ForEach(guest => guest.SetInTask(false));
            run.Complete();
        }, run.Scope);

        await Equip(run, showTarget: () => sick.ForEach(guest => guest.Interactable.EnableInteract()), token);
        if (!run.IsCompleted)
            foreach (var guest in sick.Where(guest => !guest.Emergency.IsVomiting))
                Log.Warning($"VomitTask: assigned {guest.Object.Name} is not animating (IsVomiting=false).");
        await run.UntilDone(token);
        if (isLost) ReportLost(runner, token);
    }

    public override void ForceComplete() => Settle(hasBag: true);

    public override void ForceFail() => Settle(hasBag: false);

    void Settle(bool hasBag)
    {
        if (CurrentRun is { IsCompleted: false }) EventManager.Trigger(new VomitResult(hasBag));
    }

    static void MakeAMess(List<NpcPassenger> sick, TaskRunner runner)
    {
        sick.ForEach(VomitFailTracker.Notify);
        sick.ForEach(PassengerSpillSpot.ActivateVomitSpill);
        AtmosphereVariantSequencer.StartIfNotPlaying(ESoundType.VomitGagging);
        if (Content.FindAsset<VomitSpillCleaningTask>(CleanUpTask) is { } cleanUp) runner.EnqueueNext(cleanUp);
        else Log.Warning($"PassengerVomitTask: {CleanUpTask} not found in Resources/Tasks.");
    }
}

/// <summary>The player cleans up after everybody whose bag came too late.</summary>
public sealed class VomitSpillCleaningTask : BaseTaskSo
{
    public override string TargetObjectTypeName => nameof(PassengerSpillSpot);

    public override bool IsDisabledByPassengerConfig => !VomitFailTracker.HasAny;

    public override Task RunAsync(TaskRunner runner, CancellationToken token) => RunCleanupAsync(TaskName, token);

    /// <summary>Waits until their puddles are gone, counting them in the row of that name.</summary>
    public static async Task RunCleanupAsync(string rowName, CancellationToken token)
    {
        var spots = VomitFailTracker.GetFailedPassengers().Select(PassengerSpillSpot.FindForPassenger)
            .OfType<PassengerSpillSpot>().Distinct().ToList();
        using var run = new TaskRun(rowName);
        run.Scope.Add(VomitFailTracker.Clear);
        if (spots.Count == 0) return;
        spots.ForEach(spot => spot.SetDirty(true, PassengerSpillKind.Vomit));
        await DirtSpot.UntilAllAreClean(run, spots, token);
    }
}

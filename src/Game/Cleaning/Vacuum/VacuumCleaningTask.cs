using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Cleaning;

/// <summary>
/// Counts the cleaned share of the floor in its row, and shows where the vacuum cleaner goes once that is enough. It
/// ends when the machine is put away, however early.
/// </summary>
public sealed class VacuumCleaningTask : BaseTaskSo
{
    const float ShortestPoll = 0.02f;

    /// <summary>Seconds between two looks at the floor.</summary>
    [Authored] float pollInterval = 0.1f;

    /// <summary>The exact class of what is put away.</summary>
    [Authored, BaseObjectType] string targetObjectTypeName = nameof(VacuumCleanerPushable);

    /// <summary>The exact class of the places for it.</summary>
    [Authored, ReleaseAreaType] string releaseAreaTypeName = nameof(VacuumCleanerPushableRelease);

    /// <summary>The row's title once the floor is clean.</summary>
    [Authored] string dropStepName = "Drop Vacuum Cleaner";

    /// <summary>The row's second line from then on.</summary>
    [Authored] string dropStepDescription = "";

    /// <summary>The row's icon from then on.</summary>
    [Authored] Sprite? dropStepIcon;

    /// <summary>The share from which the floor counts as clean.</summary>
    [Authored(Min = 0, Max = 1)] public float RequiredCoverage { get; init; } = 0.9f;

    public override string TargetObjectTypeName => targetObjectTypeName;

    public override string ReleaseAreaTypeName => releaseAreaTypeName;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (TaskTypes.Resolve(targetObjectTypeName) is not { } type) return;
        if (TaskTypes.Find(releaseAreaTypeName) is not { } areaType)
        {
            Log.Error("Could not find release area type: " + releaseAreaTypeName);
            return;
        }

        using var run = BeginRun();
        VacuumDirtCoverage.RequiredCoverage01 = RequiredCoverage;
        run.Activate(areaType);
        List<ReleaseAreaGrid> areas = [.. TaskTargets.Objects(areaType).OfType<ReleaseAreaGrid>()];
        ArmDropStep(areas, false);
        run.Scope.Add(() => PutAway(type, areas));
        run.Scope.Add(() => ArmDropStep(areas, true));
        foreach (var area in areas)
        {
            area.OnItemReleased += Released;
            run.Scope.Add(() => area.OnItemReleased -= Released);
        }
        await WatchFloor(run, areas, token);

        void Released(BaseObject item, ReleaseAreaGrid area)
        {
            if (item.GetType() == type) run.Complete();
        }
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    static void ArmDropStep(List<ReleaseAreaGrid> areas, bool armed)
    {
        foreach (var area in areas.Where(area => area.IsAlive()))
        {
            area.SetGuidanceVisible(armed);
            (area as VacuumCleanerPushableRelease)?.SetAutoReleaseArmed(armed);
        }
    }

    /// <summary>A run that is ended from outside must not leave the player bent over a running machine.</summary>
    static void PutAway(Type type, List<ReleaseAreaGrid> areas)
    {
        if (Interactor.InstanceIfExists is not { Pushing: { } pushed } hands || pushed.GetType() != type) return;
        if (areas.Find(area => area.IsAlive()) is { } place) hands.ForceEndHold(place);
    }

    Task WatchFloor(TaskRun run, List<ReleaseAreaGrid> areas, CancellationToken token)
    {
        var (nextPoll, shownPercent, isHandedOver) = (0f, -1, false);
        return TaskRun.Until(() =>
        {
            if (Clock.Time >= nextPoll) Poll();
            return run.IsCompleted;
        }, token);

        void Poll()
        {
            nextPoll = Clock.Time + MathF.Max(ShortestPoll, pollInterval);
            VacuumDirtCoverage.CaptureBaseline();
            if (VacuumDirtCoverage.CleanedPercent != shownPercent)
                run.ShowProgress(shownPercent = VacuumDirtCoverage.CleanedPercent, 100);
            if (isHandedOver || !VacuumDirtCoverage.IsCleanedTo(RequiredCoverage)) return;

            isHandedOver = true;
            ArmDropStep(areas, true);
            run.Present(dropStepName, dropStepIcon);
            ITaskList.Current?.UpdateTaskDescription(TaskName, dropStepDescription);
        }
    }
}

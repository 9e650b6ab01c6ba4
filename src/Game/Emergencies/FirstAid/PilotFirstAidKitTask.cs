using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Requests;

namespace Sunmerra.Emergencies;

/// <summary>A pilot faints, or both do, and the player carries the first-aid kit into the cockpit.</summary>
public sealed class PilotFirstAidKitTask : EmergencyTask
{
    /// <summary>Whether every pilot faints; otherwise they take turns from one time to the next.</summary>
    [Authored] public bool RequestFromAllPilots { get; init; }

    /// <summary>The class of the pilots' drop points.</summary>
    [Authored, ReleaseAreaType]
    public string PilotReleaseAreaTypeName { get; init; } = nameof(PilotUniversalReleaseArea);

    /// <summary>The class of what the player goes to.</summary>
    [Authored, BaseObjectType] string pickupItemTypeName = nameof(FirstAidKitObject);

    /// <summary>The class of what the player then holds.</summary>
    [Authored, BaseObjectType] string deliveredItemTypeName = nameof(FirstAidKitHoldable);

    /// <summary>Seconds for which the aircraft lurches as they slump over the controls.</summary>
    [Authored(Min = 0)] public float LurchSeconds { get; init; } = 1.4f;

    public override string PickupItemTypeName => pickupItemTypeName;

    public override string DeliveredItemTypeName => deliveredItemTypeName;

    protected override Equipment Gear => field ??= Equipment.FirstAidKit with
    {
        Stock = TaskTypes.Find(pickupItemTypeName) ?? typeof(FirstAidKitObject),
        Holdable = TaskTypes.Find(deliveredItemTypeName) ?? typeof(FirstAidKitHoldable),
    };

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var areaType = TaskTypes.Find(PilotReleaseAreaTypeName);
        List<ReleaseAreaGrid> areas = [.. TaskTargets.Objects(areaType).OfType<ReleaseAreaGrid>()];
        if (FindObstacle() is { } obstacle)
        {
            Log.Warning($"PilotFirstAidKitTask skipped: {obstacle}");
            return;
        }

        using var run = BeginRun();
        var fainting = RequestFromAllPilots ? Cockpit.Pilots : [Cockpit.TakeTurn(_ => true)!];
        run.Expect(SatisfactionType.PilotFirstAidKit, fainting.Count);
        run.ActivateSoft(typeof(PilotInteractable));
        run.ActivateSoft(areaType!);
        fainting.ForEach(point => Faint(point, areas, run));
        run.Require(fainting.Count);
        RaiseAlarm(fainting[0].Pilot, run.Scope);

        while (!run.IsCompleted && !token.IsCancellationRequested && CanBeEquipped)
        {
            await Equip(run, showTarget: () => fainting.FindAll(NeedsKit).ForEach(point => point.LightUp()), token);
            await TaskRun.Until(() => Held is null, token);
        }

        if (!run.IsCompleted) ReportLost(runner, token);
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    static bool NeedsKit(PilotInteractable point) => point.Pilot.CurrentRequest == PilotRequestType.FirstAidKit;

    static void Faint(PilotInteractable point, List<ReleaseAreaGrid> areas, TaskRun run)
    {
        var pilot = point.Pilot;
        pilot.StartFirstAidRequest();
        Cockpit.Bind(point, areas, run.Scope);
        point.DisableIndicator();
        pilot.OnRequestCompleted += OnCompleted;
        run.Scope.Add(() =>
        {
            pilot.OnRequestCompleted -= OnCompleted;
            if (pilot.IsAlive() && NeedsKit(point)) pilot.CancelRequest(keepFainted: true);
        });

        void OnCompleted(PilotRequestType type)
        {
            if (type != PilotRequestType.FirstAidKit) return;
            point.DisableIndicator();
            FlightScore.Current.Add(SatisfactionType.PilotFirstAidKit);
            run.Count();
        }
    }

    string? FindObstacle() => (TaskTypes.Find(pickupItemTypeName) ?? TaskTypes.Find(deliveredItemTypeName)) is null
        ? $"item types not found: {pickupItemTypeName}, {deliveredItemTypeName}"
        : Cockpit.FindObstacle(PilotReleaseAreaTypeName);

    void RaiseAlarm(PilotNpc pilot, Scope scope)
    {
        IEmergencyDisplay.Current?.ShowPilotFirstAidCountdown(pilot);
        scope.Add(() => World.First<PilotFirstAidCountdown>()?.Object.SetActive(false));
        TurbulenceManager.Instance.Jolt(LurchSeconds);
        AlarmLights.Raise(scope);
    }
}

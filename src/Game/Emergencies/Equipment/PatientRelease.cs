using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>
/// Where a passenger in trouble is given what helps. The passenger is aimed at and marked, not the area.
/// </summary>
public abstract class PatientRelease(Equipment gear, GameIconId icon, string hint)
    : AdSkipReleaseArea, IPersonalDropPoint
{
    public GameIconId Icon => icon;

    /// <summary>The passenger's interaction point, if it lies under one.</summary>
    public NPCInteractable? GetParentNpc() => Object.GetInParents<NPCInteractable>();

    public override ItemType? Supply => gear.Supply;

    public override void Initialize()
    {
        base.Initialize();
        ClearOccupancyForReuse();
        EnsureAllowedHoldableType(gear.Holdable.Name);
        DisableIndicator();
    }

    public override void SetHighlighted(bool highlighted) => GetParentNpc()?.SetHighlighted(highlighted);

    public override string GetInteractionText() => gear.UseLabel;

    public override string? GetHint() => hint;

    public override Sprite? GetInteractionHoldIconOverride() => IconLibrarySo.Get(icon, IconVariant.White);

    public override bool HasAdPathAvailable() =>
        base.HasAdPathAvailable() && (IsAdSkipOfferActive || GetParentNpc() is null);

    /// <summary>Lets the passenger stand in for it until the run ends. They are not marked yet.</summary>
    public void Open(TaskRun run)
    {
        var point = GetParentNpc()!;
        run.ActivateSoft(GetType());
        run.ActivateSoft(typeof(NPCInteractable));
        point.SetServing(this);
        point.DisableIndicator();
        SetAdSkipOfferActive(RequiresAdToServe);
        run.Scope.Add(() => point.IfAlive()?.StopServing());
    }

    /// <summary>Overrides call this too.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        SetAdSkipOfferActive(false);
    }
}

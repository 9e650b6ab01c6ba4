using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>Where the extinguisher is used on a fire. Without one on board it offers an ad or gems.</summary>
public sealed class FirePointRelease : AdSkipReleaseArea
{
    /// <summary>The area that it lies in.</summary>
    public FireArea FireArea => field ??= Object.GetInParents<FireArea>()!;

    /// <summary>Whether no extinguisher was bought.</summary>
    public bool RequiresAdToExtinguish => RequiresAdToServe;

    public override bool UseWithoutReleasing => true;

    public override ItemType? Supply => ItemType.FireExtinguisher;

    protected override string RewardedPlacement => Consts.RewardedNames.FireExtinguishRewardedPlacement;

    public override string GetInteractionText() => "Extinguish";

    public override Sprite? GetInteractionHoldIconOverride() =>
        IconLibrarySo.Get(GameIconId.FireExtinguisher, IconVariant.White);

    public override void Initialize()
    {
        if (!FireArea.IsOnFire) return;
        base.Initialize();
        ClearOccupancyForReuse();
    }

    public override void EnableIndicator()
    {
        if (FireArea.IsOnFire) base.EnableIndicator();
    }

    public override bool HasAdPathAvailable() => FireArea.IsOnFire && base.HasAdPathAvailable();

    /// <summary>Asks for the ad that brings an extinguisher. With one on board, the fire simply goes out.</summary>
    public void TryStartAdExtinguish()
    {
        if (!FireArea.IsOnFire) return;
        if (RequiresAdToExtinguish) Interact();
        else FireArea.Extinguish(success: true);
    }

    public override void OnUseProgress(float progress) => FireArea.OnExtinguishProgress(progress);

    /// <summary>The fire is left to burn itself out in the time that remained.</summary>
    public override void Decline()
    {
        float remaining = IEmergencyDisplay.Current?.GetFireCountdownRemainingSeconds() ?? 0;
        EventManager.Trigger(new FireTaskFailed(FireArea, DeferVisualExtinguish: true, remaining));
        if (TaskRunner.FindInstance() is { } runner
            && !runner.FailFirstActiveTaskOfType(typeof(PassengerFireEmergencyTask), TaskSkipReason.AdSkip))
            runner.RejectAdSkipForBlockedTask();
    }

    /// <summary>It stays, for the next fire in this place.</summary>
    public override void Dispose()
    {
        DisableIndicator();
        SetShapeEnabled(false);
    }

    protected override void OnPassengerItemReleased(BaseObject released) => FireArea.Extinguish(success: true);
}

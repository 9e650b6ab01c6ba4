namespace Sunmerra.Cabin;

/// <summary>Chooses the strategy for a target and hands it the player's actions.</summary>
public sealed class InteractionStrategyHandler
{
    readonly IInteractionStrategy[] strategies;

    public InteractionStrategyHandler() =>
        strategies = [Hold, Push, new CollectionStrategy(), new SimpleInteractionStrategy()];

    public HoldStrategy Hold { get; } = new();

    public PushStrategy Push { get; } = new();

    /// <summary>Busy hands have the first say; among the rest the earliest strategy that applies.</summary>
    public IInteractionStrategy? GetStrategyForTarget(BaseObject? target)
    {
        if (!target.IsAlive()) return null;
        if (target is ReleaseAreaGrid area)
        {
            if (Hold.IsValidReleaseArea(area)) return Hold;
            if (Push.IsValidReleaseArea(area)) return Push;
        }
        if (Hold.HeldItems.Count > 0 && Hold.CanHandle(target)) return Hold;
        if (Push.IsPushing && Push.CanHandle(target)) return Push;
        return Array.Find(strategies, strategy => strategy.CanHandle(target));
    }

    /// <summary>Moves the highlight from one target to the next.</summary>
    public void HandleTargetChanged(BaseObject? oldTarget, BaseObject? newTarget)
    {
        if (oldTarget.IsAlive()) oldTarget.SetHighlighted(false);
        if (newTarget is not { SuppressesHighlight: false }) return;
        if (GetStrategyForTarget(newTarget)?.Highlights(newTarget) == true) newTarget.SetHighlighted(true);
    }

    public void HandlePrimaryAction(BaseObject target, InteractionContext context) =>
        GetStrategyForTarget(target)?.OnPrimaryAction(target, context);

    public void HandleSecondaryAction(BaseObject target, InteractionContext context) =>
        GetStrategyForTarget(target)?.OnSecondaryAction(target, context);

    public void HandleForceClear(BaseObject target, InteractionContext context, bool triggerRelease) =>
        GetStrategyForTarget(target)?.ForceClear(target, context, triggerRelease);

    /// <summary>Forgets what is held and stops what is pushed.</summary>
    public void Cleanup()
    {
        Hold.Cleanup();
        Push.StopPush(context: null);
    }
}

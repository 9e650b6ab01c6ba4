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

    /// <summary>Highlights a target, unless it stays dark.</summary>
    public void Highlight(BaseObject target)
    {
        if (!target.SuppressesHighlight && GetStrategyForTarget(target)?.Highlights(target) == true)
            target.SetHighlighted(true);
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

/// <summary>One way of dealing with a target: holding, pushing, collecting or simply using it.</summary>
public interface IInteractionStrategy
{
    bool CanHandle(BaseObject target);

    /// <summary>Take, push, collect, use.</summary>
    void OnPrimaryAction(BaseObject target, InteractionContext context);

    /// <summary>Put down, give, let go.</summary>
    void OnSecondaryAction(BaseObject target, InteractionContext context)
    {
    }

    /// <summary>Whether the target lights up under the crosshair.</summary>
    bool Highlights(BaseObject target) => true;

    /// <summary>Forgets the target, with or without running its release.</summary>
    void ForceClear(BaseObject target, InteractionContext context, bool triggerRelease)
    {
    }
}

/// <summary>What the strategies know of the player.</summary>
/// <param name="HandsAnchor">Carries held items before the eyes.</param>
/// <param name="HandsAnchorStable">Carries those that do not tilt with the view.</param>
/// <param name="Pusher">What pushed objects follow.</param>
/// <param name="MaxHeldItems">How many items the hands take.</param>
/// <param name="OnHoldingChanged">Told whether something is held or pushed, whenever that may have changed.</param>
public sealed record InteractionContext(
    SceneObject HandsAnchor,
    SceneObject HandsAnchorStable,
    SceneObject Pusher,
    int MaxHeldItems,
    Action<bool> OnHoldingChanged);

/// <summary>Clears collectables away.</summary>
public sealed class CollectionStrategy : IInteractionStrategy
{
    public bool CanHandle(BaseObject target) => target is ICollectable;

    public void OnPrimaryAction(BaseObject target, InteractionContext context)
    {
        PlayerHands.Instance.Make(HandGesture.Push, target.Object);
        ((ICollectable)target).Collect();
    }
}

/// <summary>Uses whatever is used with one press.</summary>
public sealed class SimpleInteractionStrategy : IInteractionStrategy
{
    public bool CanHandle(BaseObject target) => target is InteractableObject;

    public void OnPrimaryAction(BaseObject target, InteractionContext context)
    {
        var used = (InteractableObject)target;
        PlayerHands.Instance.Make(used.Gesture, used.Object);
        used.Interact();
    }
}

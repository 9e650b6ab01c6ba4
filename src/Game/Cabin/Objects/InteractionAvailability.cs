using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>The rules, shared by clicks and buttons, of what may be done to a target now.</summary>
public static class InteractionAvailability
{
    /// <summary>The release area that a person stands in for, if any.</summary>
    public static ReleaseAreaGrid? ResolveProxyServingArea(BaseObject? target) =>
        (target as IServingProxy)?.GetServingArea() is { } area && area.IsAlive() ? area : null;

    /// <summary>The area for which a passenger stands in, else the target itself.</summary>
    public static BaseObject? ResolveEffectiveTarget(BaseObject? target) => ResolveProxyServingArea(target) ?? target;

    /// <summary>Whether an ad or gems are offered there for a missing supply.</summary>
    public static bool OffersAdPath(BaseObject? target) =>
        ResolveEffectiveTarget(target) is IAdSkipOffer offer && offer.HasAdPathAvailable();

    /// <summary>Whether using it takes a held button.</summary>
    public static bool RequiresHoldProgressToBegin(BaseObject? target) =>
        target is IHoldToInteract { RequiresHold: true };

    /// <summary>Whether releasing into it takes a held button.</summary>
    public static bool RequiresHoldProgressToRelease(BaseObject? target) =>
        target is ReleaseAreaGrid { UseWithoutReleasing: true };

    /// <summary>Whether the item in the hands would be served to this person.</summary>
    public static bool IsServeViaProxyWhileHolding(BaseObject? target, bool isHolding) =>
        isHolding && ResolveProxyServingArea(target) is { } area && TaskManager.Instance.IsObjectActive(area);

    /// <summary>Whether the target may be taken, pushed, collected or used.</summary>
    public static bool CanBeginHold(BaseObject? target, bool isHolding, bool isPushing, int heldCount, int maxHeld)
    {
        if (target is null or ReleaseAreaGrid or InteractableObject { IsInteractionAvailable: false }) return false;
        if (!target.IsInteractable() || (isHolding && heldCount >= maxHeld)) return false;

        bool hasAction = target is IHoldable or ICollectable or IInteractable || (target is IPushable && !isPushing);
        return hasAction && !OffersAdPath(target) && !IsServeViaProxyWhileHolding(target, isHolding);
    }

    /// <summary>Whether a click is enough for that.</summary>
    public static bool CanTouchBeginHold(
        BaseObject? target, bool isHolding, bool isPushing, int heldCount, int maxHeld) =>
        CanBeginHold(target, isHolding, isPushing, heldCount, maxHeld) && !RequiresHoldProgressToBegin(target);

    /// <summary>Whether a click is enough to release into an area.</summary>
    public static bool CanTouchEndHold(ReleaseAreaGrid? area) =>
        area is not null && !RequiresHoldProgressToRelease(area);
}

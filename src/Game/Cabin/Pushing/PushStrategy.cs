/*
 * Turns the player's actions into pushes of one cart at a time. The primary action takes hold of a
 * cart or lets go of the one in hand; the secondary lets go too, or parks the cart in a release
 * area that accepts it. Both endings go through ClearPushState, which empties the shared field and
 * reports free hands to the context.
 */
namespace Sunmerra.Cabin;

/// <summary>Starts and ends pushes, and parks what is pushed in release areas.</summary>
public sealed class PushStrategy : IInteractionStrategy
{
    PushableObject? currentPushed;

    public bool IsPushing => GetLivePushed() is not null;

    /// <summary>What is being pushed, while it exists.</summary>
    public PushableObject? GetLivePushed() => currentPushed.IsAlive() ? currentPushed : null;

    public bool CanHandle(BaseObject target) => target is PushableObject or ReleaseAreaGrid;

    public bool Highlights(BaseObject target) =>
        target is ReleaseAreaGrid area ? IsValidReleaseArea(area) : target != currentPushed;

    public void OnPrimaryAction(BaseObject target, InteractionContext context)
    {
        // Letting go comes first, whatever the target: with cart A in hand, an action on cart B
        // only drops A, and a second one takes B.
        if (IsPushing) StopPush(context);
        else if (target is PushableObject cart) BeginPush(cart, context);
    }

    public void OnSecondaryAction(BaseObject target, InteractionContext context)
    {
        // An area that refuses the cart changes nothing, so the push goes on.
        if (target is not ReleaseAreaGrid area) StopPush(context);
        else if (GetLivePushed() is { } cart && area.IsObjectTypeAllowed(cart)) Park(cart, area, context);
    }

    public void ForceClear(BaseObject target, InteractionContext context, bool triggerRelease) => StopPush(context);

    /// <summary>Whether what is pushed fits an area.</summary>
    public bool IsValidReleaseArea(ReleaseAreaGrid area) => area.IsObjectTypeAllowed(GetLivePushed());

    /// <summary>Lets go of what is pushed, where it stands.</summary>
    public void StopPush(InteractionContext? context)
    {
        if (GetLivePushed() is { } cart)
        {
            cart.Object.Layer = Layer.Interactable;
            cart.StopPush();
        }
        ClearPushState(context);
    }

    /// <summary>Forgets what was pushed.</summary>
    public void ClearPushState(InteractionContext? context)
    {
        // Tests the field itself, not GetLivePushed, so that a cart destroyed in mid-push still
        // frees the hands.
        if (currentPushed is null) return;
        currentPushed = null;
        context?.OnHoldingChanged(false);
    }

    void BeginPush(PushableObject cart, InteractionContext context)
    {
        currentPushed = cart;
        cart.Push();
        cart.SetPusher(context.Pusher);
        context.OnHoldingChanged(true);
    }

    void Park(PushableObject cart, ReleaseAreaGrid area, InteractionContext context)
    {
        var place = area.GetSnappedPosition(cart.Object.Position);
        var facing = area.ResolveObjectRotation(area.Object.Rotation);
        cart.SetReleaseCharacterRotation(area.ResolveCharacterRotation());
        if (area.AutoRelease)
        {
            // The area lasts until the roll ends, but Release below runs at once: a cart still
            // following its pusher would pull against the roll.
            cart.RollTo(place, facing).OnComplete(area.Dispose);
        }
        else
        {
            (cart.Object.Position, cart.Object.Rotation) = (place, facing);
            area.Dispose();
        }

        cart.Release();
        area.NotifyItemReleased(cart);
        ClearPushState(context);
    }
}

namespace Sunmerra.Cabin;

/// <summary>Keeps the items in the player's hands and puts them down into release areas.</summary>
public sealed class HoldStrategy : IInteractionStrategy
{
    /// <summary>Added to an item's held position, with a step to the side for each item already held.</summary>
    static readonly Vector3 HandOffset = new(0, -0.75f, -0.5f), SideStep = new(0.3f, 0, 0);

    readonly List<HoldableObject> heldItems = [];

    /// <summary>The items in the hands, oldest first.</summary>
    public IReadOnlyList<HoldableObject> HeldItems =>
        heldItems.TrueForAll(IsInHands) ? heldItems : heldItems.FindAll(IsInHands);

    public bool CanHandle(BaseObject target) => target is HoldableObject or ReleaseAreaGrid;

    public bool Highlights(BaseObject target) =>
        target is ReleaseAreaGrid area ? IsValidReleaseArea(area) : !HeldItems.Contains(target);

    public void OnPrimaryAction(BaseObject target, InteractionContext context)
    {
        if (target is HoldableObject item) TryHoldDirect(item, context);
    }

    public void OnSecondaryAction(BaseObject target, InteractionContext context)
    {
        if (target is not ReleaseAreaGrid area || ResolveReleasableFor(area) is not { } item) return;
        if (area.UseWithoutReleasing)
        {
            area.IsReleased = true;
            area.NotifyItemReleased(item);
            area.Dispose();
            return;
        }

        heldItems.Remove(item);
        PlayerHands.Instance.BeginToGive(item);
        item.PutDownIn(area);
        PlayerHands.Instance.ShowGiven(item);
        context.OnHoldingChanged(HeldItems.Count > 0);
    }

    public void ForceClear(BaseObject target, InteractionContext context, bool triggerRelease)
    {
        if (HeldItems is not [.., var latest]) return;
        var item = target as HoldableObject ?? latest;
        if (heldItems.Contains(item)) LetGo(item, context, triggerRelease);
    }

    /// <summary>Whether a held item fits an area.</summary>
    public bool IsValidReleaseArea(ReleaseAreaGrid area) => ResolveReleasableFor(area) is not null;

    /// <summary>Takes an item; full hands drop their latest for it. False when the item refuses.</summary>
    public bool TryHoldDirect(HoldableObject item, InteractionContext context)
    {
        if (!item.IsAlive()) return false;
        ForgetGone(context);
        if (heldItems.Contains(item)) return true;
        if (heldItems.Count >= context.MaxHeldItems)
        {
            heldItems[^1].Object.SetParent(null, keepWorldPose: true);
            LetGo(heldItems[^1], context, runRelease: true);
        }
        return Take(item, context);
    }

    /// <summary>Forgets items that were destroyed, or let go of by their tasks, without a word to the hands.</summary>
    public void ForgetGone(InteractionContext context)
    {
        int gone = heldItems.RemoveAll(static item => !IsInHands(item));
        if (gone > 0 && heldItems.Count == 0) context.OnHoldingChanged(false);
    }

    /// <summary>Removes the held items without releasing them.</summary>
    public void Cleanup()
    {
        heldItems.ForEach(item => item.IfAlive()?.Object.Destroy());
        heldItems.Clear();
    }

    static bool IsInHands(HoldableObject item) => item.IsAlive() && item.IsHeld;

    bool Take(HoldableObject item, InteractionContext context)
    {
        var thing = item.Object;
        (var parent, var position, var rotation, var scale) =
            (thing.Parent, thing.LocalPosition, thing.LocalRotation, thing.LocalScale);

        var lyingAt = (thing.Position, thing.Rotation);
        thing.SetParent(item.KeepWorldPosition ? context.HandsAnchorStable : context.HandsAnchor, keepWorldPose: true);
        bool isExact = item.KeepWorldPosition || item.StaticPosition;
        thing.LocalPosition = item.HeldPosition + (isExact ? Vector3.Zero : HandOffset + SideStep * heldItems.Count);
        thing.LocalEuler = item.StaticRotation ? item.HeldRotation : Vector3.Zero;
        item.Hold();

        if (!item.IsHeld)
        {
            thing.SetParent(parent, keepWorldPose: false);
            (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (position, rotation, scale);
            return false;
        }
        heldItems.Add(item);
        PlayerHands.Instance.Fetch(item, lyingAt);
        context.OnHoldingChanged(true);
        return true;
    }

    void LetGo(HoldableObject item, InteractionContext context, bool runRelease)
    {
        heldItems.Remove(item);
        if (runRelease) item.Release();
        item.IsHeld = false;
        context.OnHoldingChanged(HeldItems.Count > 0);
    }

    /// <summary>The latest item that an area takes, in any of its forms.</summary>
    HoldableObject? ResolveReleasableFor(ReleaseAreaGrid area)
    {
        var items = HeldItems;
        for (int index = items.Count - 1; index >= 0; index--)
            foreach (var form in items[index].Object.Components)
                if (area.IsObjectTypeAllowed(form as BaseObject) && area.IsHeldObjectAllowed(items[index]))
                    return items[index];
        return null;
    }
}

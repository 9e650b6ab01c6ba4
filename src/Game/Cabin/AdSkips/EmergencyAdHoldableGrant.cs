using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Puts emergency equipment that was not on board into the player's hands.</summary>
public static class EmergencyAdHoldableGrant
{
    /// <summary>False when the hands are not empty, or the supply has no template that can be held.</summary>
    /// <param name="itemType">What it is.</param>
    /// <param name="source">Where it is seen to come from.</param>
    public static bool TryGrantIntoHands(ItemType itemType, SceneObject? source = null)
    {
        if (Interactor.InstanceIfExists is not { IsHolding: false } hands) return false;
        if (ContentManager.InstanceIfExists is not { } stock || !stock.TryGetItemPrefab(itemType, out var template))
            return Refuse($"no service prefab for {itemType}.");
        if (SpawnHoldableFromServiceRoot(template) is not { } item)
            return Refuse($"failed to spawn holdable for {itemType}.");

        if (source is not null) item.Object.SetPose(source.Position, source.Rotation);
        ObjectManager.Instance.RegisterObject(item);
        if (hands.TryHoldDirectly(item)) return true;
        item.Object.Destroy();
        return false;
    }

    /// <summary>The same at the price of the flight's emergency skip. The emergency's countdown begins anew.</summary>
    public static bool TryGrantAndConsumeEmergencyAdSkip(ItemType itemType)
    {
        if (!TryGrantIntoHands(itemType)) return false;
        TaskRunner.FindInstance()?.ConsumeAdSkip(TaskRunner.AdSkipBucket.Emergency);
        EventManager.Trigger(Consts.EventNames.EmergencyCountdownReset);
        return true;
    }

    /// <summary>Destroys the item that was taken last, if it is of exactly this class.</summary>
    public static void TryDisposeHeldItem(Type holdableType)
    {
        if (Interactor.Instance.GetHeldObject() is not { } held || held.GetType() != holdableType) return;
        Interactor.Instance.ForceClear(held, triggerRelease: false);
        ObjectManager.InstanceIfExists?.UnregisterObject(held);
        held.Object.Destroy();
    }

    static HoldableObject? SpawnHoldableFromServiceRoot(Template template)
    {
        if (template.Root.Get<HoldableObject>() is null) return null;

        var item = template.Spawn<HoldableObject>();
        item.InitObject();
        item.Initialize();
        item.Enabled = true;
        foreach (var part in item.Object.Components.OfType<IAdGrantPart>().ToList()) part.OnGranted();
        return item;
    }

    static bool Refuse(string reason)
    {
        Log.Warning($"{nameof(EmergencyAdHoldableGrant)}: {reason}");
        return false;
    }
}

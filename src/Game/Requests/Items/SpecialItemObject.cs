using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>
/// An extra as it stands on its shelf. Its <see cref="SpecialItemHoldable"/> lies on the same object, and at most one
/// of the two is enabled.
/// </summary>
public abstract class SpecialItemObject : ServiceItemInteractable
{
    /// <summary>What it hands out when it stays where it is.</summary>
    [Authored] Template? prefab;

    HoldableObject? holdable;

    /// <summary>Whether it has been put down once. From then on a press gives a copy.</summary>
    public bool GetObject { get; private set; }

    protected override Template? Deliverable => prefab;

    /// <summary>What was handed out is gone, until the next guest asks for it.</summary>
    protected override bool IsNeeded
    {
        get
        {
            foreach (var guest in NpcSpawner.Boarded)
                if (guest.IsAlive() && guest.Interactable.OrderSource == this) return true;
            return false;
        }
    }

    /// <summary>Whether it is still packed.</summary>
    protected bool IsInSupplyBox => Object.GetInParents<DeliveryBoxObject>() is not null;

    public override void Initialize()
    {
        base.Initialize();
        (IsInteractionAvailable, Enabled, GetObject, InteractionText) = (true, true, false, EInteractionText.PickUp);
        holdable?.Enabled = false;
    }

    public override void Interact()
    {
        if (TryPlaceToGalley() || !AreHandsFree) return;
        if (UseExistingHoldable() && holdable.IsAlive())
        {
            Interact(playFeedback: true);
            (Enabled, holdable.Enabled) = (false, true);
            Interactor.Instance.TryHoldDirectly(holdable);
        }
        else if (TryInstantiateConfiguredPrefab(out var copy))
        {
            Interact(playFeedback: true);
            ConfigureSpawnedClone(copy);
            TryHandOut(copy);
        }
    }

    /// <summary>Makes it a source of copies, where the player has put it down.</summary>
    internal void BecomeSource() => (Enabled, GetObject, InteractionText) = (true, true, EInteractionText.PickUp);

    /// <summary>Whether a press takes the item itself.</summary>
    protected virtual bool UseExistingHoldable() => !GetObject;

    /// <summary>Where a kind prepares a copy that a press hands out.</summary>
    protected virtual void ConfigureSpawnedClone(HoldableObject spawned)
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        holdable = Object.Get<HoldableObject>();
        if (holdable is null) return;
        holdable.InitObject();
        (Enabled, InteractionText) = (false, EInteractionText.PickUp);
    }
}

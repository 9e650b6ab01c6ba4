using System.Diagnostics.CodeAnalysis;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>
/// A supply that has its place in the galley, and from which the player gets something to hand over. The place is bare
/// until that is used up, another is needed and nobody looks.
/// </summary>
public class ServiceItemInteractable : InteractableObject, IServiceBox, IDeliverableSource
{
    [Child] SceneObject look = null!;

    /// <summary>What the player got from it last.</summary>
    HoldableObject? taken;

    bool placementArmed;

    /// <summary>The class of the galley grid that it belongs on.</summary>
    [Authored] public string GalleyReleaseTypeName { get; set; } = "";

    /// <summary>Whether it has a place to go to.</summary>
    public bool HasGalleyTarget => !string.IsNullOrWhiteSpace(GalleyReleaseTypeName);

    public bool IsLooseItem => HasGalleyTarget && !DeliveryPlacementUtil.IsAlreadyAtRelease(Object);

    /// <summary>What it hands out; without one, a copy of itself.</summary>
    protected virtual Template? Deliverable => null;

    /// <summary>Whether there has to be another in its place.</summary>
    protected virtual bool IsNeeded => true;

    /// <summary>Whether the player is there and holds nothing.</summary>
    protected static bool AreHandsFree => !Interactor.Instance.IsHolding;

    /// <summary>Arms it for a task, which then finds it in its place.</summary>
    public override void Initialize()
    {
        base.Initialize();
        look.SetActive(true);
    }

    public void ArmPlacement() => placementArmed = true;

    public void DisarmPlacement() => placementArmed = false;

    public virtual void PlaceToNextRelease(bool instant)
    {
        var gridType = ServiceItemAutoPlacer.ResolveGridType(GalleyReleaseTypeName);
        if (IsLooseItem && ServiceItemAutoPlacer.PlaceToGalleyGrid(Object, gridType, sameTypeIndex: 0, instant))
            DeliveryPlacementUtil.MarkPlaced(Object);
        Interact(playFeedback: !instant);
    }

    /// <summary>Puts it in its place, if that is what the next press was to do.</summary>
    public bool TryPlaceToGalley()
    {
        if (!placementArmed) return false;
        DisarmPlacement();
        PlaceToNextRelease(instant: false);
        return true;
    }

    /// <summary>Puts a new item into the player's hands, if they are empty.</summary>
    public bool TrySpawnDeliverableIntoHands() =>
        AreHandsFree && SpawnDeliverableHoldable() is { } item && TryHandOut(item);

    public virtual Task<bool> TrySpawnDeliverableIntoHandsAsync(SceneObject? deliverTarget) =>
        Task.FromResult(TrySpawnDeliverableIntoHands());

    /// <summary>Makes a new item, ready to be held; null when it has nothing to make one from.</summary>
    public HoldableObject? SpawnDeliverableHoldable() =>
        TryInstantiateConfiguredPrefab(out var item) ? item : CopyHoldable(Object);

    /// <summary>The same from its template alone.</summary>
    public bool TryInstantiateConfiguredPrefab([NotNullWhen(true)] out HoldableObject? item) =>
        (item = MakeReady(Deliverable?.Spawn(), Object)) is not null;

    /// <summary>A copy of an object, ready to be held; null if that object cannot be held.</summary>
    public static HoldableObject? CopyHoldable(SceneObject? original) =>
        original?.Get<HoldableObject>() is null ? null : MakeReady(original.Clone(null), original);

    /// <summary>Puts what was made for the player into their hands.</summary>
    protected bool TryHandOut(HoldableObject item)
    {
        if (!Interactor.Instance.TryHoldDirectly(item)) return false;
        LeaveBare().Forget();
        return true;
    }

    /// <summary>Shows its place bare, now that the player holds what was there.</summary>
    protected async Task LeaveBare()
    {
        taken = Interactor.Instance.GetHeldObject();
        look.SetActive(false);
        await Wait.Until(CanBeRefilled, Lifetime);
        look.SetActive(true);
    }

    bool CanBeRefilled() =>
        taken.IfAlive()?.Object.IsActive != true && IsNeeded && Camera.Main?.IsOnScreen(Object.Position) != true;

    static HoldableObject? MakeReady(SceneObject? copy, SceneObject source)
    {
        copy?.SetPose(source.Position, source.Rotation);
        copy?.SetActive(true);
        if (copy?.Get<HoldableObject>() is not { } item) return null;
        item.Initialize();
        item.InitObject();
        return item;
    }
}

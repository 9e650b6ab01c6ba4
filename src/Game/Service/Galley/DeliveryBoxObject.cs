using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>The box in which the flight's supplies come aboard. Put down in the galley, it unpacks itself.</summary>
public sealed class DeliveryBoxObject : HoldableObject, IDeliveryBox
{
    const float VanishSeconds = 0.5f, SecondsBetweenPieces = 0.12f, PieceVolume = 0.5f;

    /// <summary>Seconds for which the empty box stays, and in which the supplies go to their places.</summary>
    const float EmptyBoxSeconds = 1.2f, FirstSupplySeconds = 0.6f, NextSupplySeconds = 0.025f;

    /// <summary>Metres from its floor to just above its rim.</summary>
    const float OverTheRim = 0.38f;

    /// <summary>
    /// Metres within which supplies are seen to go to their places: to another wall they would fly past the player's
    /// head.
    /// </summary>
    const float FarthestSeen = 1.6f;

    /// <summary>The sorts of supply that it can hold, beside the service boxes among its children.</summary>
    [Authored] List<ItemMapping> itemMappings = [];

    /// <summary>Degrees by which the flaps swing open, until they hang down outside, and the seconds for it.</summary>
    const float FlapsOpen = 265, FlapSeconds = 0.4f;

    /// <summary>The tape over the flaps, shown until the box is first lifted.</summary>
    [Authored] SceneObject? boxCover;

    /// <summary>They turn at the upper edges of its sides.</summary>
    [Authored] List<SceneObject> flaps = [];

    /// <summary>What is seen of it without its contents.</summary>
    [Authored] SceneObject? openBox;

    readonly List<Packed> contents = [];

    /// <summary>Fills it with what was bought for this flight.</summary>
    public void FulfillAutoOrder() => Fill(ContentManager.Instance.GetPurchasedItems());

    /// <summary>
    /// Closes it and fills it with supplies. Sorts that have no mapping or no template are passed over.
    /// </summary>
    public void Fill(IEnumerable<ContentSubCategorySo> supplies)
    {
        contents.Clear();
        boxCover?.SetActive(true);
        foreach (var flap in flaps) flap.LocalRotation = Quaternion.Identity;
        foreach (var supply in supplies)
        {
            if (itemMappings.Find(mapping => mapping.ItemType == supply.ItemType) is { } mapping
                && (mapping.AutoPlaceOnSpawn || mapping.Slot is not null)
                && ContentManager.Instance.TryGetItemPrefab(supply.ItemType, out var template))
                for (int packed = 0; packed < mapping.Count; packed++) Pack(template, mapping);
        }
    }

    public override void Hold()
    {
        base.Hold();
        RevealContents();
    }

    public override void PutDownIn(ReleaseAreaGrid area)
    {
        if (area is not DeliveryBoxRelease)
        {
            base.PutDownIn(area);
            return;
        }

        area.Dock(Object);
        var packed = contents.Where(IsInside).Select(packed => packed.Item)
            .Concat(Object.AllInChildren<ServiceBox>(includeInactive: true).Select(box => box.Object))
            .Select(thing => (
                Item: thing, From: (thing.Position, thing.Rotation),
                Lift: Object.Position.Y + OverTheRim - thing.Position.Y)).ToList();
        Release();
        var empty = LeaveEmptyBox();
        InstantUnpackAndPlaceAll();
        packed.RemoveAll(static thing => Vector3.Distance(thing.Item.Position, thing.From.Position) > FarthestSeen);
        foreach (var (number, (item, from, lift)) in packed.Index())
            PlayerHands.Instance.Send(item, from, FirstSupplySeconds + number * NextSupplySeconds, empty, lift);
        area.NotifyItemReleased(this);
        area.Dispose();
    }

    /// <summary>Leaves a picture of the open box for a moment, so that it is seen to be put down.</summary>
    SceneObject? LeaveEmptyBox()
    {
        if (openBox?.Clone() is not { } empty) return null;
        empty.SetPose(openBox.Position, openBox.Rotation);
        PlayerHands.Instance.TurnInto(empty);
        empty.TweenScale(0, VanishSeconds).Eased(Ease.InBack).Delayed(EmptyBoxSeconds).OnComplete(empty.Destroy);
        return empty;
    }

    /// <summary>Opens it and shows what is inside.</summary>
    public void RevealContents()
    {
        if (boxCover is { IsActiveSelf: true })
            foreach (var flap in flaps)
                flap.TweenLocalEuler(new(0, 0, -FlapsOpen * MathF.Sign(flap.LocalPosition.X)), FlapSeconds);
        boxCover?.SetActive(false);
        foreach (var look in Object.AllInChildren<TierLook>()) look.Refresh();
        foreach (var packed in contents) packed.Item.IfAlive()?.SetActive(true);
    }

    /// <summary>Puts everything in its place and removes the box.</summary>
    public void InstantUnpackAndPlaceAll()
    {
        RevealContents();
        int placed = 0;
        foreach (var packed in contents.Where(IsInside))
        {
            SetFree(packed);
            PlaceInGalley(packed.Item);
            BeHeardPlacing(placed++);
        }
        foreach (var box in Object.AllInChildren<ServiceBox>(includeInactive: true))
        {
            box.Object.SetParent(null);
            box.PlaceToNextRelease(instant: true);
            BeHeardPlacing(placed++);
        }
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
        Object.Destroy();
    }

    /// <summary>
    /// Shrinks away with all that is still inside, except for emergency equipment. Bags go to their place, where a task
    /// looks for them; kits and extinguishers stay where the box stood.
    /// </summary>
    public void DestroySequence()
    {
        RevealContents();
        foreach (var packed in contents.Where(IsInside))
        {
            var sort = packed.Mapping.ItemType;
            if (sort is ItemType.FirstAidKit or ItemType.FireExtinguisher or ItemType.VomitBags) SetFree(packed);
            if (sort == ItemType.VomitBags) PlaceInGalley(packed.Item);
        }
        Object.TweenScale(0, VanishSeconds).Eased(Ease.OutBack).OnComplete(Object.Destroy);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var preview in itemMappings.SelectMany(mapping => mapping.Slot?.Children ?? []))
            preview.Destroy();
    }

    protected override void OnStart() =>
        EventManager.Subscribe(Consts.EventNames.OrderRequested, FulfillAutoOrder, WhileEnabled);

    /// <summary>Everything is in its place at once, but one hears it set down piece by piece.</summary>
    static void BeHeardPlacing(int number) => SoundManager.InstanceIfExists?
        .PlaySoundDelayed(ESoundType.AddSomethingHere, number * SecondsBetweenPieces)?.Volume = PieceVolume;

    void Pack(Template template, ItemMapping mapping)
    {
        var item = template.Spawn(mapping.AutoPlaceOnSpawn ? null : mapping.Slot);
        (item.LocalPosition, item.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        if (!string.IsNullOrWhiteSpace(mapping.GalleyReleaseTypeName))
            item.Get<ServiceItemInteractable>()?.GalleyReleaseTypeName = mapping.GalleyReleaseTypeName;
        var holdable = item.Get<HoldableObject>();
        if (mapping.ItemType == ItemType.FireExtinguisher) holdable?.Initialize();
        if (mapping.AutoPlaceOnSpawn && PlaceInGalley(item)) return;

        var ownScale = item.LocalScale;
        holdable?.OnHold += _ => item.LocalScale = ownScale;
        item.LocalScale = mapping.GetBoxDisplayLocalScale(ownScale);
        item.SetActive(false);
        contents.Add(new(item, mapping, ownScale));
    }

    bool IsInside(Packed packed) => packed.Item.IsAlive() && packed.Item.IsInside(Object);

    static void SetFree(Packed packed)
    {
        packed.Item.SetParent(null);
        packed.Item.LocalScale = packed.OwnScale;
        ObjectManager.Instance.RegisterObject(packed.Item.Get<HoldableObject>());
    }

    static bool PlaceInGalley(SceneObject item)
    {
        if (item.Get<ServiceItemInteractable>() is not { HasGalleyTarget: true } supply) return false;
        supply.PlaceToNextRelease(instant: true);
        return true;
    }

    sealed record Packed(SceneObject Item, ItemMapping Mapping, Vector3 OwnScale);
}

using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>The place of one of the extras that can be bought for a flight.</summary>
public abstract class ItemRelease(SpecialRequestType request) : AdSkipReleaseArea
{
    readonly Extra extra = Extra.Of(request)!;

    public override string? StockTypeName =>
        extra.Supply is ItemType.PainKillers or ItemType.Blanket or ItemType.Headphones or ItemType.Pillow
            ? $"{extra.Request}Object"
            : null;

    public override ItemType? Supply => extra.Supply;

    protected override string RewardedPlacement => extra.Placement;

    public override string GetInteractionText() => $"Give {extra.Request}";

    protected override void OnPassengerItemReleased(BaseObject released)
    {
        if (!SpecialRequestTypeExtensions.TryToItemTypeFromOrderType(GetOrderType(), out var kind)) return;
        EventManager.Trigger(new SpecialRequestDelivered(kind, Object.GetInParents<NpcPassenger>()));
    }
}

public sealed class BeerRelease() : ItemRelease(SpecialRequestType.Beer);

public sealed class BlanketRelease() : ItemRelease(SpecialRequestType.Blanket);

public sealed class ChocolateRelease() : ItemRelease(SpecialRequestType.Chocolate);

public sealed class CoffeeRelease() : ItemRelease(SpecialRequestType.Coffee);

public sealed class HeadphonesRelease() : ItemRelease(SpecialRequestType.Headphones);

public sealed class NutsRelease() : ItemRelease(SpecialRequestType.Nuts);

public sealed class PillowRelease() : ItemRelease(SpecialRequestType.Pillow);

public sealed class PopcornRelease() : ItemRelease(SpecialRequestType.Popcorn);

public sealed class WineRelease() : ItemRelease(SpecialRequestType.Wine);

/// <summary>Under a passenger it is the passenger who is marked and lights up, not the area.</summary>
public sealed class PainkillerRelease() : ItemRelease(SpecialRequestType.Painkiller)
{
    /// <summary>The passenger's interaction point, if it lies under one.</summary>
    public BaseObject? GetParentNpc() => Object.GetInParents<IServingProxy>() as BaseObject;

    /// <summary>The object of the passenger's interaction point.</summary>
    public SceneObject? GetRegisteredNpcGameObject() => GetParentNpc()?.Object;

    public override void Initialize()
    {
        base.Initialize();
        if (GetParentNpc() is not null) DisableIndicator();
    }

    public override void SetHighlighted(bool highlighted) => GetParentNpc()?.SetHighlighted(highlighted);

    public override bool HasAdPathAvailable() => GetParentNpc() is null
        ? base.HasAdPathAvailable()
        : IsAdSkipOfferActive && AdSkipBucketResolver.IsFlowAdSkipAvailable(GetAdSkipBucket());

    public override bool TrySkip() =>
        TaskRunner.FindInstance()?.CompleteAdSkipSuccess(GetAdSkipBucket(), () => Announce(given: true)) ?? false;

    public override void Decline()
    {
        Announce(given: false);
        if (TaskTypes.Find("PainkillerHoldable") is { } pills)
            TaskRunner.FindInstance()?.FailActiveTasksTargeting(pills);
    }

    void Announce(bool given) => EventManager.Trigger(new PainkillerResult(given, GetRegisteredNpcGameObject()));

    // Nothing here calls what follows.

    /// <summary>Does nothing: its passenger is the one that it lies under.</summary>
    public void RegisterNpc(BaseObject npc) { }
}

using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using static Sunmerra.Core.Consts.RewardedNames;

namespace Sunmerra.Service;

/// <summary>The place of one of the extras that can be bought for a flight.</summary>
public abstract class ItemRelease(ItemType item, string name, string placement) : AdSkipReleaseArea
{
    /// <inheritdoc/>
    public override string? StockTypeName =>
        item is ItemType.PainKillers or ItemType.Blanket or ItemType.Headphones or ItemType.Pillow
            ? $"{name}Object"
            : null;

    protected override ItemType? Supply => item;

    protected override string RewardedPlacement => placement;

    public override string GetInteractionText() => $"Give {name}";

    protected override void OnPassengerItemReleased(BaseObject released)
    {
        if (!SpecialRequestTypeExtensions.TryToItemTypeFromOrderType(GetOrderType(), out var kind)) return;
        EventManager.Trigger(new SpecialRequestDelivered(kind, Object.GetInParents<NpcPassenger>()));
    }
}

public sealed class BeerRelease() : ItemRelease(ItemType.Beer, "Beer", BeerRewardedPlacement);

public sealed class BlanketRelease() : ItemRelease(ItemType.Blanket, "Blanket", BlanketRewardedPlacement);

public sealed class ChocolateRelease() : ItemRelease(ItemType.Chocolate, "Chocolate", ChocolateRewardedPlacement);

public sealed class CoffeeRelease() : ItemRelease(ItemType.BaristaCoffee, "Coffee", CoffeeRewardedPlacement);

public sealed class HeadphonesRelease() : ItemRelease(ItemType.Headphones, "Headphones", HeadphonesRewardedPlacement);

public sealed class NutsRelease() : ItemRelease(ItemType.Nuts, "Nuts", NutsRewardedPlacement);

public sealed class PillowRelease() : ItemRelease(ItemType.Pillow, "Pillow", PillowRewardedPlacement);

public sealed class PopcornRelease() : ItemRelease(ItemType.Popcorn, "Popcorn", PopcornRewardedPlacement);

public sealed class WineRelease() : ItemRelease(ItemType.Wine, "Wine", WineRewardedPlacement);

/// <summary>Under a passenger it is the passenger who is marked and lights up, not the area.</summary>
public sealed class PainkillerRelease() : ItemRelease(ItemType.PainKillers, "Painkiller", PainkillerRewardedPlacement)
{
    /// <summary>The passenger's interaction point, if it lies under one.</summary>
    public BaseObject? GetParentNpc() => Object.GetInParents<IServingProxy>() as BaseObject;

    /// <summary>That point's object.</summary>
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
}

using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>
/// Where one passenger is given a special request. The passenger is aimed at, not the area. For a request that is not
/// on board it offers an ad or gems, and passes the player's answer on to the task.
/// </summary>
public sealed class SpecialRequestRelease : AdSkipReleaseArea, IGemSkipOffer
{
    OrderType activeOrderType;

    /// <summary>Raised when an ad or gems have paid for the request.</summary>
    public event Action? Skipped;

    /// <summary>Raised when the player has turned the request down.</summary>
    public event Action? OnNoThanksRequested;

    public override bool RequiresAdToServe => IsAdSkipOfferActive;

    public override bool IsOfferedWhilePushing => true;

    /// <summary>The task, not the supplies, says whether this request needs the offer.</summary>
    public override ItemType? Supply => null;

    protected override string RewardedPlacement =>
        SpecialRequestRewardedPlacements.GetPlacement(SpecialRequestTypeExtensions.FromOrderType(activeOrderType));

    /// <summary>Makes it wait for one order.</summary>
    public void Initialize(OrderType order)
    {
        activeOrderType = order;
        Initialize();
    }

    public override void Initialize()
    {
        base.Initialize();
        DisableIndicator();
        WillSkipFirst = false;
    }

    public override OrderType GetOrderType() =>
        activeOrderType == OrderType.None ? base.GetOrderType() : activeOrderType;

    public override Sprite? GetInteractionHoldIconOverride() =>
        SpecialRequestDatabaseSo.GetRequestIconForOrder(GetOrderType());

    public override bool TrySkip()
    {
        if (!HasAdPathAvailable()) return false;
        Skipped?.Invoke();
        return true;
    }

    /// <summary>Turns this one request down.</summary>
    public void InvokeNoThanks() => OnNoThanksRequested?.Invoke();

    public override void Decline()
    {
        InvokeNoThanks();
        TaskRunner.FindInstance()?.FailActiveTasksTargeting(typeof(SpecialRequestRelease));
    }

    public bool HasGemPathAvailable() => HasAdPathAvailable();

    public int GetGemSkipCost() => 0;

    public TaskRunner.AdSkipBucket GetGemSkipBucket() => GetAdSkipBucket();

    public bool TryGemSkip() => TrySkip();

    /// <summary>Takes the order out of the passenger's bubble, and forgets it.</summary>
    public void HideBubbleForOrder()
    {
        if (activeOrderType == OrderType.None) return;
        Object.GetInParents<NpcPassenger>()?.BubbleController.HideOrderIconLayer();
        activeOrderType = OrderType.None;
    }

    public override void Dispose()
    {
        HideBubbleForOrder();
        (IsArmed, IsReleased) = (false, true);
        DisableIndicator();
    }

    /// <summary>The task announces the delivery itself, however the request was settled.</summary>
    protected override void OnPassengerItemReleased(BaseObject released)
    {
    }
}

using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>Where one passenger is served one kind of order. The passenger is aimed at, not the area.</summary>
public abstract class PassengerServeArea(OrderType order, SatisfactionType satisfaction, string itemClass)
    : ReleaseAreaGrid
{
    /// <summary>Whether its passenger has asked for this and not yet got it.</summary>
    public bool IsOrdered =>
        GetNpcInSeat() is { RuntimeProfile.WillOrder: true } passenger && passenger.HasOrder(order);

    /// <summary>The passenger whom it belongs to.</summary>
    public NpcPassenger? GetNpcInSeat() => Object.GetInParents<NpcPassenger>();

    public override OrderType GetOrderType() => order;

    public override void Initialize()
    {
        (WillSkipFirst, IsArmed) = (true, true);
        ClearOccupancyForReuse();
        EnsureAllowedHoldableType(itemClass);
        DisableIndicator();
        if (IsOrdered) GetNpcInSeat()?.BubbleController.ShowBubble(order);
    }

    /// <summary>Frees the passenger and scores the delivery.</summary>
    public override void Dispose()
    {
        if (IsOrdered) GetNpcInSeat()?.BubbleController.HideOrderIconLayer();
        GetNpcInSeat()?.SetInTask(false);
        FlightScore.Current.Add(satisfaction);
        base.Dispose();
    }
}

/// <summary>Where a passenger's meal goes.</summary>
public sealed class FoodServiceRelease()
    : PassengerServeArea(OrderType.Meal, SatisfactionType.ServeMealBudget, nameof(FoodObject));

/// <summary>Where a passenger's water goes.</summary>
public sealed class ServingReleaseArea()
    : PassengerServeArea(OrderType.Serving, SatisfactionType.ServeWaterTap, nameof(WaterBottleObject));

/// <summary>Where a passenger's napkin goes.</summary>
public sealed class NapkinServeArea()
    : PassengerServeArea(OrderType.Napkin, SatisfactionType.ServeNapkinCheap, nameof(NapkinObject));

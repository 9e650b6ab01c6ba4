using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Who can be given what, right now.</summary>
static class PassengerEligibility
{
    /// <summary>The one in the wrong seat has enough to do.</summary>
    public static bool AtBoarding(NpcPassenger passenger) =>
        passenger is { IsOfferBubbleActive: false, RuntimeProfile.WrongSeat: false, WrongSeatPoint: null };

    /// <summary>Meals, water and napkins need a tray, and beer and wine a grown-up.</summary>
    public static bool ForOrder(NpcPassenger passenger, OrderType order) =>
        order != OrderType.None && passenger.IsAlive()
        && passenger is { IsFreeForTask: true, HoldsExclusivePose: false }
        && (passenger.HasSeatInFront || order.IsSpecialRequestOrder())
        && !(passenger.IsChild && order is (OrderType.Beer or OrderType.Wine));

    /// <summary>Trouble can strike somebody who is busy; sleep comes only to those with nothing to do.</summary>
    public static bool ForBehavior(NpcPassenger passenger, NpcBehavior behavior) =>
        passenger.IsAlive() && !passenger.HasBehavior(behavior)
        && passenger is
        {
            Object.IsActive: true, IsSitting: true, IsOfferBubbleActive: false, RuntimeProfile.WrongSeat: false,
            IsInToilet: false, HoldsExclusivePose: false, SleepKit.HasSleepKit: false,
        }
        && (behavior != NpcBehavior.ScratchCard || !passenger.IsChild)
        && (behavior != NpcBehavior.Sleep || passenger is { IsFreeForTask: true, Serve.IsConsuming: false });

    /// <summary>Whoever is marked for something else would not turn back from the table for it.</summary>
    public static bool ForDutyFree(NpcPassenger passenger) =>
        passenger.IsAlive() && passenger is
        {
            IsFreeForTask: true, IsSitting: true, IsChild: false, RuntimeProfile.WrongSeat: false,
            HoldsExclusivePose: false,
        };

    /// <summary>Only somebody who has had no other part on this flight.</summary>
    public static bool ForToilet(NpcPassenger passenger) =>
        passenger.IsAlive() && !passenger.HasBehavior(NpcBehavior.Phone)
        && passenger is
        {
            IsFreeForTask: true, Phone.IsOnPhoneTask: false,
            RuntimeProfile: { OrderType: OrderType.None, WrongSeatAssignee: false },
        };
}

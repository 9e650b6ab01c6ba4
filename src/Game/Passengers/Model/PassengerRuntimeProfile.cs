using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>What one passenger has been assigned for this flight. Change it with <c>with</c>.</summary>
/// <param name="OrderType">Everything the passenger has ordered.</param>
/// <param name="Behaviors">Everything the passenger does or suffers.</param>
/// <param name="WillOrder">The passenger takes part in the current round of orders.</param>
/// <param name="WrongSeat">The passenger boards into, or sits in, a wrong seat.</param>
/// <param name="WrongSeatAssignee">The passenger was chosen for the wrong seat; it stays set after the move.</param>
public readonly record struct PassengerRuntimeProfile(
    OrderType OrderType,
    NpcBehavior Behaviors,
    bool WillOrder,
    bool WrongSeat,
    bool WrongSeatAssignee)
{
    /// <summary>Nothing assigned.</summary>
    public static PassengerRuntimeProfile Empty => default;

    /// <summary>The same profile with a behaviour added.</summary>
    public PassengerRuntimeProfile With(NpcBehavior behavior) => this with { Behaviors = Behaviors | behavior };

    /// <summary>The same profile with a behaviour taken away.</summary>
    public PassengerRuntimeProfile Without(NpcBehavior behavior) => this with { Behaviors = Behaviors & ~behavior };

    /// <summary>The same profile, with an order struck and no longer waiting.</summary>
    public PassengerRuntimeProfile Served(OrderType order) =>
        this with { OrderType = OrderType & ~order, WillOrder = false };

    /// <summary>The same profile, now waiting for an order.</summary>
    public PassengerRuntimeProfile Ordering(OrderType order) =>
        this with { OrderType = OrderType | order, WillOrder = true };
}

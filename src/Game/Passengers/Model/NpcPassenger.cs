using Engine.Ways;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// One passenger, as the rest of the game knows them: what is assigned, where they sit, whether they are free.
/// The work is done by the components beside this one, one for each concern.
/// </summary>
public sealed partial class NpcPassenger : Component, ISeatOccupant
{
    /// <summary>Whether they are too young to shop.</summary>
    [Authored] public bool IsChild { get; private set; }

    /// <summary>What is assigned for this flight.</summary>
    public PassengerRuntimeProfile RuntimeProfile { get; set; }

    /// <summary>The passenger's own seat, or the lavatory during a visit.</summary>
    public SceneObject? SeatPoint { get; set; }

    /// <summary>The seat taken by mistake, until the player points it out.</summary>
    public SceneObject? WrongSeatPoint { get; set; }

    /// <summary>The belt of the passenger's own seat.</summary>
    public SceneObject? SeatBelt { get; set; }

    /// <summary>Whether a task holds this passenger.</summary>
    public bool IsInTask { get; set; }

    /// <summary>Whether a bubble shows an offer.</summary>
    public bool IsOfferBubbleActive { get; set; }

    /// <summary>True from sitting down until the next walk begins.</summary>
    public bool IsSitting { get; set; }

    /// <summary>Whether the current walk is the one out of the plane.</summary>
    public bool IsEnd { get; set; }

    /// <summary>Whether the passenger has begun a walk since being lined up.</summary>
    public bool MovementInitialized { get; set; }

    /// <summary>Whether the player has welcomed the passenger aboard.</summary>
    public bool WasGreetedThisBoarding { get; private set; }

    /// <summary>Whether the player has said goodbye.</summary>
    public bool WasFarewelledThisBoarding { get; private set; }

    /// <summary>What carries the passenger over the floor; off while seated.</summary>
    public Walker Agent => field ??= Object.Require<Walker>();

    /// <summary>On the way out and no longer seated.</summary>
    public bool IsLeavingPlane => IsEnd && !IsSitting;

    /// <summary>Asleep.</summary>
    public bool IsSleeping => HasBehavior(NpcBehavior.Sleep);

    /// <summary>Missing a belonging.</summary>
    public bool HasLostItem => HasBehavior(NpcBehavior.LostItem);

    /// <summary>Bleeding from the nose.</summary>
    public bool HasNosebleed => HasBehavior(NpcBehavior.Nosebleed);

    /// <summary>Waiting to show the boarding pass.</summary>
    public bool NeedsBoardingPassCheck => HasBehavior(NpcBehavior.BoardingPass);

    /// <summary>Too hot or too cold.</summary>
    public bool NeedsCabinTemperatureAdjust => HasBehavior(NpcBehavior.CabinTemperature);

    /// <summary>The seat where the passenger is to be found.</summary>
    public SceneObject? PaymentSeatTransform => WrongSeatPoint ?? SeatPoint;

    /// <summary>Whether all of these behaviours are assigned.</summary>
    public bool HasBehavior(NpcBehavior behavior) => (RuntimeProfile.Behaviors & behavior) == behavior;

    /// <summary>Whether all of these things are ordered.</summary>
    public bool HasOrder(OrderType order) => (RuntimeProfile.OrderType & order) == order;

    /// <inheritdoc cref="IsInTask"/>
    public void SetInTask(bool isInTask) => IsInTask = isInTask;

    /// <summary>Spares the player the penalty at the boarding checkpoint.</summary>
    public void MarkGreetedThisBoarding() => WasGreetedThisBoarding = true;

    /// <summary>Spares the player the penalty at the goodbye checkpoint.</summary>
    public void MarkFarewelledThisBoarding() => WasFarewelledThisBoarding = true;

    // Nothing here calls what follows.

    /// <inheritdoc cref="IsOfferBubbleActive"/>
    public void SetOfferBubbleActive(bool isActive) => IsOfferBubbleActive = isActive;
}

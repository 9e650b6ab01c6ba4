using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets guests hold out a hand for what they have ordered once the player brings that very thing, or is about to take
/// it.
/// </summary>
public sealed class ReachingOut : Component
{
    /// <summary>What the player hands out by the piece, and so has in the hands all the time.</summary>
    const OrderType HandedOut = OrderType.SleepKit | OrderType.ScratchCard;

    /// <summary>Degrees from straight ahead beyond which somebody seated cannot turn to the player.</summary>
    const float BehindTheSeat = 95;

    /// <summary>Degrees from straight ahead beyond which she stands beside the row.</summary>
    const float BesideTheRow = 50;

    /// <summary>Seconds in which what was taken is set down from the hand, at the end of its way.</summary>
    const float SetDownSeconds = 0.2f;

    /// <summary>Metres above the tray at which the hand lets go of something that lies on the fingers.</summary>
    const float AboveTray = 0.04f;

    /// <summary>
    /// Seconds of a look at what is brought, and from one to the next; in between they look at the player.
    /// </summary>
    const float LookSeconds = 0.7f, LookEvery = 3;

    /// <summary>Metres by which a hand reaches over a rim.</summary>
    const float OverRim = 0.01f;

    /// <summary>Metres from the middle of the grip down to the open palm.</summary>
    const float Palm = 0.03f;

    /// <summary>
    /// Metres within which it is enough that she has their face in view. Otherwise she has to turn to them.
    /// </summary>
    [Authored(Min = 0)] float distance = 3.6f;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] SittingHeight height = null!;
    [Child(".")] Figure figure = null!;

    StateId? reach;
    float setDownAt;

    /// <summary>Whether somebody holds out a hand for what the player brings.</summary>
    public static bool IsAnyWaiting =>
        Roster<ReachingOut>.Members.Exists(static guest => guest is { IsOut: true, IsExpecting: true });

    /// <summary>Whether the hand is out.</summary>
    public bool IsOut => reach is not null;

    /// <summary>Whether the player brings the very thing that was ordered, or is about to take it.</summary>
    public bool IsExpecting => IsAsking && IsBrought;

    /// <summary>Whether the player has the guest's face in view.</summary>
    public bool IsFaceSeen
    {
        get
        {
            if (Camera.Main is not { } camera) return false;
            var (seen, size) = (camera.ToScreen(figure.PlaceOf(Bone.Head)), World.Current.ScreenSize);
            return seen.Z > 0 && seen.X > 0 && seen.X < size.X && seen.Y > 0 && seen.Y < size.Y;
        }
    }

    /// <summary>How long a hand is still busy with what has just been given.</summary>
    public float SecondsUntilSetDown => MathF.Max(0, setDownAt - Clock.Time);

    /// <summary>The hand that is held out.</summary>
    public SceneObject Hand => passenger.AisleHand;

    /// <summary>Whether they still wait for it: not once they have it, fall asleep or are hurt.</summary>
    bool IsAsking => passenger.HeadAim.IsOrderActive && passenger.Anim.IsBoundFor(PassengerStates.Order);

    bool IsBrought => passenger.Interactable.IsGiving
        ? (passenger.RuntimeProfile.OrderType & HandedOut) != 0
        : Interactor.InstanceIfExists is { IsHolding: true } hands
            ? passenger.Interactable.GetServingArea() is { } area && hands.CanReleaseInto(area)
            : PlayerHands.InstanceIfExists is { } free && (passenger.RuntimeProfile.OrderType & free.AboutToTake) != 0;

    /// <summary>
    /// Shows how the hand, if it is out, takes what is being given and sets it down. A meal for somebody further in
    /// goes straight to the tray: on the way with the hand it would hit a neighbour.
    /// </summary>
    public void Take(SceneObject thing, OrderType order)
    {
        if (!IsOut || (order == OrderType.Meal && !passenger.IsNextToAisle)) return;
        setDownAt = Clock.Time + PlayerHands.GiveSeconds + Figure.SecondsToCarry;
        var (hand, playerHands) = (passenger.AisleHandBone, PlayerHands.Instance);
        playerHands.HoldOut(figure.Take(hand, PlaceInHand(thing, order), PlayerHands.GiveSeconds), thing.Rotation);
        After(PlayerHands.GiveSeconds, () =>
        {
            float above = order == OrderType.Serving ? 0 : AboveTray;
            playerHands.HoldOut(figure.Carry(hand, thing.Position + Vector3.UnitY * above), thing.Rotation);
            playerHands.LetTake(
                thing, SetDownSeconds, figure.Socket(hand), Figure.SecondsToCarry - SetDownSeconds / 2);
            Lower();
        });
    }

    protected override void OnEnable() => Roster<ReachingOut>.Join(this, WhileEnabled);

    protected override void OnDisable()
    {
        if (IsOut) Lower();
    }

    protected override void Step()
    {
        if (IsExpecting && Camera.Main is { Object.Position: var eyes } && IsMeantBy(eyes)) HoldOutTo(eyes);
        else if (IsOut && SecondsUntilSetDown == 0) Lower();
        passenger.HeadAim.Wanted = IsOut && Clock.Time % LookEvery < LookSeconds
            ? Interactor.InstanceIfExists?.GetHeldObject()?.Object
            : null;
    }

    /// <summary>
    /// Water is held as it will be while they drink it, anything else by the edge opposite to the player's hand.
    /// </summary>
    InHand PlaceInHand(SceneObject thing, OrderType order)
    {
        if (order == OrderType.Serving)
        {
            var water = passenger.Props.PlaceOf(WaterProps.GetWaterHandPropForSelectedTier());
            return new(water.Position, water.Radius);
        }
        var grip = thing.GetInChildren<HandGrip>()!.Right!;
        float toEdge = grip.IsOnRim ? grip.Rim.Y - OverRim : -grip.Position.Z;
        return new(new(toEdge, 0, -Palm));
    }

    bool IsMeantBy(Vector3 eyes) => DegreesTo(eyes) < BehindTheSeat
        && (Interactor.InstanceIfExists?.Current == passenger.Interactable
            || (!height.IsLow && Ground.Distance(eyes, Object.Position) < distance && IsFaceSeen));

    void HoldOutTo(Vector3 eyes)
    {
        var way = WayTo(eyes);
        if (way == reach) return;
        reach = way;
        passenger.Anim.PlayReach(way);
    }

    /// <summary>
    /// Into the aisle or, from a seat further in, over the seat ahead or before the neighbour. A child gets up
    /// a little to see over that seat.
    /// </summary>
    StateId WayTo(Vector3 eyes) =>
        passenger.IsNextToAisle ? PassengerStates.Reach
        : passenger.IsChild ? PassengerStates.ReachHigh
        : DegreesTo(eyes) > BesideTheRow ? PassengerStates.ReachAcross
        : PassengerStates.ReachOver;

    float DegreesTo(Vector3 eyes) => Maths.Angle(Object.Forward, (eyes - Object.Position).Flat());

    void Lower()
    {
        reach = null;
        passenger.Anim.StopReaching();
    }
}

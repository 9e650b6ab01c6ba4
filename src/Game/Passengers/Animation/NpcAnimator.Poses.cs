using Engine.Figures;
using States = Sunmerra.Passengers.PassengerStates;

namespace Sunmerra.Passengers;

// The poses. Where one has a side, "isLeft" says that the passenger sits left of the aisle.
public sealed partial class NpcAnimator
{
    const float QuickFade = 0.15f;

    /// <summary>Turns the poses that have no side of their own, such as ordering, towards the aisle.</summary>
    public void SetAisleSide(bool isLeft) => Animator.SetBool(States.RightOfAisle, !isLeft);

    /// <summary>Lets a guest who sits there lean over to the window now and then.</summary>
    public void SetAtWindow(bool isAtWindow) => Animator.SetBool(States.AtWindow, isAtWindow);

    /// <summary>Keeps a guest from napping or turning to the window while the player stands beside them.</summary>
    public void SetWithCrew(bool isWithCrew) => Animator.SetBool(States.IsWithCrew, isWithCrew);

    /// <summary>One of the seated idles, by chance.</summary>
    public void PlayIdle() => Play(PickRandomIdleTransitionHash());

    /// <summary>Stands and waits.</summary>
    public void PlayStandingIdle() => Play(States.StandingIdle);

    /// <summary>Steps ahead or aside as fast as the object is moved, and stands while it is not.</summary>
    public void PlayWalk() => Play(States.Walk);

    /// <summary>The same with a bag in hand.</summary>
    public void PlayWalkSuitcase() => Play(States.WalkSuitcase);

    /// <summary>Rises from the seat, while the object is moved 0.35 m forward in the first second.</summary>
    public void PlayStandUp() => Play(States.StandUp);

    /// <summary>
    /// Sits down, after lifting a bag into the bin if there is one. The index picks a habit for later.
    /// </summary>
    public void PlaySit(int idleIndex, bool hasSuitcase)
    {
        Animator.SetFloat(States.IdleIndex, idleIndex);
        Play(hasSuitcase ? States.StowSuitcase : States.SitDown);
    }

    /// <summary>A wave for 1, a kiss for 2, a raised hand for any other number; the legs carry on.</summary>
    public void PlayGreeting(int index) =>
        PlayUpper(index switch { 1 => States.GreetingWave, 2 => States.GreetingKiss, _ => States.GreetingRaise });

    /// <summary>
    /// Takes a bag down from the bin beside the aisle: with the hand that carries it, or with both from the other side.
    /// </summary>
    public void PlayTakeDown(bool isAcross) => PlayUpper(isAcross ? States.TakeDownAcross : States.TakeDown, QuickFade);

    /// <summary>Called by clips in which something is given: eyes and smile for the crew, for so many tenths.</summary>
    public void LookAtCrew(int tenths) => Object.Get<NpcHeadAim>()?.Glance(tenths / 10f);

    /// <summary>Walks or stands in the airport's queue.</summary>
    public void SetAirportWalking(bool walking) => Animator.SetBool(States.AirportWalk, walking);

    /// <summary>Holds out the ticket at the gate.</summary>
    public void PlayTicket() => Animator.SetTrigger(States.Ticket);

    /// <summary>Waits for the crew.</summary>
    public void PlayOrder() => Play(States.Order);

    /// <summary>
    /// Calls the crew meanwhile: with a raised hand or, from nearby, a small sign before the chest; or shows how long
    /// that takes.
    /// </summary>
    public void PlayCall(bool isNear, bool isImpatient)
    {
        Animator.SetBool(States.IsCalling, true);
        PlayUpper(!isNear ? States.Call : isImpatient ? States.CallAgain : States.CallLow);
    }

    /// <summary>Takes the hand down, unless it has something else to do already.</summary>
    public void StopCalling() => Animator.SetBool(States.IsCalling, false);

    /// <summary>Turns round to the crew, over the right or the left shoulder, and raises a hand.</summary>
    public void PlayOrderBack(bool isOnRight) => Play(States.OrderBack.For(isOnRight));

    /// <summary>Leans over and holds out a hand for what is brought: one of the states of reaching.</summary>
    public void PlayReach(StateId way)
    {
        Animator.SetBool(States.IsReaching, true);
        PlayUpper(way, QuickFade);
    }

    /// <summary>Takes the hand back, unless it has something else to do already.</summary>
    public void StopReaching() => Animator.SetBool(States.IsReaching, false);

    /// <summary>Points at the window.</summary>
    public void PlayFixWindow() => Play(States.FixWindow);

    /// <summary>Lies back in a reclined seat.</summary>
    public void PlayLieDown() => PlaySlowly(States.Liedown);

    public void PlaySleep() => PlaySlowly(States.Sleep);

    /// <summary>Wakes and rubs an eye.</summary>
    public void PlaySleepWakeup(bool isLeft) => PlaySlowly(States.SleepWakeup.For(isLeft));

    /// <summary>Takes a sleep kit and puts the band on; says which state that is.</summary>
    public StateId PlayTakeSleepKit(bool isLeft) => PlayEither(States.TakeSleepKit, isLeft);

    /// <summary>Dozes off with the band on: without a blend, and always from the beginning.</summary>
    public void PlayKitToSleep()
    {
        if (HasStateCached(States.KitToSleep)) Animator.Play(States.KitToSleep);
    }

    /// <summary>Takes a card and scratches it; says which state that is.</summary>
    public StateId PlayScratchCard(bool isLeft) => PlayEither(States.ScratchCard, isLeft);

    /// <summary>Cheers, shrugs or groans; says which state that is.</summary>
    public StateId PlayScratchCardReaction(ScratchCardResult result, bool isLeft) =>
        PlayEither(States.Reaction(result), isLeft);

    /// <summary>Holds out a card.</summary>
    public void PlayPayment(bool isLeft) => Play(States.Payment.For(isLeft));

    /// <summary>Holds out cash.</summary>
    public void PlayCashPayment(bool isLeft) => Play(States.CashPaymentEnter.For(isLeft));

    /// <summary>Lets go of the cash.</summary>
    public void PlayCashPaymentExit(bool isLeft) => Play(States.CashPaymentExit.For(isLeft));

    /// <summary>Takes a sandwich from the tray, which a hand that is shaped for a cup would hold on edge.</summary>
    public void PlayFoodGrab() => Play(States.SandwichGrab);

    /// <summary>Drinks, after taking the drink from the tray if asked.</summary>
    public void PlayDrink(bool withGrab) => Play(withGrab ? States.FoodGrab : States.Drink);

    /// <summary>Eats with a fork.</summary>
    public void PlayEatingFromPlate() =>
        Play(HasStateCached(States.EatingFromPlateTransition)
            ? States.EatingFromPlateTransition
            : States.EatingFromPlate);

    /// <summary>Picks snacks from a bowl.</summary>
    public void PlayEatingFromBowl() => Play(States.EatingFromBowl);

    /// <summary>Bites into what the hand holds.</summary>
    public void PlayEatingFromHand() => Play(States.EatingFromHand);

    /// <summary>Tucks a pillow behind the neck.</summary>
    public void PlayPillow() => PlaySlowly(States.Pillow);

    /// <summary>Puts headphones on and listens.</summary>
    public void PlayHeadphone() => PlaySlowly(States.Headphone);

    /// <summary>Wipes the mouth.</summary>
    public void PlayNapkin() => Play(States.Napkin);

    /// <summary>Holds a bumped head.</summary>
    public void PlayTurbulence() => Play(States.Turbulence);

    /// <summary>Comes round after first aid.</summary>
    public void PlayEmergencyWakeup(bool isLeft) => PlaySlowly(States.EmergencyWakeup.For(isLeft));

    /// <summary>Clutches the armrests.</summary>
    public void PlayScared() => Play(States.Scared);

    /// <summary>Draws back from something on the right or on the left, an arm before the face.</summary>
    public void PlayShyAway(bool isOnRight) => Play(States.ShyAway.For(isOnRight));

    /// <summary>Turns round to something behind, over the right or the left shoulder.</summary>
    public void PlayLookBack(bool isOnRight) => Play(States.LookBack.For(isOnRight));

    /// <summary>Breathes out and thanks.</summary>
    public void PlayCalmDown(bool isLeft) => PlaySlowly(States.CalmDown.For(isLeft));

    /// <summary>Complains and sulks.</summary>
    public void PlayAngry(bool isLeft) => PlaySlowly(States.Angry.For(isLeft));

    /// <summary>Feels sick.</summary>
    public void PlayVomitStart() => Play(States.VomitStart);

    /// <summary>Is sick into a bag.</summary>
    public void PlayVomitGood() => Play(States.VomitGood);

    /// <summary>Is sick without a bag.</summary>
    public void PlayVomitBad() => Play(States.VomitBad);

    /// <summary>Talks on the phone.</summary>
    public void PlayPhoneStart(bool isLeft) => PlayEither(States.PhoneIdle, isLeft);

    /// <summary>Hangs up and pockets the phone.</summary>
    public void PlayPhoneEnd(bool isLeft) => PlayEither(States.PhoneEnd, isLeft);

    /// <summary>Searches pockets and floor.</summary>
    public void PlayLostItemIdle() => Play(States.LostItemIdle);

    /// <summary>Describes what is lost.</summary>
    public void PlayLostItemTalk(bool isLeft) => PlayEither(States.LostItemTalk, isLeft);

    /// <summary>Takes it back.</summary>
    public void PlayLostItemReceive(bool isLeft) => PlayEither(States.LostItemReceived, isLeft);

    /// <summary>Holds out the boarding pass, and keeps it there.</summary>
    public void PlayShowBoardingPass(bool isLeft) => Play(States.ShowBoardingPassEnter.For(isLeft));

    /// <summary>Pockets the boarding pass.</summary>
    public void PlayShowBoardingPassExit(bool isLeft) => Play(States.ShowBoardingPassExit.For(isLeft));

    /// <summary>Fans the face, or shivers.</summary>
    public void PlayCabinTemperatureEnter(bool isHot) => Play(isHot ? States.HotStart : States.ColdStart);

    /// <summary>Is comfortable again.</summary>
    public void PlayCabinTemperatureExit(bool isHot) => Play(CabinTemperatureExitStateHash(isHot));

    /// <summary>The state that <see cref="PlayCabinTemperatureExit"/> plays.</summary>
    public static StateId CabinTemperatureExitStateHash(bool isHot) => isHot ? States.HotEnd : States.ColdEnd;

    /// <summary>Pinches the nose.</summary>
    public void PlayNosebleedHold() => Play(States.NosebleedHold);

    /// <summary>Takes a napkin and dabs the nose.</summary>
    public void PlayNosebleedWipe(bool isLeft) => Play(States.NosebleedWipe.For(isLeft), QuickFade);

    /// <summary>Is glad that it has stopped.</summary>
    public void PlayNosebleedRelief() => Play(States.NosebleedRelief);

    /// <summary>
    /// Reaches towards the aisle with the right hand, which is there after a quarter of a second; what was given then
    /// belongs in it.
    /// </summary>
    public void PlayReceive(bool isLeft) => PlayUpper(isLeft ? States.Receive : States.ReceiveAcross, QuickFade);

    // Nothing here calls what follows.

    /// <inheritdoc cref="PlayIdle"/>
    public void PlaySeatedIdle() => PlayIdle();

    /// <summary>The state that <see cref="PlayTakeSleepKit"/> plays.</summary>
    public StateId ResolveTakeSleepKitState(bool isLeft) =>
        ResolveDirectional(States.TakeSleepKit.Left, States.TakeSleepKit.Right, isLeft);
}

/*
 * Holds what differs between the direct modes of a passenger: the icon, the test of whether a
 * press makes sense, and what follows it. NPCInteractable looks up the row for its current text
 * whenever it needs one of these, and runs Act after its own base.Interact. Most acts go through
 * Care, which raises a notice and closes the mode; greeting and goodbye go through Exchange
 * instead. The table is shared by all passengers and keeps no state, so everything is read from
 * the point that is passed in.
 */
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>One thing that the player can do with a passenger in person.</summary>
/// <param name="Icon">What the action button shows.</param>
/// <param name="IsUsable">Whether it makes sense now.</param>
/// <param name="Act">What follows a press.</param>
sealed record PassengerMode(
    Func<NpcPassenger, GameIconId> Icon, Func<NPCInteractable, bool> IsUsable, Action<NPCInteractable>? Act = null);

/// <summary>The direct modes of <see cref="NPCInteractable"/>, one row each.</summary>
static class PassengerModes
{
    /// <summary>
    /// A row here is what makes a text a direct mode: NPCInteractable then hides the order's area
    /// and hint while that text shows. Serve has no row, so its presses go to the order. Give has
    /// no Act because Interact handles that text before it looks here.
    /// </summary>
    static readonly IReadOnlyDictionary<EInteractionText, PassengerMode> Table =
        new Dictionary<EInteractionText, PassengerMode>
        {
            [EInteractionText.Greet] = new(_ => GameIconId.Greeting, Always, Greet),
            [EInteractionText.Goodbye] = new(_ => GameIconId.Goodbye, Always, BidFarewell),
            [EInteractionText.Warn] = new(_ => GameIconId.WarnPassenger, DeservesWarning, WarnOfPhone),
            [EInteractionText.Stop] = new(_ => GameIconId.None, Always),
            [EInteractionText.Give] = new(GiveIcon, point => point.IsGiving),
            [EInteractionText.Check] = new(_ => GameIconId.BoardingPass, Always, CheckBoardingPass),
            [EInteractionText.Calm] = new(_ => GameIconId.CalmPassenger, With(NpcBehavior.Nervous), Calm),
            [EInteractionText.WakeUp] = new(_ => GameIconId.WakePassenger, With(NpcBehavior.Sleep), Wake),
            [EInteractionText.Adjust] =
                new(_ => GameIconId.CabinTemperature, With(NpcBehavior.CabinTemperature), Adjust),
            [EInteractionText.Help] = new(HelpIcon, NeedsHelp, Help),
        };

    /// <summary>The row of a text; null when it is no direct mode.</summary>
    public static PassengerMode? Of(EInteractionText text) => Table.GetValueOrDefault(text);

    static bool Always(NPCInteractable point) => true;

    /// <summary>
    /// The behaviour is looked up at each call, not when the table is built, so a mode stops being
    /// usable as soon as the passenger loses it.
    /// </summary>
    static Func<NPCInteractable, bool> With(NpcBehavior behavior) => point => point.Passenger.HasBehavior(behavior);

    static bool NeedsHelp(NPCInteractable point) => point.Passenger.HasLostItem || point.Passenger.HasNosebleed;

    /// <summary>
    /// The text alone proves nothing: ChangeState leaves a greeted passenger at Warn with no
    /// session open, and IsOpen then keeps the press away. Being in the toilet rules out only the
    /// phone, not the wrong seat.
    /// </summary>
    static bool DeservesWarning(NPCInteractable point) =>
        point.IsOpen(EInteractionText.Warn) && (point.Passenger.WrongSeatPoint is not null
            || (point.Passenger.HasBehavior(NpcBehavior.Phone) && !point.Passenger.IsInToilet));

    static GameIconId GiveIcon(NpcPassenger passenger) =>
        passenger.HasOrder(OrderType.SleepKit) ? GameIconId.SleepKit
        : passenger.HasOrder(OrderType.ScratchCard) ? GameIconId.ScratchCard
        : GameIconId.DutyFree;

    static GameIconId HelpIcon(NpcPassenger passenger) =>
        passenger.HasNosebleed ? GameIconId.Napkin : GameIconId.LostItem;

    static void Greet(NPCInteractable point)
    {
        point.Passenger.MarkGreetedThisBoarding();
        Exchange(point.Passenger, ESoundType.Greeting, ENpcSoundType.Greeting, SatisfactionType.Greeting);
    }

    static void BidFarewell(NPCInteractable point)
    {
        point.Passenger.MarkFarewelledThisBoarding();
        Exchange(point.Passenger, ESoundType.Farewell, ENpcSoundType.Farewell, SatisfactionType.Farewell);
        // Comes last, since it unregisters and disables the point.
        point.Retire();
    }

    static void WarnOfPhone(NPCInteractable point)
    {
        var passenger = point.Passenger;
        // A passenger in the wrong seat doesn't get this far, as Interact sends them to their own
        // seat first.
        if (!passenger.HasBehavior(NpcBehavior.Phone))
            return;
        Say(ESoundType.WarnPhone);
        passenger.Phone.EndPhoneAnim();
        // Without the behaviour DeservesWarning no longer holds for the phone, and EnableWarnMode
        // won't take it out again.
        passenger.RuntimeProfile = passenger.RuntimeProfile.Without(NpcBehavior.Phone);
        point.EndDirectInteraction(EInteractionText.Warn);
    }

    static void CheckBoardingPass(NPCInteractable point)
    {
        // Care closes the mode before the check starts, so a mode opened by the check stays open.
        Care(point, null, new BoardingPassCheckStarted(point.Passenger), SatisfactionType.VerifyBoardingPass);
        point.Passenger.BoardingPass.Verify();
    }

    static void Calm(NPCInteractable point)
    {
        Care(point, ESoundType.CalmPassenger, new PassengerCalmStarted(point.Passenger),
            SatisfactionType.CalmNervousPassenger);
        point.Passenger.Emergency.CalmDown();
    }

    static void Wake(NPCInteractable point)
    {
        Care(point, ESoundType.WakeUpPassenger, new PassengerWakeStarted(point.Passenger),
            SatisfactionType.WakeSleepingPassenger);
        point.Passenger.Sleep.WakeUp();
    }

    static void Adjust(NPCInteractable point)
    {
        Care(point, ESoundType.AdjustCabinTemperature, new CabinTemperatureAdjustStarted(point.Passenger), null);
        point.Passenger.CabinTemperature.StartAdjust();
    }

    static void Help(NPCInteractable point)
    {
        if (point.Passenger.HasLostItem)
            Care(point, null, new PassengerLostItemRequested(point.Passenger), null);
        else
            Care(point, null, new PassengerNosebleedHelped(point.Passenger), null);
    }

    /// <summary>The player speaks, the event named like its notice is raised, and the mode is over.</summary>
    static void Care<TNotice>(NPCInteractable point, ESoundType? words, TNotice notice, SatisfactionType? score)
        where TNotice : struct
    {
        // Read before the notice goes out, because a handler may change the text. With Calm opened
        // over Check, this closes Calm and Check shows again.
        var mode = point.InteractionText;
        if (words is not null)
            Say(words.Value);
        EventManager.Trigger(notice);
        if (score is not null)
            FlightScore.Current.Add(score.Value);
        point.EndDirectInteraction(mode);
    }

    /// <summary>The player speaks, and the passenger waves and answers when she has finished.</summary>
    static void Exchange(NpcPassenger passenger, ESoundType words, ENpcSoundType reply, SatisfactionType score)
    {
        PassengerAisleCheckpoint.NotifyPassengerInteracted(passenger);
        passenger.StartGreeting();
        // Say runs first, as an argument: words of 1.5 seconds give Answer 1.5 as its delay.
        passenger.Answer(reply, Say(words));
        FlightScore.Current.Add(score);
    }

    /// <summary>Plays the player's words, keeps the passengers quiet meanwhile, and answers how long that is.</summary>
    static float Say(ESoundType words)
    {
        // Falls back on the listed length when nothing plays or the sound has no clip.
        var seconds = words.Play()?.Clip?.Length ?? words.ClipLength();
        NpcSoundManager.Instance.ReserveVoiceChannel(seconds);
        return seconds;
    }
}

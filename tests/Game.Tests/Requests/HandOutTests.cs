/*
 * Plays through the handing out of scratch cards and sleep masks and the waking of sleepers, in a
 * seated cabin. A test starts a task on a RequestFlight, attends the guests who show a bubble, and
 * lets the game run until a pose, a seat or the task's end is reached. Results are read from the
 * guests themselves and from the flight's tally of successes and misses. Asking is worked out anew
 * at each call, so a test that needs the same guests later keeps the list.
 */
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Requests;

namespace Tests.Requests;

public class HandOutTests
{
    [Fact]
    public void TheLastScratchCardWinsIfNoneDidAndEachLeavesTheDeck()
    {
        using var flight = new RequestFlight(new() { ScratchCardCount = 3 });
        // With both weights at zero no card can win by chance, which leaves the win to the rule
        // for the last card.
        var task = new DistributeScratchCardsTask { TaskName = "Cards", MoneyBackWeight = 0, PrizeWeight = 0 };
        flight.Start(task);
        var deck = World.First<HandOutStack>()!.Object.FindDeep("ScratchCardDeck")!;

        List<string> reactions = [];
        // The list is made once, before the loop, so guests who stop asking do not disturb it.
        foreach (var guest in flight.Asking)
        {
            // Six cards are showing at first, then five and four, although only three guests ask.
            Assert.Equal(6 - reactions.Count, deck.Children.Count(card => card.IsActive));
            flight.Attend(guest);
            // Handing over a card does not end the task, not even for the last guest; the reaction
            // is still to come.
            Assert.False(flight.HasEnded(task));
            flight.Game.RunUntil(() => PoseOf(guest) is "ScratchCardBad" or "ScratchCardGood");
            reactions.Add(PoseOf(guest));
        }

        Assert.Equal(["ScratchCardBad", "ScratchCardBad", "ScratchCardGood"], reactions);
        Assert.Equal((true, false), (flight.HasEnded(task), deck.IsActive));
        // A losing card still counts as a service done, so all three are successes.
        Assert.Equal((3, 0), RequestFlight.Tally(SatisfactionType.GiveScratchCard));
        flight.Game.RunUntil(() => flight.Passengers.All(guest => guest.IsFreeForTask));
    }

    [Fact]
    public void MasksLieInTheHandAndEachLeavesThePile()
    {
        using var flight = new RequestFlight(new() { SleepCount = 2 });
        flight.Start(new DistributeSleepKitsTask());
        var pile = World.First<SleepKitVisual>()!.Object;
        var hand = World.First<HandOutStack>()!.Object.Find("Hand")!;
        int all = pile.Children.Count;

        // The drawn centre is measured, because a mask's own position may lie away from its
        // visible shape.
        Assert.All(pile.Children, mask =>
            Assert.InRange(Vector3.Distance(Drawn.BoundsOf(mask).Center, hand.Position), 0, 0.06f));
        foreach (var (given, guest) in flight.Asking.Index())
        {
            // Counted before the mask is given: all of them for the first guest, one fewer for the
            // second.
            Assert.Equal(all - given, pile.Children.Count(mask => mask.IsActiveSelf));
            flight.Attend(guest);
        }
        Assert.Equal(all - 2, pile.Children.Count(mask => mask.IsActiveSelf));
    }

    [Fact]
    public void ACardThatIsNeverTakenDoesNotHoldTheTaskUp()
    {
        using var flight = new RequestFlight(new() { ScratchCardCount = 1 });
        var task = new DistributeScratchCardsTask();
        flight.Start(task);
        var guest = Assert.Single(flight.Asking);

        flight.Attend(guest);
        // Cancels the guest's pose right after the handover, so the moment of taking the card
        // never comes. The task must still end within a second.
        guest.CancelPosePresentations();

        flight.Game.RunUntil(() => flight.HasEnded(task), seconds: 1);
    }

    /// <summary>
    /// Forcing completion puts all three to sleep and charges nobody. Abandoning leaves only the
    /// guest already served asleep, and charges the other two.
    /// </summary>
    [Theory]
    [InlineData(true, 3, 0)]
    [InlineData(false, 1, 2)]
    public void ForcedEverybodySleepsAndCutShortTheRestAreMissed(bool isForced, int asleep, int missed)
    {
        using var flight = new RequestFlight(new() { SleepCount = 3 });
        var task = new DistributeSleepKitsTask();
        flight.Start(task);
        flight.Attend(flight.Asking[0]);

        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        else TaskRunner.Instance.AbandonRunningTasks();
        flight.Game.Run(6);

        Assert.Equal(asleep, flight.Passengers.Count(guest => guest.IsSleeping));
        Assert.Equal((asleep, missed), RequestFlight.Tally(SatisfactionType.GiveSleepKit));
        // Nobody may be stuck halfway between being asked and being asleep.
        Assert.All(flight.Passengers, guest => Assert.True(guest.IsSleeping || guest.IsFreeForTask));
        Assert.Empty(flight.Asking);
    }

    /// <summary>The last of them after the task has ended, which is as soon as the mask is in the hand.</summary>
    [Fact]
    public void EverybodyGivesThanksForTheirSleepMask()
    {
        using var flight = new RequestFlight(new() { SleepCount = 2 });
        // The meter has to run before the first mask is given, or that guest's thanks would go
        // uncounted.
        var sounds = MixMeter.Start();
        var task = new DistributeSleepKitsTask();
        flight.Start(task);

        foreach (var guest in flight.Asking)
        {
            flight.Attend(guest);
            flight.Game.Run(2);
        }

        Assert.True(flight.HasEnded(task));
        Assert.Equal(2, sounds.Lines.Count(line => line.Name.StartsWith("Npc/SleepKitThanks")));
    }

    [Fact]
    public void WhatAFlightLeftEarlyStillChargesIsNotShownInTheRoom()
    {
        using var flight = new RequestFlight(new() { SleepCount = 3 });
        flight.Start(new DistributeSleepKitsTask());

        // Three guests are still unserved when the scene changes, so there are misses to charge;
        // their notices must not follow the player there.
        flight.Game.GoTo(ESceneType.CharacterRoom);

        Assert.DoesNotContain(new ScreenDriver(flight.Game).Texts, text => text == "-XP" || text.StartsWith("Missed:"));
    }

    [Fact]
    public void ASleepKitEndsInAReclinedSeatAndTheSleepersAreWokenOneByOne()
    {
        using var flight = new RequestFlight(new() { SleepCount = 2 });
        flight.Start(new DistributeSleepKitsTask());
        var sleepers = flight.Asking;
        sleepers.ForEach(flight.Attend);
        flight.Game.RunUntil(() => sleepers.TrueForAll(guest => PoseOf(guest) == "Sleep"));
        Assert.All(sleepers, guest => Assert.True(guest.IsSleeping && guest.Props.IsShown(Prop.SleepBand)));
        Assert.All(sleepers, guest => Assert.InRange(ReclineOf(guest), 20, 25));

        // Keeps the task to those already asleep, so it cannot put others to sleep for its own
        // use.
        var waking = new WakeSleepingPassengerTask { AssignIfNoneSleeping = false };
        flight.Start(waking);
        flight.Attend(sleepers[0]);
        flight.Game.Run(0.5f);
        // Half a second in, the seat is between its sleeping angle and upright, so it moves
        // gradually. After 1.25 seconds in all it must be upright.
        Assert.InRange(ReclineOf(sleepers[0]), 1, 19);
        flight.Game.Run(0.75f);
        Assert.Equal(0, ReclineOf(sleepers[0]), 0.01f);
        flight.Game.RunUntil(() => sleepers[0].IsFreeForTask);
        Assert.True(sleepers[1].IsSleeping);

        flight.Attend(sleepers[1]);
        // Attending the last sleeper only begins the waking; the task waits until it is over.
        Assert.False(flight.HasEnded(waking));
        flight.Game.RunUntil(() => flight.HasEnded(waking));
        Assert.All(sleepers, guest => Assert.True(guest.IsFreeForTask && guest.Props.IsEmpty));
        Assert.Equal((2, 0), RequestFlight.Tally(SatisfactionType.WakeSleepingPassenger));
    }

    [Fact]
    public void NothingBefallsWhoeverIsPuttingAMaskOn()
    {
        using var flight = new RequestFlight(new() { SleepCount = 1 });
        flight.Start(new DistributeSleepKitsTask());
        var guest = Assert.Single(flight.Asking);

        flight.Attend(guest);
        flight.Game.RunUntil(() =>
        {
            // The guest is the only candidate, so an empty result means they were refused. The
            // check runs each time the condition is tested, including the time it finds them
            // asleep.
            Assert.Empty(PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.Nosebleed, [guest], count: 1));
            return guest.IsSleeping;
        });
    }

    [Fact]
    public void AForcedWakingWakesTheRestAtOnceAndCountsThemAsMissed()
    {
        using var flight = new RequestFlight(new() { SleepCount = 2 });
        List<NpcPassenger> woken = [];
        EventManager.Subscribe<PassengerWokeUp>(notice => woken.Add(notice.Passenger));
        // No masks were given out beforehand, so the task itself has to provide the two sleepers.
        flight.Start(new WakeSleepingPassengerTask());

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        flight.Game.Step(2);

        Assert.Equal(2, woken.Count);
        // Two frames suffice here: a forced waking sets the seat upright at once instead of moving
        // it over time.
        Assert.All(woken, guest => Assert.True(guest.IsFreeForTask && ReclineOf(guest) == 0));
        Assert.Equal((0, 2), RequestFlight.Tally(SatisfactionType.WakeSleepingPassenger));
    }

    /// <summary>
    /// Drops "Right" from the state's name, so that a pose reads the same for either side.
    /// </summary>
    static string PoseOf(NpcPassenger guest) => guest.Anim.Animator.Current().Id.Name!.Replace("Right", "");

    /// <summary>
    /// The signed difference from zero undoes the wrap at 360 degrees: an angle of 338 becomes -22,
    /// and so a recline of 22.
    /// </summary>
    static float ReclineOf(NpcPassenger guest) => MathF.Abs(Maths.DeltaAngle(0, guest.SeatBack!.Object.LocalEuler.X));
}

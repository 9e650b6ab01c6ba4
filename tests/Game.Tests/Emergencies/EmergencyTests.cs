/*
 * Puts the emergencies with a countdown through the same situations: won, lost, declined, paid for
 * with an ad, completed or failed from outside, and abandoned. Most theories take their rows from
 * Kinds, start the named task on a new EmergencyFlight, bring the clock or the test player to the
 * decisive moment and compare task outcomes with RequestFlight.Tally. Outcomes leaves out skipped
 * and nameless tasks, so the two can differ. Many tests finish with AssertAllIsCalm, which lets 9
 * seconds pass before it looks for leftovers, so anything that depends on the moment must be
 * checked before it.
 */
using Engine.Interface;
using Platform.Pages;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;
using Sunmerra.Service;
using Tests.Flights;
using Tests.Hud;
using Tests.Requests;
using static Sunmerra.Core.SatisfactionType;
using static Sunmerra.Core.TaskOutcome;

namespace Tests.Emergencies;

/// <summary>What holds for all four emergencies that have a countdown.</summary>
public class EmergencyTests
{
    /// <summary>
    /// Pairs the name of a shipped task with the score it is tallied under. A new row runs through
    /// each theory that names Kinds as its member data.
    /// </summary>
    public static TheoryData<string, SatisfactionType> Kinds => new()
    {
        { "Fire", ExtinguishFire }, { "Turbulence", TurbulenceFirstAid }, { "Sickness", GiveVomitBag },
        { "FaintedPilot", PilotFirstAidKit },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AnEmergencyIsWonTwiceInTheFullestCabinWithAThirdOfTheTimeLeft(string kind, SatisfactionType score)
    {
        using var flight = new EmergencyFlight(passengers: 0);
        // Breather separates two emergencies of the same kind, so the second has to start from a
        // cabin that the first has already used.
        flight.Start(kind, "Breather", kind);

        foreach (var (round, corner) in new[] { (1, -11.6f), (2, 1.4f) })
        {
            // Waits for a clock that is nearly full, so that one left over from the first round
            // can't be taken for the second.
            flight.Game.RunUntil(() => EmergencyFlight.Clock is { } shown && IsFull(shown), seconds: 20);
            flight.Cabin.PutPlayerAt(1.3f, corner);
            // Keeps the object, because Clock may be null once the emergency is won and the
            // remaining time is read after that.
            var clock = EmergencyFlight.Clock!;
            // Outcomes come in the order emergency, Breather, emergency. Round 1 therefore waits
            // for 1 × 2 - 1 = 1 of them and round 2 for 2 × 2 - 1 = 3.
            flight.Player.FlyUntil(() => flight.Outcomes.Count >= round * 2 - 1);
            AssertAThirdIsLeft(clock);
        }

        Assert.All(flight.Outcomes, outcome => Assert.Equal(Completed, outcome));
        Assert.Equal((2, 0), RequestFlight.Tally(score));
        flight.AssertAllIsCalm();
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AnEmergencyLostWithTheEquipmentInHandCostsOnceAndSparesTheNextChain(string kind, SatisfactionType score)
    {
        using var flight = new EmergencyFlight();
        // This lesson opens what follows a lost sickness.
        Assert.True(SaveGameBridge.Data!.CompletedTutorialIds.Remove("MessTutorialCompleted"));
        // CalmAfterFire and TrashRound form the chain that must survive the loss; the last checks
        // look for the finished trash task.
        flight.Strike(kind, "CalmAfterFire", "TrashRound");
        flight.Player.FlyUntil(() => Interactor.Instance.IsHolding);

        // Time runs out while the equipment is in the player's hands. The loss has to take it
        // away, or the hands would be full for the next task.
        flight.LetTheClockRunTo(0);
        flight.Game.RunUntil(() => flight.Outcomes.Count > 0, seconds: 1);

        Assert.Equal((Failed, false), (flight.Outcomes[0], Interactor.Instance.IsHolding));
        flight.Game.Run(1.9f);
        Assert.True(flight.Player.Reads("Too late."));
        flight.Play();
        Assert.Equal((0, 1), RequestFlight.Tally(score));
        // Demands exactly one failure in the whole flight, so the tasks that follow may not fail
        // along with the emergency.
        Assert.Single(flight.Outcomes, Failed);
        Assert.Contains(flight.Ended, task => task is { TaskName: "Stow the trash", Outcome: Completed });
        flight.AssertAllIsCalm();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyAfterALostFireIsThePlayerTaughtToCalmTheCabin(bool isLost)
    {
        const string lesson = Consts.PlayerPrefKeys.Tutorials.Calming;
        using var flight = new EmergencyFlight();
        // Remove returns true only if the lesson was marked as done, which proves that the flight
        // starts with it completed and that it is open from here on.
        Assert.True(SaveGameBridge.Data!.CompletedTutorialIds.Remove(lesson));
        flight.Strike("Fire", "CalmAfterFire", "Breather");
        // One second past the end loses the fire. Otherwise the player starts at once and puts it
        // out, and CalmAfterFire must then neither teach the lesson nor score a calmed passenger.
        if (isLost) flight.LetTheClockRunTo(-1);

        flight.Play();
        Assert.Equal(isLost, flight.Game.Data.IsTutorialCompleted(lesson));
        Assert.Equal(isLost, RequestFlight.Tally(CalmNervousPassenger).Done > 0);
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AnAdStandsInForEmergencyEquipmentOnceAndRestartsTheClock(string kind, SatisfactionType score)
    {
        using var flight = new EmergencyFlight(isEquipped: false);
        flight.Game.AwaitVideo();
        // Asks for the same kind twice, but a single outcome and a single success are expected
        // below: the second may not score or show up as another completed task.
        flight.Strike(kind, kind);
        var clock = EmergencyFlight.Clock!;
        flight.Player.FlyUntil(() => AdPage.IsOpen);
        // Lets two seconds go by with the ad open before it is watched to the end.
        flight.Game.Run(2);

        flight.Game.WatchAd();
        flight.Game.RunUntil(() => Interactor.Instance.GetHeldObject() is EmergencyHoldable, seconds: 1);

        // Has to follow directly on the equipment reaching the hand, since IsFull allows only 0.2
        // seconds. It is the same clock as before the ad, so it was restarted and not replaced.
        Assert.True(IsFull(clock));
        flight.Play();
        Assert.Equal([Completed], flight.Outcomes);
        Assert.Equal((1, 0), RequestFlight.Tally(score));
        flight.AssertAllIsCalm();
        // Includes inactive objects, so equipment that was merely hidden after use would be found
        // too.
        Assert.Empty(World.All<EmergencyHoldable>(includeInactive: true));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutAnExtinguisherALateFireLeadsStraightToTheOfferAtTheFlames(bool isAccepted)
    {
        using var flight = new EmergencyFlight(isEquipped: false);
        flight.Game.AwaitVideo();
        // Must be set before the emergency begins, because the test player answers offers by
        // itself while it flies.
        if (!isAccepted) flight.Player.Repertoire.Get<AnsweringOffers>().Always = AnsweringOffers.Answer.NoThanks;
        flight.Strike("LateFire", "Breather");
        // With no extinguisher to fetch, the step at the flames is current as soon as the
        // countdown shows.
        Assert.Equal("Put it out", TestPlayer.Task);
        flight.Game.Run(0.1f);
        Assert.Contains("no extinguisher on board", Description());

        if (isAccepted)
        {
            flight.Player.FlyUntil(() => AdPage.IsOpen);
            flight.Game.Run(2);
            flight.Game.WatchAd();
            flight.Game.Run(1);
            Assert.Contains("Aim at the flames", Description());
        }

        flight.Play();
        Assert.Equal(isAccepted ? (1, 0) : (0, 1), RequestFlight.Tally(ExtinguishFire));
        // A declined fire goes on burning after its task has failed, so the calm can only be
        // checked once the full countdown has passed.
        if (!isAccepted) flight.LetItPass();
        flight.AssertAllIsCalm();

        // Reads the newest row afresh on each call, because the description changes once the ad
        // has supplied an extinguisher.
        static string Description() => World.All<TaskUIItem>().Last().TaskData.TaskDescription;
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void ADeclinedEmergencyFailsAndPasses(string kind, SatisfactionType score)
    {
        using var flight = new EmergencyFlight(isEquipped: false);
        flight.Player.Repertoire.Get<AnsweringOffers>().Always = AnsweringOffers.Answer.NoThanks;
        flight.Start(kind);

        flight.Play();

        Assert.Equal(Failed, flight.Outcomes[0]);
        Assert.Equal((0, 1), RequestFlight.Tally(score));
        // After a declined emergency the offer to skip by ad has to be open in the emergency
        // bucket.
        Assert.True(TaskRunner.Instance.IsAdSkipAvailable(TaskRunner.AdSkipBucket.Emergency));
        flight.LetItPass();
        // Lets the test player soothe guests whom a lost fire has left in panic; they would
        // otherwise still hold their pose in the check for calm.
        flight.Start("CalmAfterFire");
        flight.Play();
        flight.AssertAllIsCalm();
    }

    [Theory]
    [InlineData("Fire", false)]
    [InlineData("Fire", true)]
    [InlineData("Turbulence", false)]
    [InlineData("Turbulence", true)]
    [InlineData("Sickness", false)]
    [InlineData("Sickness", true)]
    [InlineData("FaintedPilot", true)]
    [InlineData("CalmNervousFlyers", false)]
    public void AnEmergencyThatTheTesterCompletesLeavesNothingBehind(string kind, bool isHolding)
    {
        using var flight = new EmergencyFlight();
        flight.Start(kind);
        // Two seconds bring the emergency under way without relying on a countdown, which
        // CalmNervousFlyers is not listed as having. With isHolding the completion also has to
        // clear the player's hands.
        flight.Game.Run(2);
        if (isHolding) flight.Player.FlyUntil(() => Interactor.Instance.IsHolding);

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);

        Assert.Equal([Completed], flight.Outcomes);
        flight.AssertAllIsCalm();
    }

    [Fact]
    public void AFireThatTheTesterPutsOutIsOutBeforeTheExtinguisherHangsAgain()
    {
        using var flight = new EmergencyFlight();
        flight.Strike("LateFire");
        flight.Player.FlyUntil(() => TestPlayer.Task == "Put it out");
        // Makes sure that there is something to put out, or the check after the completion would
        // prove nothing.
        Assert.NotEmpty(World.All<Flame>());

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);

        // No game time passes between the completion and this check, so the flames must go within
        // the call itself. Play then works off the steps that remain.
        Assert.Empty(World.All<Flame>());
        flight.Play();
        flight.AssertAllIsCalm();
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void AnEmergencyThatIsFailedFromOutsideIsLostNotWon(string kind, SatisfactionType score)
    {
        using var flight = new EmergencyFlight();
        flight.Strike(kind, "CalmAfterFire");

        // Ends the task without the clock running out or the player acting. The outcome must be
        // there at once; the score is read after Play.
        TaskRunner.Instance.CompleteAllActiveTasks(failed: true);

        Assert.Equal([Failed], flight.Outcomes);
        flight.Play();
        Assert.Equal((0, 1), RequestFlight.Tally(score));
        flight.AssertAllIsCalm();
    }

    [Fact]
    public void AKitIsInTheHandsOrOnItsShelfAndThereIsAnotherOnceNobodyLooks()
    {
        using var flight = new EmergencyFlight();
        flight.Strike("Turbulence");
        Assert.Equal(2, OnShelves());
        flight.Player.FlyUntil(() => Interactor.Instance.IsHolding);
        Assert.Equal(1, OnShelves());

        flight.Play();
        var player = flight.Cabin.Player;
        // Teleports to the same spot and changes only the view, so the kit can come back to its
        // shelf unseen. The count goes 2, 1 while one is held, and 2 again.
        player.TeleportTo(player.Object.Position, Rotations.Yaw(90));
        flight.Game.Run(1);
        Assert.Equal(2, OnShelves());

        // Counts a kit only if nobody holds it and its visible part is active, so an empty place
        // on the shelf doesn't count.
        static int OnShelves() => World.All<FirstAidKitObject>().Count(kit =>
            !kit.Object.Require<FirstAidKitHoldable>().IsHeld && kit.Object.Find("Look")!.IsActive);
    }

    [Fact]
    public void KitsThatTheTurbulenceLitByItselfAreGivenBackOnlyOnce()
    {
        using var flight = new EmergencyFlight();
        var (turbulence, tasks) = (World.First<TurbulenceManager>()!, TaskManager.Instance);
        turbulence.EnsureFirstAidObjectsAreInteractable();
        turbulence.EnsureFirstAidObjectsAreInteractable();
        // Adds a registration of the test's own beside the one from the turbulence. The second
        // release below must not use it up: the type stays active, and the final release still
        // finds something to give back.
        tasks.RegisterActiveTaskType(typeof(FirstAidKitObject));

        turbulence.ReleaseFirstAidObjectRegistration();
        turbulence.ReleaseFirstAidObjectRegistration();

        Assert.True(tasks.IsObjectTypeActive(typeof(FirstAidKitObject)));
        Assert.True(tasks.ReleaseActiveTaskType(typeof(FirstAidKitObject)));
    }

    [Theory]
    [InlineData("Fire")]
    [InlineData("Turbulence")]
    [InlineData("Sickness")]
    [InlineData("FaintedPilot")]
    public void AFlightLeftInAnEmergencyLeavesNoLockAndNoAlarm(string kind)
    {
        using var flight = new EmergencyFlight();
        flight.Start(kind);
        flight.Game.Run(2);

        flight.Game.GoTo(ESceneType.CharacterRoom);
        flight.Game.Run(1);

        // Looks for a holder that locks feet, eyes and hands together, the combination that must
        // not follow the player into the next scene.
        Assert.DoesNotContain(Controls.Feet | Controls.Eyes | Controls.Hands, InputLocks.Holders.Values);
        Assert.Null(EmergencyFlight.Clock);
        Assert.False(AtmosphereVariantSequencer.IsPlaying(ESoundType.FireCrackling));
    }

    [Fact]
    public void TheEmergencyClockWaitsForEveryOverlayAndForTheWindow()
    {
        using var flight = new EmergencyFlight();
        flight.Strike("Sickness");
        var clock = EmergencyFlight.Clock!;

        // Reports a close that no open came before. It must not be set off against the overlays
        // that open next, or the clock would run beneath them.
        EventManager.Trigger(Consts.EventNames.InterstitialClosed);
        IShop.Current!.Open(Consts.StoreSources.GemSkip);
        EventManager.Trigger(Consts.EventNames.RewardedAdOpened);
        Assert.Equal(0, Passing());
        EventManager.Trigger(Consts.EventNames.RewardedAdClosed);
        // The ad is gone but the store is still open, so the clock has to stand until the last
        // overlay closes.
        Assert.Equal(0, Passing());
        World.First<Sunmerra.Daily.StoreUIController>()!.Close();
        Assert.Equal(2, Passing(), 0.05f);
        using (World.Current.Suspend()) Assert.Equal(0, Passing());

        // A reward for an unrelated placement must not refill the clock. Only the two seconds
        // counted above are missing, so a duration of 30 would read 00:28.
        AdBreak.Reward(Consts.RewardedNames.PainkillerRewardedPlacement);
        var shown = flight.Player.Screen.Read("VomitingCountdown/CountdownText");
        Assert.Equal($"00:{clock.CountdownDuration - 2:00}", shown);
        Assert.False(flight.Player.Screen.IsShown("FlightInfo"));

        // Steps the game by 121 frames, about two seconds, and returns how much the clock lost: 0
        // while it is held, about 2 while it runs.
        float Passing()
        {
            float before = clock.GetRemainingSeconds();
            flight.Game.Step(121);
            return before - clock.GetRemainingSeconds();
        }
    }

    [Fact]
    public void BehindAWallThatHidesTheBubbleASignLeadsToWhoeverIsSick()
    {
        using var flight = new EmergencyFlight(isEquipped: false);
        flight.Strike("Sickness");
        var sick = flight.Cabin.Passengers.Single(guest => guest.Emergency.IsVomiting);
        var marker = sick.Interactable.Object.Require<Marker>();

        // Puts the player off the aisle on the same side as the sick guest, where the wall is in
        // the way. From the aisle, 1.5 from the guest, the bubble must be in sight again.
        flight.Cabin.PutPlayerAt(1.3f * MathF.Sign(sick.Object.Position.X), 1.4f);
        flight.Game.Run(0.1f);
        Assert.Equal((false, false), (sick.BubbleController.IsInSight, marker.HasBubble));
        flight.Cabin.PutPlayerAt(0, sick.Object.Position.Z + 1.5f);
        flight.Game.Run(0.1f);
        Assert.Equal((true, true), (sick.BubbleController.IsInSight, marker.HasBubble));
        Assert.True(marker.IsUrgent, "Somebody could hide the one who needs help.");
    }

    [Theory]
    [InlineData("Fire")]
    [InlineData("Turbulence")]
    [InlineData("Sickness")]
    [InlineData("FaintedPilot")]
    public void ATrolleyLeftInTheAisleDoesNotCostAnEmergency(string kind)
    {
        using var flight = new EmergencyFlight(passengers: 0);
        // Parks the trolley in the middle of the aisle, ahead of the player who starts at -11.6.
        // It has to stand there before the clock starts, so that getting past it costs time.
        World.First<FoodCartHoldableObject>(includeInactive: true)!.Object.SetPose(new(0, 0, -6), Quaternion.Identity);
        flight.Cabin.PutPlayerAt(1.3f, -11.6f);
        flight.Strike(kind);
        var clock = EmergencyFlight.Clock!;

        flight.Play();

        AssertAThirdIsLeft(clock);
    }

    /// <summary>
    /// Allows 0.2 seconds for the frames since the start: a clock of 30 counts as full above 29.8.
    /// </summary>
    static bool IsFull(CountdownBase clock) => clock.GetRemainingSeconds() > clock.CountdownDuration - 0.2f;

    /// <summary>
    /// For a clock of 30 the range is 10 to 29. The upper bound makes sure that the clock did run
    /// and wasn't refilled on the way.
    /// </summary>
    static void AssertAThirdIsLeft(CountdownBase clock) =>
        Assert.InRange(clock.GetRemainingSeconds(), clock.CountdownDuration / 3, clock.CountdownDuration - 1);
}

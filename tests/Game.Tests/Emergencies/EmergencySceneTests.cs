/*
 * Stages fires, turbulence, sickness and faintings in a simulated cabin and checks the details
 * that belong to one kind, such as flames, shaking, puddles and panic. A test builds its own
 * EmergencyFlight first, because managers like FireManager and TaskRunner are reached through
 * static instances that belong to the running game. Strike then starts shipped tasks and waits for
 * a countdown, LetTheClockRunTo moves game time to a chosen moment, and Play hands over to the
 * test player until no task is pending. Results are read from the world, the sounds and
 * RequestFlight.Tally, which gives successes first and failures second.
 */
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Cleaning;
using Sunmerra.Core;
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Requests;
using Tests.Requests;

namespace Tests.Emergencies;

/// <summary>What is peculiar to each emergency.</summary>
public class EmergencySceneTests
{
    /// <summary>Seconds left on the clock when the player begins, however long the clock is.</summary>
    const float AtOnce = float.MaxValue;

    /// <summary>
    /// Single throws unless exactly one area burns, so reading this also checks that. Keep the area
    /// in a variable before the fire goes out, since afterwards there is nothing left to find.
    /// </summary>
    static FireArea Burning => World.All<FireArea>().Single(area => area.IsOnFire);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ShelvesAndClipsHangOnTheWallOnlyWithWhatTheyCarry(bool isEquipped)
    {
        using var flight = new EmergencyFlight(isEquipped, passengers: 0);

        // Counts active renderers under both names together, so the 4 below is the sum of shelves
        // and holders.
        var fixtures = World.All<MeshRenderer>().Count(
            part => part.IsActive && part.Object.Name is ("first_aid_shelf" or "extinguisher_holder"));
        Assert.Equal(isEquipped ? 4 : 0, fixtures);
    }

    [Fact]
    public void FlamesGoOutOneAfterAnotherAndFireAreasTakeTurns()
    {
        using var flight = new EmergencyFlight();
        var first = FireManager.Instance.StartNextFire()!;

        // Progress is spread over the four flames in turn: 0.3 × 4 = 1.2, so the first is out, the
        // second has lost a fifth of its height and stands at 0.8, and the last two are untouched.
        first.OnExtinguishProgress(0.3f);

        Assert.Equal([0, 0.8f, 1, 1], first.FireSpots.Select(flame => MathF.Round(flame.LocalScale.Y, 3)));
        Assert.NotSame(first, FireManager.Instance.StartNextFire());
        // The third start comes back to the first area, although 0.3 of progress has not put it
        // out.
        Assert.Same(first, FireManager.Instance.StartNextFire());
    }

    [Fact]
    public void AFireLeftBurningCausesPanicAndIsPutOutFromTheCeilingBeforeTheCalming()
    {
        using var flight = new EmergencyFlight();
        // Metering starts before the emergency does, so that the counts below take in the whole
        // fire.
        var sounds = MixMeter.Start();
        flight.Strike("Fire", "CalmAfterFire");
        var area = Burning;

        // A negative value waits past the end: the time remaining plus 2.3 seconds. At that moment
        // the ceiling is spraying and the area still burns; 0.4 seconds later it must be out.
        flight.LetTheClockRunTo(-2.3f);

        // Two is the FireNervousCount that EmergencyFlight configures, and the calming tally at
        // the end expects the same two.
        Assert.Equal(2, flight.Cabin.Passengers.Count(guest => guest.PoseOwner == PassengerPoseOwner.Panic));
        var spraying = Assert.Single(World.All<CeilingEmergencyExtinguisher>(), one => one.IsSpraying);
        Assert.True(spraying.Object.IsInside(area.Object) && area.IsOnFire);
        flight.Game.Run(0.4f);
        Assert.False(area.IsOnFire);
        Assert.Equal((1, 0), (sounds.CountOf(ESoundType.Missed), sounds.CountOf(ESoundType.TaskCompleted2)));
        flight.Play();
        Assert.Equal((2, 0), RequestFlight.Tally(SatisfactionType.CalmNervousPassenger));
    }

    [Fact]
    public void ADeclinedFireDiesDownInTheTimeLeftWithoutTheCeiling()
    {
        using var flight = new EmergencyFlight(isEquipped: false);
        flight.Strike("Fire");
        // Leaves a round 12 seconds, over which the declined fire has to shrink. After 6 of them
        // half the progress is made, 0.5 × 4 = 2, so two flames are gone and two stand at full
        // height. The last 6.1 seconds go just past the end.
        flight.LetTheClockRunTo(12);
        var area = Burning;

        area.FirePoint.Decline();
        flight.Game.Run(6);

        Assert.Equal([0, 0, 1, 1], area.FireSpots.Select(flame => MathF.Round(flame.LocalScale.Y, 1)));
        Assert.DoesNotContain(World.All<CeilingEmergencyExtinguisher>(), one => one.IsSpraying);
        flight.Game.Run(6.1f);
        Assert.Empty(World.All<Flame>());
    }

    [Fact]
    public void AfterTurbulenceEveryShakenNodeIsExactlyAtRest()
    {
        using var flight = new EmergencyFlight();
        var nodes = World.All<TurbulenceShake>().ConvertAll(shake => shake.Object);
        // Gives one node a rest position other than the origin, so that a shake which ends by
        // resetting to zero would be noticed.
        nodes[0].LocalPosition = new(0.01f, 0.02f, 0.03f);
        // ConvertAll copies the poses at once, so this is a snapshot from before the shaking and
        // doesn't follow the nodes.
        var atRest = Poses();

        flight.Start("Turbulence");
        flight.Game.Run(2);
        Assert.All(Poses().Zip(atRest), pose => Assert.NotEqual(pose.Second, pose.First));
        Assert.True(InputLocks.IsLocked(Controls.Feet));
        flight.Game.Run(3);

        // Compares without tolerance: even a tiny leftover offset would add up over repeated
        // turbulence.
        Assert.Equal(atRest, Poses());
        Assert.Equal(Controls.None, InputLocks.Locked);

        List<(Vector3, Quaternion)> Poses() => nodes.ConvertAll(node => (node.LocalPosition, node.LocalRotation));
    }

    [Fact]
    public void TurbulenceHurtsOneAndLeavesNobodyElseBusy()
    {
        // Sets TurbulenceCount to 3. AssertAllIsCalm then finds any guest who is still in a task
        // or holds an exclusive pose after the treatment.
        using var flight = new EmergencyFlight(victims: 3);
        flight.Strike("Turbulence");

        flight.Play();

        flight.AssertAllIsCalm();
    }

    [Fact]
    public void SicknessFlashesTheScreenRedThreeTimes()
    {
        using var flight = new EmergencyFlight();
        var red = World.All<Group>().Single(group => group.Object.Name == "RedFlash");
        flight.Strike("Sickness");

        // Three flashes are six fades of 0.35 seconds. Even steps end near full red and odd ones
        // near clear; the tolerance allows for frames that don't fall exactly on the end of a
        // fade.
        for (int fade = 0; fade < 6; fade++)
        {
            flight.Game.Run(0.35f);
            Assert.Equal(fade % 2 == 0 ? 1 : 0, red.Alpha, tolerance: 0.2f);
        }

        // One more fade's length without a fourth flash, after which the alpha has to be exactly
        // 0.
        flight.Game.Run(0.35f);
        Assert.Equal(0, red.Alpha);
    }

    [Fact]
    public void AFireLostWhileSprayingCannotBeWonByKeepingTheKeyDown()
    {
        using var flight = new EmergencyFlight();
        flight.Strike("Fire", "CalmAfterFire");
        var area = Burning;
        flight.Player.FlyUntil(() => Interactor.Instance.IsHolding);
        var extinguisher = (FireExtinguisherHoldable)Interactor.Instance.GetHeldObject()!;
        flight.Cabin.PutPlayerAt(0, area.FirePoint.Object.Position.Z + 0.8f);
        // The target is an absolute clock reading, so whatever time the aiming takes between 3 and
        // 1 is absorbed, and the spraying begins with one second left.
        flight.LetTheClockRunTo(3);
        new ServiceRound(flight.Game).AimAt(area.FirePoint);
        flight.LetTheClockRunTo(1);

        flight.Player.Desk.Hold(GameKeys.Give);
        flight.Game.Run(0.5f);
        Assert.True(extinguisher.IsSpraying);
        // The key is still down while the remaining half second runs out and for over five seconds
        // more. Spraying has to stop by itself, and the fire counts as lost.
        flight.Game.Run(6);

        Assert.Equal((false, false), (extinguisher.IsSpraying, area.IsOnFire));
        Assert.Equal((0, 1), RequestFlight.Tally(SatisfactionType.ExtinguishFire));
    }

    [Fact]
    public void AVomitBagThatComesTooLateLeavesAPuddleAtEachSeatAndCleaningComesNext()
    {
        using var flight = new EmergencyFlight(victims: 2);
        flight.Strike("Sickness", "Breather");
        var sick = flight.Cabin.Passengers.Where(guest => guest.IsVomiting).ToList();
        // The cleaning event arrives while both guests are still being sick and must not cut that
        // short.
        EventManager.Trigger(Consts.EventNames.CleanVomit);
        Assert.Equal(2, sick.Count(guest => guest.IsVomiting));

        flight.LetTheClockRunTo(-0.5f);

        Assert.All(sick, guest => Assert.False(guest.Props.IsShown(Prop.VomitBag)));
        var puddles = PassengerSpillSpot.CollectAllSpots().FindAll(spot => spot.IsDirty);
        // Compares sets, so the order of the spots doesn't matter: the guests sitting at the dirty
        // seats must be the ones who were sick.
        Assert.Equal(sick.ToHashSet(), [.. puddles.Select(spot => spot.Seat!.SittingNpc!)]);
        Assert.All(puddles, spot => Assert.Equal(PassengerSpillKind.Vomit, spot.Kind));
        // Cleaning is the one active task although Breather was queued next, so it has been put in
        // ahead of it.
        Assert.IsType<VomitSpillCleaningTask>(Assert.Single(TaskRunner.Instance.GetActiveTaskList()));
        Assert.True(AtmosphereVariantSequencer.IsPlaying(ESoundType.VomitGagging));
        flight.Play();
        Assert.DoesNotContain(PassengerSpillSpot.CollectAllSpots(), spot => spot.IsDirty);
        flight.AssertAllIsCalm();
    }

    [Fact]
    public void AVomitBagStaysOpenUntilTheEndingBegins()
    {
        using var flight = new EmergencyFlight();
        flight.Strike("Sickness");
        var guest = flight.Cabin.Passengers.Single(one => one.IsVomiting);

        EventManager.Trigger(new VomitResult(GoodVomit: true));
        // Stops on the first frame with the bag closed, because the next check needs the animator
        // still blending: Next() gives the state it is moving into. The prop itself stays visible
        // until the guest has finished.
        flight.Game.RunUntil(() => !guest.Emergency.IsBagOpen, seconds: 5);

        Assert.Equal(PassengerStates.VomitGoodEnding, guest.Anim.Animator.Next()?.Id);
        Assert.True(guest.Props.IsShown(Prop.VomitBag));
        flight.Game.RunUntil(() => !guest.IsVomiting, seconds: 6);
        Assert.False(guest.Props.IsShown(Prop.VomitBag));
    }

    [Fact]
    public void OnlyAPanicThatWasCalmedByWordsIsAnnouncedAndOnlyAfterThePose()
    {
        using var flight = new EmergencyFlight();
        using var scope = new Scope();
        List<NpcPassenger> calmed = [];
        EventManager.Subscribe<PassengerCalmed>(news => calmed.Add(news.Passenger), scope);
        var nervous = NervousPassengerService.AssignAndPanicForFire();

        // One guest is calmed in the regular way and the other by force. Neither is announced
        // after 2 seconds, and after 8 only the first is.
        nervous[0].Emergency.CalmDown();
        nervous[1].Emergency.ForceCalmDown();
        flight.Game.Run(2);
        Assert.Empty(calmed);
        flight.Game.Run(6);

        Assert.Equal([nervous[0]], calmed);
        Assert.False(NervousPassengerService.HasAnyNervousPassenger());
    }

    [Fact]
    public void EmergenciesThatAreOnlyStartedRunTheirCourseWithoutATask()
    {
        using var flight = new EmergencyFlight();

        // Start tasks only set the emergencies off; the closing wait keeps the flow open while
        // both countdowns run out unattended.
        flight.Cabin.Start(new StartFireTask(), new StartTurbulenceTask(), new WaitUISelection());
        flight.Game.RunUntil(() => World.All<CountdownBase>().Count == 2, seconds: 15);
        // Runs for the longer of the two clocks plus a second, so both have ended and each counts
        // as one failure.
        flight.Game.Run(World.All<CountdownBase>().Max(clock => clock.GetRemainingSeconds()) + 1);

        Assert.Equal((0, 1), RequestFlight.Tally(SatisfactionType.ExtinguishFire));
        Assert.Equal((0, 1), RequestFlight.Tally(SatisfactionType.TurbulenceFirstAid));
        flight.AssertAllIsCalm();
    }

    /// <summary>
    /// AtOnce makes the waiting time hugely negative, so LetTheClockRunTo doesn't wait at all and
    /// the player can win. The other rows begin with too little time or after the end, and each
    /// must score exactly one failure.
    /// </summary>
    [Theory]
    [InlineData("LateFire", SatisfactionType.ExtinguishFire, AtOnce, 1)]
    [InlineData("LateFire", SatisfactionType.ExtinguishFire, 3, 0)]
    [InlineData("LateFire", SatisfactionType.ExtinguishFire, -0.2f, 0)]
    [InlineData("LateFire", SatisfactionType.ExtinguishFire, -4, 0)]
    [InlineData("LateTurbulence", SatisfactionType.TurbulenceFirstAid, AtOnce, 1)]
    [InlineData("LateTurbulence", SatisfactionType.TurbulenceFirstAid, 1, 0)]
    [InlineData("LateTurbulence", SatisfactionType.TurbulenceFirstAid, -1, 0)]
    public void PlainStepsLeadThroughAnEmergencyAndLeaveNothingBehindHoweverLateThePlayerIs(
        string emergency, SatisfactionType score, float secondsLeft, int won)
    {
        using var flight = new EmergencyFlight();
        flight.Strike(emergency);
        flight.LetTheClockRunTo(secondsLeft);

        flight.Play();

        Assert.Equal((won, 1 - won), RequestFlight.Tally(score));
        flight.AssertAllIsCalm();
    }

    [Theory]
    [InlineData("LateFire")]
    [InlineData("LateTurbulence")]
    public void ATesterWhoCompletesOneThatHasNotBegunStillFindsItsEnd(string emergency)
    {
        // Start is used instead of Strike because the tasks have to be completed before any
        // countdown is awaited.
        using var flight = new EmergencyFlight();
        flight.Start(emergency);
        flight.Game.Run(0.5f);

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);

        flight.Play();
        flight.AssertAllIsCalm();
    }

    [Fact]
    public void BumpsThatHurtNobodyEndByThemselves()
    {
        using var flight = new EmergencyFlight();
        foreach (var guest in flight.Cabin.Passengers) guest.SetOfferBubbleActive(true); // Whoever pays is spared.
        // Calls Cabin.Start directly, since EmergencyFlight.Start appends a wait that keeps the
        // flow from ending, and Await needs a flow that finishes.
        flight.Game.Await(flight.Cabin.Start("LateTurbulence"), seconds: 10);
        Assert.DoesNotContain(TaskOutcome.Failed, flight.Outcomes);
    }

    [Fact]
    public void TwoFaintedPilotsNeedAKitEach()
    {
        using var flight = new EmergencyFlight();
        flight.Cabin.Start(
            new PilotFirstAidKitTask { TaskName = "Both", RequestFromAllPilots = true }, new WaitUISelection());

        flight.Play();

        // One task, yet two successes: each pilot scores separately.
        Assert.Equal((2, 0), RequestFlight.Tally(SatisfactionType.PilotFirstAidKit));
        Assert.DoesNotContain(Cockpit.Pilots, point => point.Pilot.IsFainted);
    }
}

/*
 * Plays boarding and farewell through the task flow and checks who is counted as greeted or
 * missed, when the player is held, and how the key tutorial behaves. Tests on a Flight begin with
 * the tutorial switched off and start shipped tasks by name. The others go through StartGreeting,
 * which leaves the tutorial on and keeps the saves in a folder that the test owns. Conditions
 * given to RunUntil are often used to act or assert while the game runs, not just to end the wait.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Tests.Passengers;

public class GreetingTests
{
    /// <summary>
    /// A type that was never booked is missing from the counts and reads as 0.
    /// </summary>
    static (int Successes, int Misses) Results(Flight flight, SatisfactionType type) =>
        (flight.Books.SuccessCounts.GetValueOrDefault(type), flight.Books.FailCounts.GetValueOrDefault(type));

    [Fact]
    public void BoardingStartsUnderSixMetresAndNotBefore()
    {
        using var flight = new Flight(3);
        // From here to z 0.85, where the player ends up, it is 6.2 m; from -5.1 below it is 5.95
        // m. The two places lie on either side of the limit.
        flight.PutPlayerAt(0, -5.35f);
        flight.Start("GreetPassengers");
        flight.Game.Run(seconds: 3);
        Assert.Empty(flight.Passengers);

        flight.PutPlayerAt(0, -5.1f);
        flight.Game.RunUntil(() =>
        {
            var place = flight.Player.Object.Position;
            // Up to z 0.2 she has to keep within 0.3 m of the middle of the aisle; beyond that the
            // seats are no longer in the way.
            var isClearOfSeats = place.Z > 0.2f || MathF.Abs(place.X) < 0.3f;
            Assert.True(isClearOfSeats, $"The player is drawn through the seats at {place}.");
            return place.Z > 0.849f;
        }, seconds: 1);
        Assert.Equal(3, flight.Passengers.Count);
    }

    [Fact]
    public void InLongFramesNobodyStepsOverTheEndOfTheFarewell()
    {
        using var flight = Flight.Seated(16);
        (Clock.Scale, flight.Game.NextFrameSeconds) = (5, () => 0.13f);

        flight.Game.Await(flight.Start("FarewellPassengers"), seconds: 10);

        // Nobody is spoken to, so all 16 must be booked as missed. A guest who got past the end in
        // one long stride without being noticed would be lacking here.
        Assert.Equal((0, 16), Results(flight, SatisfactionType.Farewell));
    }

    [Fact]
    public void OnTheWayToTheDoorPassengersCanAlreadyBeWishedGoodbye()
    {
        using var flight = Flight.Seated(4);
        // Far down the cabin, so that after three seconds the guests are still in their seats and
        // can be spoken to there.
        flight.PutPlayerAt(0, -9);

        flight.Start("FarewellPassengers");
        flight.Game.Run(seconds: 3);

        Assert.All(flight.Passengers, guest => Assert.True(guest.IsSitting && guest.Interactable.IsInteractable()));
    }

    [Fact]
    public void EightBoardedAndSixGreetedCostTwoMissesAndTheFarewellCountsAlike()
    {
        using var flight = new Flight(8, new() { SuitcaseCount = 2 });
        var sounds = MixMeter.Start();
        flight.Start("GreetPassengers", "EverybodySeated", "FarewellPassengers");
        flight.SpeakTo(6, SatisfactionType.Greeting);
        // SpeakTo returns once the scene is over, so the misses are complete: 8 boarded less 6
        // greeted is 2.
        Assert.Equal((6, 2), Results(flight, SatisfactionType.Greeting));
        Assert.False(flight.Player.IsMovementSuspended);
        Assert.DoesNotContain(
            flight.Passengers, passenger => passenger.Interactable.InteractionText == EInteractionText.Greet);

        flight.SpeakTo(7, SatisfactionType.Farewell);
        Assert.Equal((7, 1), Results(flight, SatisfactionType.Farewell));
        Assert.False(flight.Player.IsMovementSuspended);
        // Two misses at the greeting and one at the farewell, each heard once. The meter starts
        // before the flow so as to hear them all.
        Assert.Equal(3, sounds.CountOf(ESoundType.Missed));
    }

    [Fact]
    public void TheRowCountsGreetingsAndNotCrossings()
    {
        using var flight = new Flight(4);
        var flow = flight.Start("GreetPassengers");
        flight.Game.RunUntil(
            () => PassengerAisleCheckpoint.Get(PassengerCheckpointKind.Boarding)!.CrossedCount == 2, 20);

        // Two guests have crossed the checkpoint by now and one is greeted, so a row that counted
        // crossings would not read 1/4.
        flight.Passengers[2].Interactable.Interact();
        flight.Game.Run(seconds: 0.5f);

        Assert.False(flow.IsCompleted);
        Assert.Contains(World.All<Engine.Interface.Label>(), label => label.IsActive && label.Text == "1/4");
    }

    [Fact]
    public void ABoardingThatFailsDoesNotHoldTheGreetingUp()
    {
        using var flight = new Flight(3);
        // Destroyed before the start, so that lining up the guests fails. The awaited greeting has
        // to end all the same, and the error has to be reported.
        LevelController.Instance.Destroy();
        flight.Game.Await(flight.Start("GreetPassengers"));
        flight.Game.ExpectError(nameof(LevelController));
    }

    [Fact]
    public void ACabinWithoutSeatsToHandOutBoardsNobodyAndFliesOn()
    {
        using var flight = new Flight(3);
        PlaneManager.Instance.Destroy();
        flight.Game.Await(flight.Start("GreetPassengers", "EverybodySeated"));
        Assert.Empty(flight.Passengers);
    }

    [Fact]
    public void LeavingInTheMiddleOfTheGreetingLeavesNoGhost()
    {
        using var flight = new Flight(8);
        flight.Start("GreetPassengers");
        flight.Game.Run(seconds: 5);
        // Makes sure that the scene really holds the player when she leaves; otherwise the check
        // on the locks would prove nothing.
        Assert.True(flight.Player.IsMovementSuspended);

        flight.Game.GoTo(ESceneType.CharacterRoom);
        // Long enough for a scene that was still running to bring guests aboard or take a lock
        // after the change.
        flight.Game.Run(seconds: 20);

        Assert.Empty(flight.Passengers);
        Assert.DoesNotContain(InputLocks.Holders.Keys, holder => holder is Scope or GreetPointObject);
    }

    /// <summary>
    /// The cases end the scene while the player is still far from the door, just after the start
    /// within six metres, and when it is well under way.
    /// </summary>
    [Theory]
    [InlineData(-11, 1)]
    [InlineData(-3, 0.2f)]
    [InlineData(-3, 9)]
    public void EndedFromOutsideTheGreetingSeatsEverybodyAndTheFarewellEmptiesTheCabin(float playerAt, float seconds)
    {
        using var flight = new Flight(8, new() { SuitcaseCount = 3 });
        flight.PutPlayerAt(0, playerAt);
        foreach (var (scene, score, isOver) in new (string, SatisfactionType, Func<bool>)[]
        {
            ("GreetPassengers", SatisfactionType.Greeting, () => NpcSpawner.Instance.SitEveryone),
            ("FarewellPassengers", SatisfactionType.Farewell, () => flight.Passengers.All(guest => !guest.IsActive)),
        })
        {
            // The wait keeps the flow from running out when the scene before it is ended.
            flight.Start(Content.Asset<BaseTaskSo>(scene), new WaitTask { WaitDuration = 60 });
            flight.Game.Run(seconds);
            var before = Results(flight, score);
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
            flight.Game.RunUntil(isOver, seconds: 4);
            // Three seconds more, so that late effects show: the state must last, the player stay
            // free and the books stay as they were.
            flight.Game.Run(seconds: 3);

            Assert.True(isOver());
            Assert.False(flight.Player.IsMovementSuspended);
            // Guests who have left turn inactive but remain in the list, so it holds 8 after the
            // farewell too.
            Assert.Equal(8, flight.Passengers.Count);
            Assert.Equal(before, Results(flight, score));
        }
    }

    [Fact]
    public void TheTutorialFreezesTheGameUntilThePressAndNeverReturns()
    {
        using var saves = new TemporaryFolder();
        // This game is disposed before the next one opens the same folder, where the second start
        // finds that the tutorial has been seen.
        using (var game = StartGreeting(saves, out _))
        {
            game.RunUntil(() => GreetHoldButtonTutorial.IsShowing, seconds: 20);
            var (first, player) = (NpcSpawner.Boarded[0], ObjectManager.Instance.FirstPersonController!);
            var place = first.Object.Position;
            game.Run(seconds: 3);
            // Three seconds pass for the test while the clock stands at 0, so the guest must not
            // have moved.
            Assert.Equal((0, place, true), (Clock.Scale, first.Object.Position, player.LockCameraRotation));

            game.Tap(GameKeys.Take);
            Assert.Equal((1, true, false), (Clock.Scale, first.WasGreetedThisBoarding, player.LockCameraRotation));
        }

        using var restarted = StartGreeting(saves, out var greeting);
        restarted.RunUntil(() => greeting.IsCompleted || GreetHoldButtonTutorial.IsShowing, seconds: 90);
        Assert.False(GreetHoldButtonTutorial.IsShowing);
    }

    [Fact]
    public void ThePressInTheTutorialGreetsTheGuestThatItPointsAtWhereverTheCrosshairIs()
    {
        using var saves = new TemporaryFolder();
        using var game = StartGreeting(saves, out _);
        game.RunUntil(() => GreetHoldButtonTutorial.IsShowing, seconds: 20);
        // Upwards, where there is nothing to pick. The press can then reach the guest through the
        // tutorial alone.
        ObjectManager.Instance.FirstPersonController!.LookTowards(new(0, 9, 0));
        game.Run(1);
        Assert.Null(Interactor.Instance.Current);

        game.Tap(GameKeys.Take);

        Assert.Equal((1, true), (Clock.Scale, NpcSpawner.Boarded[0].WasGreetedThisBoarding));
    }

    [Fact]
    public void WhoeverLooksAwayWhileTheFirstGuestsComeIsTurnedBackToThem()
    {
        using var saves = new TemporaryFolder();
        using var game = StartGreeting(saves, out _, flight: 5);

        game.RunUntil(() =>
        {
            // Runs again at every check of the condition, so the mouse keeps pulling away until
            // the tutorial shows.
            game.Feed.Look(new Vector2(10, 0));
            return GreetHoldButtonTutorial.IsShowing;
        }, seconds: 20);

        Assert.Same(NpcSpawner.Boarded[0].Interactable, Interactor.Instance.Current);
    }

    /// <summary>A big cabin takes long to line up, and the player has turned to the door by then.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(60)]
    public void AMouseThatMovesAtTheDoorCostsNoGreeting(int picturesPerSecond)
    {
        using var saves = new TemporaryFolder();
        using var game = StartGreeting(saves, out _, flight: 7);
        game.NextFrameSeconds = () => 1f / picturesPerSecond;
        var player = ObjectManager.Instance.FirstPersonController!;

        game.RunUntil(() =>
        {
            var hasArrived = player.Object.Position.Z > 0.8f;
            // The mouse moves just while she faces within 12 degrees of -95, from -107 to -83.
            // DeltaAngle takes care of the wrap, so 265 counts as -95.
            if (hasArrived && MathF.Abs(Maths.DeltaAngle(player.Object.Euler.Y, -95)) < 12)
                game.Feed.Look(new Vector2(10, 0));
            return GreetHoldButtonTutorial.IsShowing;
        }, seconds: 20);

        Assert.Equal((0, 0), (PassengerAisleCheckpoint.Get(PassengerCheckpointKind.Boarding)!.CrossedCount,
            game.Data.GetTaskFlowSatisfactionDataView().FailCounts.GetValueOrDefault(SatisfactionType.Greeting)));
    }

    [Fact]
    public void TheFirstGoodbyeWaitsForItsKeyTooOnceTheGuestIsOutInTheAisle()
    {
        using var flight = Flight.Seated(3);
        // Flight switched the tutorial off, so it has to be on again before the farewell starts.
        World.First<GreetHoldButtonTutorial>()!.Enabled = true;
        flight.Start("FarewellPassengers");
        flight.Game.RunUntil(() =>
        {
            // A player who looks round for the door.
            flight.Game.Feed.Look(new Vector2(10, 0));
            return GreetHoldButtonTutorial.IsShowing;
        }, seconds: 20);
        Assert.Equal((0, true), (Clock.Scale, new ScreenDriver(flight.Game).IsShown("SayGoodbye")));
        // The target must be out in the aisle, within 15 cm of its middle, and not still at a
        // seat.
        Assert.InRange(Interactor.Instance.Current!.Object.Position.X, -0.15f, 0.15f);

        flight.Game.Tap(GameKeys.Take);
        flight.Game.Run(seconds: 10);
        Assert.Equal((1, false), (Clock.Scale, GreetHoldButtonTutorial.IsShowing));
    }

    /// <summary>
    /// The caller disposes the game and can watch the greeting through the task. At z -3 the player
    /// is within the six metres at which boarding starts.
    /// </summary>
    static GameHost StartGreeting(TemporaryFolder saves, out Task greeting, int flight = 2)
    {
        var game = GameHost.InFlight(flight, dataFolder: saves.Path);
        greeting = TaskRunner.Instance.RunFlow(FlowRig.Flow(Content.Asset<BaseTaskSo>("GreetPassengers")), false);
        var player = ObjectManager.Instance.FirstPersonController!;
        player.TeleportTo(player.Object.Position with { Z = -3 }, Quaternion.Identity);
        return game;
    }
}

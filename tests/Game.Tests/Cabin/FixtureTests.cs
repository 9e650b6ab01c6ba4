/*
 * Tries doors, seats, trays, bins and phones in the cabin of flight 2, with the flight's own tasks
 * abandoned. Tests find fixtures through All and work them in one of two ways: Use calls the
 * fixture directly, while UseByHand goes through the task manager, the player's aim and the action
 * key. Time passes when the game is run or stepped, so pairs of short runs around a moment pin
 * down when a movement, a sound or a notice happens.
 */
using Engine.Bodies;
using Engine.Picture;
using Engine.Sound;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Tests.Cabin;

/// <summary>The fixtures' own rules, in the real cabin with no flow running.</summary>
public sealed class FixtureTests : IDisposable
{
    readonly GameHost game = GameHost.InFlight(flight: 2);

    public FixtureTests()
    {
        // Tasks that the flight has started would otherwise offer and move fixtures in the middle
        // of a test.
        TaskRunner.Instance.AbandonRunningTasks();
        game.Run(1);
    }

    static FirstPersonController Player => ObjectManager.Instance.FirstPersonController!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnOpeningDoorIsPassableLongBeforeItStopsAndAClosingOneTellsOnlyWhenShut()
    {
        var door = Assert.Single(All<DoorObject>());
        var notices = 0;
        DoorObject.OnDoorStateChanged += _ => notices++;

        // The door stands open at first, so this use shuts it. The notice comes between 3.6 and
        // 3.9 seconds, when the leaf is in its frame.
        Use(door);
        game.Run(3.6f);
        Assert.Equal(0, notices);
        game.Run(0.3f);
        Assert.Equal(1, notices);
        Assert.True(Vector3.Distance(new(-1.8f, 1.039f, 0.62f), door.Object.Position) < 0.001f, "It fills the frame.");
        // Closing a shut door must do nothing: the next use still opens it, and the count below is
        // 2 and not 3.
        door.CloseDoor();

        Use(door);
        // An opening door gives its notice at once, before any time has passed.
        Assert.Equal(2, notices);
        // Two ends are told apart: IsAnimating drops between 1.45 and 1.55 seconds, while the
        // tween goes on until some point between 3.9 and 4.1.
        game.Run(1.45f);
        Assert.True(door.IsAnimating);
        game.Run(0.1f);
        Assert.False(door.IsAnimating);
        game.Run(2.35f);
        Assert.True(Tween.AnyRunning(door));
        game.Run(0.2f);
        Assert.False(Tween.AnyRunning(door));
    }

    [Fact]
    public void TheCockpitDoorShutsWithTheAircraftsOpensWithoutATaskAndThenLetsThePlayerIn()
    {
        var cockpit = All<AlwaysDoorObject>().Single();
        Assert.False(cockpit.IsOpen);
        cockpit.Interact();
        game.Run(1);
        // Shutting the aircraft's door must take the opened cockpit door with it, which is why the
        // walk below is stopped between 2 and 2.2.
        All<DoorObject>().Single().CloseDoor();
        game.Run(1);
        Player.TeleportTo(Player.Object.Position with { Z = 1.3f }, Quaternion.Identity);
        game.Hold(GameKeys.Forward, 0.6f);
        Assert.InRange(Player.Object.Position.Z, 2, 2.2f);

        // No task type was registered, so the key alone has to open the door. The same walk then
        // gets past 2.4.
        game.Tap(GameKeys.Take);
        game.Run(1);
        game.Hold(GameKeys.Forward, 0.6f);
        Assert.True(Player.Object.Position.Z > 2.4f, Player.Object.Position.ToString());
    }

    [Fact]
    public void TheCockpitDoorIsWithinReachFromTheAisleAndNotThroughTheSideOfTheGalley()
    {
        var cockpit = All<AlwaysDoorObject>().Single();
        Assert.Equal([cockpit, null], [PickedFrom(0), PickedFrom(0.9f)]);

        // Aims at the door's centre from a place across the aisle. The two steps let the
        // interactor pick again from the new pose before its choice is read.
        BaseObject? PickedFrom(float x)
        {
            Player.TeleportTo(Player.Object.Position with { X = x, Z = 1.4f }, Quaternion.Identity);
            new Attendant(game).LookAt(cockpit.Object.Require<Shape>().Bounds.Center);
            game.Step(2);
            return Interactor.Instance.Current;
        }
    }

    [Fact]
    public void TheKeyThatEndsALessonDoesNotOpenTheCockpitDoor()
    {
        var cockpit = All<AlwaysDoorObject>().Single();
        Player.TeleportTo(Player.Object.Position with { Z = 1.3f }, Quaternion.Identity);
        // The lesson is not awaited here, because it needs the game to run on before it can end.
        var lesson = TutorialManager.Instance.RunBlockingTutorialAsync(
            Content.Asset<TutorialDefinition>("ServingTutorial"), persistCompletion: false, prepareUi: false, default);
        game.Run(1);

        game.Tap(GameKeys.Take);
        game.Run(2);
        // The first tap is spent on the lesson although the player stands before the door; it
        // takes a second one to open it.
        Assert.Equal((true, false), (lesson.IsCompleted, cockpit.IsOpen));

        game.Tap(GameKeys.Take);
        game.Run(2);
        Assert.True(cockpit.IsOpen);
    }

    [Fact]
    public void TheAirportStaysBehindTheWindowsUntilThePlayerIsSeated()
    {
        var airport = HideEnvironment.Instance.Object;
        Use(All<TakeOffSeat>().First());
        game.Run(3);
        Assert.True(airport.IsActive);
        // Sitting down takes between 3 and 4 seconds, and the airport must last until the very
        // moment the player counts as seated.
        game.RunUntil(() => TakeOffSeat.PlayerSeatedForCutscene, seconds: 1);
        Assert.False(airport.IsActive);
    }

    [Fact]
    public void AnOpenTrayStaysLevelWhateverItsBackRestDoes()
    {
        var back = All<SeatObjectBehavior>()[1];
        var tray = back.Object.GetInChildren<SeatTrayObject>()!;
        back.ReclineForServe();
        game.Run(1);
        UseByHand(tray, fromZ: tray.Object.Position.Z - 0.4f);
        game.Run(1);
        // The last argument is a number of decimals and not a tolerance. The tray's own angle
        // makes up for the reclined back, so that its anchor points straight up.
        Assert.Equal(-73.5f, tray.Object.LocalEuler.X, 1);
        Assert.Equal("Close", tray.GetInteractionText());
        Assert.InRange(Tilt(), 0, 0.1f);

        back.LayDown();
        // No frame has run since LayDown, so the tray may not need one to be level again.
        Assert.InRange(Tilt(), 0, 0.1f);
        Use(tray);
        Assert.Equal("Open", tray.GetInteractionText());

        float Tilt() => Maths.Angle(Vector3.UnitY, tray.TrashAnchor.Up);
    }

    [Fact]
    public void ABackRestThatWaitsForThePlayerIgnoresSleepAndScoresWhenRaised()
    {
        var back = All<SeatObjectBehavior>()[0];
        var scored = Scores();
        back.ReclineForSleep();
        back.LayDown();
        // Even an immediate reset leaves this back rest hanging at 20 to 25 degrees, since it is
        // the player who has to raise it.
        back.ResetReclineForSleep(immediate: true);
        Assert.InRange(back.Object.LocalEuler.X, -25, -20);

        back.Interact();
        // The second press comes while the back is still rising and must not score again.
        back.Interact();
        game.Run(1.3f);
        Assert.Equal(0, back.Object.LocalEuler.X, 3);
        Assert.Equal(1, scored());
    }

    [Fact]
    public void ALidScoresUnderThePlayersHandOnly()
    {
        var lid = All<LuggageBehavior>()[0];
        var scored = Scores();
        lid.ForceClose();
        lid.Interact();
        Assert.Equal((false, 0), (lid.IsOpen, scored()));

        // Before Activate the press neither opened the lid nor scored; after it, the same press
        // does both, and the lid is fully open within 0.3 seconds.
        lid.Activate();
        lid.Interact();
        game.Run(0.3f);
        Assert.Equal((true, 1, 1f), (lid.IsOpen, scored(), lid.Object.Require<ModelPart>().Share));
    }

    [Fact]
    public void WhoeverLooksIntoAnOpenBinMeansTheBin()
    {
        var attendant = new Attendant(game);
        TaskManager.Instance.RegisterActiveTaskTypeSoft(typeof(LuggageBehavior));
        foreach (var lid in All<LuggageBehavior>().Take(2))
        {
            lid.Activate();
            attendant.WalkTo(0, lid.Object.Position.Z + 0.4f);
            // One aim is just above the luggage's place and one well above it; both have to pick
            // the lid rather than something behind it.
            foreach (var height in new[] { 0.08f, 0.3f })
            {
                attendant.LookAt(lid.LuggagePoint.Position + Vector3.UnitY * height);
                game.Step(2);
                Assert.Same(lid, Interactor.Instance.Current);
            }
            lid.Interact();
            game.Run(0.3f);
            Assert.NotSame(lid, Interactor.Instance.Current);
        }
    }

    [Fact]
    public void UsingOnePhoneDismissesTheOtherAndTheAnnouncementFollowsThePickUp()
    {
        var phones = All<PhoneObject>();
        phones.ForEach(phone => phone.SetTaskTargetAvailable(true));
        var (front, aft) = (phones.Single(phone => !phone.IsAftPhone), phones.Single(phone => phone.IsAftPhone));
        Assert.True(front.IsMarked && !aft.IsMarked);
        // Read before the call, as the phone leaves its place for the player's hands.
        var rest = front.Object.Position;

        front.Call = EPhoneCall.Landing;
        UseByHand(front, fromZ: 0.5f);
        Assert.False(aft.IsInteractionAvailable);
        Assert.Contains(Mixer.Playing, source => source.Clip.Name.StartsWith("PhonePickup"));
        // These two runs stop 0.1 seconds before and after the end of the pick-up sound, so the
        // announcement must start within that gap.
        game.Run(ESoundType.PhonePickup.ClipLength() - 0.1f);
        Assert.DoesNotContain(Mixer.Playing, IsTheAnnouncement);
        game.Run(0.2f);
        Assert.Contains(Mixer.Playing, IsTheAnnouncement);
        Assert.Same(Player.HandsRoot, front.Object.Parent);

        var hand = front.Object.Find("Hand")!;
        game.RunUntil(() => Vector3.Distance(rest, front.Object.Position) < 0.01f);
        // The hand is still there when the phone is within a centimetre of its rest, and goes once
        // the phone is hung up.
        Assert.True(hand.IsActive);
        game.Run(0.5f);
        Assert.False(hand.IsActive);
        Assert.True(Vector3.Distance(rest, front.Object.Position) < 0.001f);

        static bool IsTheAnnouncement(SoundSource source) => source.Clip.Name.StartsWith("Landing_");
    }

    [Fact]
    public void NoArmStretchesToThePhoneAfterWalkingOffWithIt()
    {
        var phone = All<PhoneObject>().Single(phone => !phone.IsAftPhone);
        var (rest, hand) = (phone.Object.Position, phone.Object.Find("Hand")!);
        UseByHand(phone, fromZ: 0.5f);
        game.Run(1);
        Assert.True(hand.IsActive);
        Player.TeleportTo(Player.Object.Position with { Z = -4 }, Quaternion.Identity);
        // The condition also asserts, so the rule is checked each time it is polled: the hand is
        // hidden or within 1.3 metres of the camera.
        game.RunUntil(() =>
        {
            Assert.True(!hand.IsActive || Vector3.Distance(hand.Position, Camera.Main!.Object.Position) < 1.3f);
            return !hand.IsActive;
        });
        Assert.True(Vector3.Distance(rest, phone.Object.Position) < 0.001f);
    }

    [Fact]
    public void TheFirstSittingIsTheTakeOffAndTheSecondTheLandingAndTheViewFollows()
    {
        var seats = All<TakeOffSeat>();
        var route = game.Data.GetCurrentFlightRoute();
        var panorama = World.First<PanaromicController>()!.Object.Require<MeshRenderer>();
        List<string> phases = [];
        foreach (var phase in new[] { Consts.EventNames.TakeoffStarted, Consts.EventNames.LandingStarted })
            EventManager.Subscribe(phase, () => phases.Add(phase));
        // With the same airport at both ends, the panorama checks below would prove nothing.
        Assert.NotEqual(route.Origin, route.Target);
        Assert.Same(PanaromicController.PanoramaOf(route.Origin), panorama.Texture);
        var (instruments, parked) = (Content.Asset<Material>("CockpitDisplays"), Content.Asset<Material>("ParkedCockpitDisplays"));
        Assert.Same(parked.Texture, instruments.Texture);

        Sit(seats[0]);
        Assert.NotSame(parked.Texture, instruments.Texture);
        Assert.True(!game.Data.LandingPhaseStarted && !panorama.IsActive && Lighting.Current!.IsAboveClouds);

        Sit(seats[1]);
        Assert.True(game.Data.LandingPhaseStarted && panorama.IsActive && !Lighting.Current!.IsAboveClouds);
        Assert.Same(parked.Texture, instruments.Texture);
        Assert.Same(PanaromicController.PanoramaOf(route.Target), panorama.Texture);
        Assert.Equal(["TakeoffStarted", "LandingStarted"], phases);

        void Sit(TakeOffSeat seat)
        {
            Use(seat);
            // The flag is static, so for the second seat this also shows that the first sitting
            // has not left it raised.
            Assert.False(TakeOffSeat.PlayerSeatedForCutscene);
            game.RunUntil(() => TakeOffSeat.PlayerSeatedForCutscene, seconds: 4.6f);
        }
    }

    static List<T> All<T>() where T : BaseObject => ObjectManager.Instance.GetObjectsOfType<T>();

    /// <summary>
    /// Skips aim and task alike. Initialize comes first, so that the fixture is ready to be used
    /// whatever its state.
    /// </summary>
    static void Use(InteractableObject fixture)
    {
        fixture.Initialize();
        fixture.Interact();
    }

    /// <summary>Offers a fixture as a task would, then aims at it from the aisle and presses the action key.</summary>
    void UseByHand(InteractableObject fixture, float fromZ)
    {
        // The type and the fixture must be on offer before the two steps, for it is then that the
        // interactor picks what the tap will use.
        TaskManager.Instance.RegisterActiveTaskTypeSoft(fixture.GetType());
        fixture.SetTaskTargetAvailable(true);
        Player.TeleportTo(Player.Object.Position with { X = 0, Z = fromZ }, Quaternion.Identity);
        new Attendant(game).LookAt(fixture.Object.Require<Shape>().Bounds.Center);
        game.Step(2);
        game.Tap(GameKeys.Take);
    }

    /// <summary>
    /// Counts from this call on, so it has to come before the action that should score.
    /// </summary>
    static Func<int> Scores()
    {
        var count = 0;
        EventManager.Subscribe<SatisfactionRegistered>(_ => count++);
        return () => count;
    }
}

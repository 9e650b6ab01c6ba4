using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Tests.Cabin;

public class WalkingTests
{
    const string Lane = """
        "Lane": {
          "position": [0, 0, 22], "BoxShape": { "size": [4, 1, 40] },
          "MovementRestrictionZone": { "laneHalfWidth": 0.3 }
        }
        """;

    static List<Vector3> Strides(List<Vector3> trail) => [.. trail.Zip(trail.Skip(1), (from, to) => (to - from) * 60)];

    [Theory]
    [InlineData(4.5f, "Forward")]
    [InlineData(4.5f, "Back", "Right")]
    [InlineData(6f, "Forward", "Hurry")]
    public void SpeedRisesFromTheFirstFrameWithoutOvershootAndEndsWithTheKey(float top, params string[] deeds)
    {
        using var floor = new Floor();
        var strides = Strides(floor.Walk(seconds: 1, [.. deeds.Select(KeyBindings.Of)]));
        var speeds = strides.ConvertAll(stride => stride.Length());

        Assert.InRange(speeds[0], 0.25f, 0.41f);
        Assert.All(speeds.Zip(speeds.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, -0.005f, 0.85f));
        Assert.All(speeds.Skip(18), speed => Assert.Equal(top, speed, 0.01f));
        Assert.All(strides, stride => Assert.Equal(0, stride.Y, 0.02f));
        Assert.Equal(Floor.Eyes, floor.Player.CameraFollowTarget.Position.Y, 0.005f);

        floor.Game.Step();
        Assert.Equal(0, floor.Speed, 0.001f);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void AHeavyThingSlowsTheWalkAsMuchAtAnyFrameRate(int framesPerSecond)
    {
        using var floor = new Floor();
        floor.Player.MoveSpeedMultiplier = 0.7f;
        floor.Game.NextFrameSeconds = () => 1f / framesPerSecond;
        floor.Game.Hold(GameKeys.Forward, seconds: 1);
        var (time, place) = (Clock.Time, floor.Place.Z);
        floor.Game.Hold(GameKeys.Forward, seconds: 2);
        Assert.InRange((floor.Place.Z - place) / (Clock.Time - time), 1.1f, 1.7f);
    }

    [Fact]
    public void AFallGetsNoFasterThanItsLimit()
    {
        using var floor = new Floor();
        floor.PutPlayerAt(100, 0);
        Assert.Equal(-53, Strides(floor.Walk(seconds: 5))[^1].Y, 0.1f);
    }

    [Fact]
    public void ALaneDrawsThePlayerInGraduallyAndThenCostsNoSpeed()
    {
        using var floor = new Floor(Lane);
        floor.PutPlayerAt(0.8f, 0);
        var sideways = Strides(floor.Walk(seconds: 1.5f, GameKeys.Forward)).ConvertAll(stride => -stride.X);

        Assert.All(sideways, speed => Assert.InRange(speed, -0.01f, 3.01f));
        Assert.Equal(10, sideways.Count(speed => speed > 0.1f));
        Assert.Equal(0.3f, floor.Place.X, 0.001f);

        floor.PutPlayerAt(0.3f, 5, yaw: 45);
        Assert.Equal(4.5f * MathF.Sqrt(0.5f), Strides(floor.Walk(seconds: 1, GameKeys.Forward))[^1].Z, 0.02f);
        Assert.Equal(0.3f, floor.Place.X, 0.001f);
    }

    [Fact]
    public void TwoSuspensionsNeedTwoReleasesAndThenFreshInput()
    {
        using var floor = new Floor();
        floor.Game.Feed.KeyDown(GameKeys.Forward);
        floor.Game.Run(seconds: 0.5f);
        object pouring = new(), greeting = new();
        floor.Player.SuspendMovement(pouring);
        floor.Player.SuspendMovement(greeting);
        var place = floor.Place;

        foreach (var owner in new[] { pouring, greeting })
        {
            floor.Game.Run(seconds: 0.3f);
            floor.Player.ResumeMovement(owner);
        }
        floor.Game.Run(seconds: 0.3f);
        Assert.Equal(place, floor.Place);

        floor.Game.Feed.KeyUp(GameKeys.Forward);
        floor.Walk(seconds: 0.3f, GameKeys.Forward);
        Assert.True(floor.Place.Z > place.Z + 0.5f);
    }

    [Fact]
    public void TheMouseTurnsTheViewInTheSameFrameAtTheSavedSensitivity()
    {
        using var floor = new Floor();
        Assert.True(Input.IsCaptured);
        floor.Game.Look(new(80, 40));
        AssertView(10, 5);
        floor.Game.Step(10);
        AssertView(10, 5);

        EventManager.Trigger(new RotationSpeedXEvent(1));
        floor.Game.Look(new(80, 5000));
        AssertView(30, 90);

        void AssertView(float yaw, float pitch)
        {
            Assert.Equal(yaw, floor.Player.Object.Euler.Y, 0.01f);
            Assert.Equal(pitch, floor.Player.Pitch, 0.01f);
        }
    }

    [Fact]
    public void AtTheLeftEndOfBothSlidersMouseAndStickStillTurnTheView()
    {
        using var floor = new Floor();
        EventManager.Trigger(new RotationSpeedXEvent(0));
        EventManager.Trigger(new RotationSpeedYEvent(0));
        floor.Game.Look(new(400, 400));
        Assert.True(floor.Player.Object.Euler.Y > 5 && floor.Player.Pitch > 5);

        EventManager.Trigger(new JoystickEnabledEvent(true));
        floor.Game.Step(2);
        var (yaw, pitch) = (floor.Player.Object.Euler.Y, floor.Player.Pitch);
        Push(floor, "LookStick", new(0.4f, -0.4f));
        Assert.True(floor.Player.Object.Euler.Y > yaw + 5 && floor.Player.Pitch < pitch - 2);
    }

    [Fact]
    public void SeatedOnlyTheHeadTurnsAndStandingUpKeepsWhereItLooks()
    {
        using var floor = new Floor();
        floor.Player.DisableController();
        floor.Player.CameraFollowTarget.LocalPosition = new(0, 1.2f, 0);
        floor.Player.LockCamera();
        floor.Game.Look(new(2000, 0));
        floor.Walk(seconds: 0.3f, GameKeys.Forward);
        Assert.Equal(0, floor.Player.Object.Euler.Y);
        Assert.Equal(60, floor.Player.CameraFollowTarget.Euler.Y, 0.01f);
        Assert.Equal(0, floor.Place.Z, 0.001f);

        floor.Player.RestoreStandingAfterCutscene();
        floor.Game.Run(seconds: 0.5f);
        Assert.False(floor.Player.IsInputAvailable);
        floor.Game.Run(seconds: 0.6f);
        Assert.Equal(60, floor.Player.Object.Euler.Y, 0.01f);
        Assert.Equal(1.75f, floor.Player.CameraFollowTarget.LocalPosition.Y);
        Assert.True(floor.Walk(seconds: 0.3f, GameKeys.Forward)[^1].X > 0.4f);
    }

    [Fact]
    public void TheGameCanTurnAndPinTheViewAndAlwaysGivesItBack()
    {
        using var floor = new Floor();
        var player = floor.Player;
        Assert.False(player.LookTowardsSmooth(floor.Place + Vector3.UnitY * 5, 1));

        Assert.True(player.LookTowardsSmooth(new(-3, Floor.Eyes, 0), 1));
        floor.Game.Run(seconds: 0.5f);
        Assert.True(player.IsMovementSuspended);
        InputLocks.Take(this, Controls.Eyes);
        floor.Game.Run(seconds: 1);
        Assert.InRange(player.Object.Euler.Y, -50, -44);
        Assert.False(player.IsMovementSuspended);
        InputLocks.Release(this);

        player.BeginForcedCameraPitch(30, 0.2f, freeLookRange: 10);
        floor.Game.Run(seconds: 0.3f);
        foreach (var (pixels, pitch) in new[] { (-900, 20), (900, 30) })
        {
            floor.Game.Look(new(0, pixels));
            Assert.Equal(pitch, player.Pitch, 0.01f);
        }
        player.EndForcedCameraPitch();
        floor.Game.Look(new(0, 80));
        Assert.Equal(40, player.Pitch, 0.01f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(20)]
    public void TheSticksFreeThePointerAndWalkAndLookAsFarAtAnyFrameRate(int framesPerSecond)
    {
        using var floor = new Floor();
        floor.Game.NextFrameSeconds = () => 1f / framesPerSecond;
        EventManager.Trigger(new JoystickEnabledEvent(true));
        floor.Game.Step(2);
        Assert.False(Input.IsCaptured);

        Push(floor, "MoveStick", new(0, -0.2f));
        Assert.InRange(floor.Place.Z, 3.7f, 4.5f);
        Assert.Equal(0, floor.Speed, 0.001f);

        Push(floor, "LookStick", new(0.4f, -0.1f));
        Assert.Equal(30, floor.Player.Object.Euler.Y, 0.2f + 30f / framesPerSecond); // A frame more or less.
        Assert.True(floor.Player.Pitch < -5);
    }

    [Fact]
    public void ATapOnTheRunningFigureHurriesUntilTheStickIsLetGo()
    {
        using var floor = new Floor();
        EventManager.Trigger(new JoystickEnabledEvent(true));
        floor.Game.Step(2);

        var walked = Walk();
        Push(floor, "Sprint", default);
        Assert.True(Walk() > 1.2f * walked);
        Assert.Equal(walked, Walk(), 0.1f);

        float Walk()
        {
            var start = floor.Place;
            Push(floor, "MoveStick", new(0, -0.2f));
            return Vector3.Distance(start, floor.Place);
        }
    }

    /// <summary>Holds the pointer for a second on an on-screen control, a share of its size from the middle.</summary>
    static void Push(Floor floor, string name, Vector2 share)
    {
        var control = floor.Screen.Find<Engine.Interface.Element>(name);
        floor.Game.Feed.MovePointer(control.ScreenCenter + control.ScreenRect.Size * share);
        floor.Game.Feed.PointerDown();
        var end = Clock.Time + 1;
        floor.Game.RunUntil(() => Clock.Time > end);
        floor.Game.Feed.PointerUp();
        floor.Game.Step(5);
    }

    [Fact]
    public void ADraggedViewComesToRestAndSurvivesTimeStandingStill()
    {
        using var floor = new Floor();
        floor.Player.Inputs.SetCursorState(false);
        floor.Game.Feed.MovePointer(new(300, 200));
        floor.Game.Feed.PointerDown();
        for (var frame = 0; frame < 40; frame++)
        {
            Clock.Scale = frame is >= 20 and < 25 ? 0 : 1;
            floor.Game.Feed.MovePointer(new(300 + 4 * frame, 200));
            floor.Game.Step();
        }
        floor.Game.Run(seconds: 1);
        var yaw = floor.Player.Object.Euler.Y;
        floor.Game.Run(seconds: 1);

        Assert.InRange(yaw, 20, 50);
        Assert.Equal(yaw, floor.Player.Object.Euler.Y);
    }

    [Fact]
    public void InTheCabinSeatsAndGalleyStopTheBodyAndTheAisleNever()
    {
        using var game = GameHost.InFlight(flight: 2);
        TaskRunner.Instance.AbandonRunningTasks();
        var player = ObjectManager.Instance.FirstPersonController!;
        game.Run(seconds: 1.1f);

        Assert.InRange(Walk(new(0, -2), yaw: 90).X, 0, 0.1f);
        Assert.InRange(Walk(new(0.8f, 0.6f), yaw: 0).Z, 1.5f, 1.55f);
        Assert.InRange(Walk(new(0.9f, 0.8f), yaw: 180).Z, 0.2f, 0.3f);

        // From beside the aisle's mouth, and aslant, as a player walks who looks at the passengers.
        Assert.InRange(Walk(new(0.25f, 0.9f), yaw: 180).Z, -11.75f, -11.6f);
        foreach (var yaw in new[] { 145, 215 }) Assert.InRange(Walk(new(0, -0.2f), yaw).Z, -11.75f, -11.6f);

        Vector3 Walk(Vector2 from, float yaw)
        {
            player.TeleportTo(new(from.X, Floor.Origin, from.Y), Rotations.Yaw(yaw));
            game.Hold(GameKeys.Forward, seconds: 4);
            Assert.Equal(Floor.Origin, player.Object.Position.Y, 0.005f);
            return player.Object.Position;
        }
    }

    [Fact]
    public void EveryTripLeavesOnePlayerOnTheFloorAndOneRegistry()
    {
        using var game = GameHost.InHub();
        foreach (var scene in new[] { ESceneType.GameLevel, ESceneType.CharacterRoom, ESceneType.GameLevel })
        {
            game.GoTo(scene);
            game.Run(seconds: 1.5f);
            var player = Assert.Single(World.All<FirstPersonController>());
            Assert.Same(player, Assert.Single(World.All<ObjectManager>()).FirstPersonController);
            Assert.True(Vector3.Distance(player.Object.Position, ObjectManager.Instance.SpawnPoint!.Position) < 0.05f);
        }
    }
}

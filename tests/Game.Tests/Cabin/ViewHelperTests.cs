/*
 * Checks small helpers that change the view or move scenery: field-of-view volumes, signs, arrows,
 * a spare camera and staged moves. Most tests load one shared JSON scene in a plain host, whose
 * object positions supply the expected numbers; the cabin test uses a whole flight, since it needs
 * real galleys and doors.
 */
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Tests.Cabin;

public class ViewHelperTests
{
    const string Scene = """
        {
          "Eye": { "position": [0, 5, 0], "Camera": {} },
          "Spare": { "Camera": {}, "TempCamera": {} },
          "Volume": { "FovTriggerObject": {} },
          "Sign": { "rotation": [0, 30, 0], "LookAtCamera": {} },
          "Arrow": { "rotation": [0, 90, 0], "ArrowIllusion": { "arrows": ["."] } },
          "Truck": { "StagedTransformTween": {
            "stages": [{ "target": "Bend" }, {}, { "target": "Eye", "durationSeconds": 2 }] } },
          "Bend": { "position": [4, 0, 0] }
        }
        """;

    static TestHost Loaded()
    {
        var host = new TestHost(("Helpers.scene.json", Scene));
        host.Load("Helpers");
        return host;
    }

    /// <summary>
    /// With a depth of 4 the edge is 2 from the middle: 75 degrees there, 67 in the middle and 71
    /// half way. A depth of 0 must give the middle's value and not divide by zero.
    /// </summary>
    [Theory]
    [InlineData(4, 2, 75)]
    [InlineData(4, 1, 71)]
    [InlineData(4, 0, 67)]
    [InlineData(0, 0, 67)]
    public void TheViewNarrowsTowardsTheMiddleOfAVolume(float depth, float fromMiddle, float degrees)
    {
        using var host = Loaded();
        var volume = World.First<FovTriggerObject>()!;
        volume.Object.LocalScale = new Vector3(1, 1, depth);

        Assert.Equal(degrees, volume.FovAt(fromMiddle));
    }

    [Fact]
    public void InTheCabinGalleysAndWideWindowsChangeTheViewAndShutDoorsShortenIt()
    {
        using var flight = new Flight(passengers: 2);
        var (eyes, galley) = (Camera.Main!, World.First<FovTriggerObject>()!.Object.Position);
        var (usual, far) = (eyes.FieldOfView, eyes.FarClip);

        flight.PutPlayerAt(galley.X, galley.Z);
        flight.Game.Step(3);
        Assert.NotEqual(usual, eyes.FieldOfView, 3f);
        flight.PutPlayerAt(0, -4);
        flight.Game.Step(3);
        Assert.Equal(usual, eyes.FieldOfView);

        // Measured before the screen is resized, because the aspect changes with it. On the wider
        // screen the angle narrows, yet the picture must still show more from side to side.
        var across = eyes.View.Spread * Camera.ScreenAspect;
        World.Current.ScreenSize = new Vector2(2520, 1080);
        flight.Game.Step();
        Assert.True(eyes.FieldOfView < usual && eyes.View.Spread * Camera.ScreenAspect > across);

        World.All<DoorObject>().ForEach(door => door.CloseDoor());
        flight.Game.RunUntil(() => eyes.FarClip < far);
    }

    [Fact]
    public void SignsFaceTheCameraArrowsCrawlAndASpareCameraGivesWay()
    {
        using var host = Loaded();
        var (sign, arrow) = (World.First<LookAtCamera>()!.Object, World.First<ArrowIllusion>()!.Object);
        host.Run(0.75f);
        Assert.Equal("Eye", Assert.Single(World.All<Camera>()).Object.Name);
        // The sign is straight below the camera, so there is no level direction to turn to and it
        // keeps its 30 degrees.
        Assert.Equal(30, sign.Euler.Y, 0.01f);
        Assert.Equal(-0.5f, arrow.Position.X, 0.15f);

        sign.Position = new Vector3(-3, 0, 0);
        host.Step();
        // The camera is 5 higher, yet forward is purely along X: the sign turns about the upright
        // axis without tilting.
        Assert.Equal(1, sign.Forward.X, 0.001f);
    }

    [Fact]
    public void AStagedMoveStartsAnewFromWhereItIsAndLeavesOutEmptyStages()
    {
        using var host = Loaded();
        var truck = World.First<StagedTransformTween>()!.Object;
        for (var i = 0; i < 2; i++)
        {
            EventManager.Trigger(Consts.EventNames.PlaneRearDoorCloseAfterDelivery);
            host.Run(0.5f);
        }
        // The first half second brings the truck to x 2, half way to the bend at 4. The second
        // trigger starts again from there, so another half leads to 3; going on without a restart
        // would give 4, and restarting from the origin 2.
        Assert.Equal(3, truck.Position.X, 0.15f);

        // Half a second to the bend and 2 seconds to Eye make 2.5, so the empty stage may take no
        // noticeable time.
        host.Run(2.6f);
        Assert.Equal(new Vector3(0, 5, 0), truck.Position);
    }
}

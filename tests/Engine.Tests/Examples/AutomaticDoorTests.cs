/*
 * Loads a small porch scene and lets Greta walk along z from -4 to 4 through an AutomaticDoor. Her
 * Stroller sets her going, the sensor's trigger events make the door turn and sound, and the test
 * only moves time on and looks at three stages: short of the sensor, at full swing and at the
 * goal.
 */
using Engine.Sound;

namespace Tests.Examples;

public class AutomaticDoorTests
{
    /// <summary>To watch it, see "Looking at a scene" in docs/engine.md.</summary>
    const string Porch = """
        {
          "Light": { "Lighting": {} },
          "Camera": { "position": [3, 1.7, -3.5], "rotation": [10, -40, 0], "Camera": {} },
          "Floor": {
            "position": [0, -0.05, 0],
            "Primitive": { "kind": "Box", "size": [6, 0.1, 10], "material": { "color": "C9B79C" } },
            "BoxShape": { "size": [6, 0.1, 10] }
          },
          "Path": { "WalkArea": { "size": [0.1, 8] } },
          "Door": {
            "AutomaticDoor": { "swing": 100, "sound": "PlaneDoorOpen" },
            "children": {
              "Sensor": { "BoxShape": { "size": [1, 2, 3], "center": [0, 1, 0], "isTrigger": true } },
              "Hinge": {
                "position": [-0.5, 0, 0],
                "children": {
                  "Leaf": {
                    "position": [0.5, 1, 0],
                    "Primitive": { "kind": "Box", "size": [1, 2, 0.05], "material": { "color": "EE5B40" } }
                  }
                }
              }
            }
          },
          "Garden": { "position": [0, 0, 4] },
          "Greta": {
            "position": [0, 0, -4], "tag": "Person",
            "Animator": { "table": "Passenger" }, "Figure": { "body": "people/greta" },
            "CapsuleShape": { "radius": 0.2, "height": 1.7, "center": [0, 0.85, 0] },
            "Walker": {}, "Stroller": { "goal": "Garden" }
          }
        }
        """;

    [Fact]
    public void TheDoorOpensAudiblyForSomebodyWhoWalksThroughAndShutsBehindThem()
    {
        using var host = new TestHost(("Porch.scene.json", Porch));
        var ear = new Ear(host);
        host.Load("Porch");
        var door = World.First<AutomaticDoor>()!;
        var greta = World.First<Stroller>()!;

        // At z = -2 her capsule of 0.2 m reaches to -1.8, and the sensor begins at -1.5, so
        // nothing may have turned or sounded yet.
        host.RunUntil(() => greta.Object.Position.Z > -2);
        Assert.False(door.IsOpen);
        Assert.Empty(Mixer.Playing);

        host.RunUntil(() => door.IsOpen);
        Assert.True(greta.Object.Position.Z < -0.3f, "It is open before she reaches it.");
        Assert.True(Ear.Level(ear.Listen(0.3f)) > -50);

        host.RunUntil(() => greta.HasArrived);
        Assert.False(door.IsOpen);
        // IsOpen turns false as soon as the door starts to swing back, so only the angle of the
        // hinge shows that it is really shut.
        Assert.Equal(0, door.Object.Find("Hinge")!.LocalEuler.Y, 0.01f);
    }
}

/*
 * Tries a sliding door, a broken back rest and a mirror, each placed in front of the player on a
 * bare floor. A press is followed by a run long enough for the movement to end, after which
 * position, angle or visibility is compared.
 */
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Tests.Floor;

namespace Tests.Cabin;

/// <summary>The fixtures that the cabin lacks, each under the player's hand on an empty floor.</summary>
public class FurnishingTests
{
    [Fact]
    public void ASlidingDoorNeedsNoTaskAndIgnoresAPressWhileItMoves()
    {
        using var floor = new Floor(Thing("Door", "AlwaysDoorObject", 0, 2));
        var door = floor.Get<AlwaysDoorObject>("Door");

        // The press at 0.5 seconds falls within the movement. Were it heeded, the door would turn
        // back and not stand at -1, then at 0, when 1.3 seconds are over.
        foreach (var (x, label) in new[] { (-1, "Close"), (0, "Open") })
        {
            floor.Press(GameKeys.Take, "Door");
            floor.Game.Run(seconds: 0.5f);
            floor.Press(GameKeys.Take, "Door");
            floor.Game.Run(seconds: 0.8f);
            Assert.Equal((x, label), (door.Object.Position.X, door.GetInteractionText()));
        }
    }

    [Fact]
    public void ABrokenBackRestHangsBackFromTheStartUntilThePlayerRaisesIt()
    {
        using var floor = new Floor(Thing("Back", "SeatObject", 0, 2));
        var back = floor.Get<SeatObject>("Back").Object;
        // The class is not active yet, so this press must leave the back where it hangs.
        floor.Press(GameKeys.Take, "Back");
        floor.Game.Run(seconds: 1.3f);
        Assert.InRange(back.LocalEuler.X, -25, -20);

        Activate(typeof(SeatObject));
        floor.Press(GameKeys.Take, "Back");
        floor.Game.Run(seconds: 1.3f);
        Assert.Equal(0, back.LocalEuler.X, 0.01f);
    }

    [Fact]
    public void TheMirrorIsDarkAtFirstAndWorksEachTimeItsScreenHasClosed()
    {
        // The mirror names its reflection by path, so both are put into one scene that is loaded
        // on top of the floor.
        var mirror = Thing("Mirror", "MirrorObject", 0, 2, """ "virtualMirrorCam": ["Reflection"] """);
        using var floor = new Floor(
            files: ("Corner.scene.json", $$"""{ {{mirror}} "Reflection": { "active": false } }"""));
        SaveGameBridge.Data!.CompletedTutorialIds.Clear();
        floor.Game.Load("Corner", LoadMode.Additive);
        floor.Game.Step(2);
        var reflection = Scenes.Find("Corner")!.Roots.Single(root => root.Name == "Reflection");
        floor.Press(GameKeys.Take, "Mirror");
        Assert.False(reflection.IsActive);

        for (var visit = 0; visit < 2; visit++)
        {
            // This notice is what makes the mirror usable: the press before the loop, without it,
            // showed nothing.
            EventManager.Trigger(new MirrorInteracted(Activated: false));
            floor.Game.Run(seconds: 0.6f);
            Assert.False(reflection.IsActive);
            floor.Press(GameKeys.Take, "Mirror");
            Assert.True(reflection.IsActive);
        }
    }
}

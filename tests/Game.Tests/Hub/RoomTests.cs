/*
 * Checks the room around the player on entering the hub: whether the tablet is in view, who holds
 * the mouse, and whether the reflection keeps up. The tests start after three flights and compare
 * objects in the world with the camera, the input state or the player's position.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Tests.Hub;

public class RoomTests
{
    [Fact]
    public void OnArrivalTheWholeTabletIsWellInView()
    {
        using var game = Tablet.InHubAfter(flights: 3);
        game.Run(1);
        var tablet = Drawn.BoundsOf(World.First<TabletObject>()!.Object);
        // Two opposite corners of the bounds are projected and divided by the screen size, so the
        // limits hold at other resolutions.
        foreach (var corner in new[] { tablet.Center - tablet.Extents, tablet.Center + tablet.Extents })
        {
            var pixel = Camera.Main!.ToScreen(corner);
            Assert.InRange(pixel.X / game.World.ScreenSize.X, 0.2f, 0.8f);
            Assert.InRange(pixel.Y / game.World.ScreenSize.Y, 0.2f, 0.9f);
        }
    }

    [Fact]
    public void EscapeFreesTheMouseAndGivesItBack()
    {
        using var game = Tablet.InHubAfter(flights: 3);
        // Escape is pressed only once the mouse is captured and walking is allowed; before that
        // there would be no mouse to free.
        game.RunUntil(() => Input.IsCaptured && !InputLocks.IsLocked(Controls.Feet));
        game.Tap(Key.Escape);
        game.RunUntil(() => new ScreenDriver(game).CanPress("VibrationSwitch") && !Input.IsCaptured, seconds: 1);
        game.Tap(Key.Escape);
        game.RunUntil(() => Input.IsCaptured, seconds: 1);
    }

    [Fact]
    public void TheReflectionFollowsThePlayerAndChangesWithThem()
    {
        using var game = Tablet.InHubAfter(flights: 3);
        var player = World.First<FirstPersonController>()!.Object;
        game.RunUntil(() => !InputLocks.IsLocked(Controls.Feet));
        var figure = World.First<Figure>()!;
        game.Hold(GameKeys.Left, seconds: 0.5f);
        game.Run(0.5f);
        Assert.True(figure.Skin.OnlyInMirrors);
        // Height is left out, because only the place on the floor has to match, to within 0.02.
        Assert.InRange(Vector3.Distance(player.Position with { Y = 0 }, figure.Object.Position), 0, 0.02f);

        game.Data.SelectCharacter(game.Data.GetPlayerCharacters()[1].Id);
        // Looked up again, since the new character need not use the same figure. It too must be
        // seen in mirrors only.
        figure = World.First<Figure>()!;
        Assert.True(figure.Skin.OnlyInMirrors);
        Assert.Equal("people/tomas", figure.Body.Name);
    }
}

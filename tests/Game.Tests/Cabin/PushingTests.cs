/*
 * Checks how a cart is taken, pushed, steered by lanes, stopped by walls and let go. Pushing
 * builds a floor with a cart and has the player walk into it, so a test starts with the cart
 * already in the hands and adds its own lane, wall or bay as JSON. From there the player is walked
 * or put somewhere, the game runs on, and the places of cart and player are compared. Most of the
 * expected numbers follow from the cart's follow distance of 1 and its half length of 0.3.
 */
using Engine.Bodies;
using Sunmerra.Core;

namespace Tests.Cabin;

public class PushingTests
{
    const string Cart = """
        "Cart": {
          "position": [0, 0, 2], "layer": "Interactable", "BoxShape": { "center": [0, 0.5, 0], "size": [0.4, 1, 0.6] },
          "Cart": { "followDistance": 1, "moveSpeed": 15, "releaseClearDistance": 1.5, "blockCollider": "Blocker" },
          "children": { "Blocker": { "BoxShape": { "center": [0, 0.5, 0], "size": [0.4, 1, 0.6] } } }
        },
        """;

    /// <summary>
    /// Walking into the cart is what takes it; no key is pressed for it. The added objects follow
    /// the cart's closing comma, so they must be JSON members themselves. The caller disposes the
    /// floor.
    /// </summary>
    static Floor Pushing(string objects = "")
    {
        var floor = new Floor(Cart + objects);
        Floor.Activate(typeof(Cart), typeof(Shelf));
        floor.Game.Step(2);
        Assert.False(floor.Hands.IsPushing);
        floor.Walk(seconds: 0.3f, GameKeys.Forward);
        floor.Game.Run(seconds: 0.3f);
        Assert.True(floor.Hands.IsPushing);
        return floor;
    }

    /// <summary>
    /// The wall is 20 long on its own Z axis and 0.1 thick, so a yaw of 90 lays it across the way
    /// ahead and a small yaw lets it run almost alongside.
    /// </summary>
    static string Wall(float x, float z, float yaw) => $$"""
        "Wall": { "position": [{{x}}, 1, {{z}}], "rotation": [0, {{yaw}}, 0], "BoxShape": { "size": [0.1, 2, 20] } },
        """;

    [Fact]
    public void ACartKeepsCloseAheadBothWaysAndIsDrawnOntoTheRail()
    {
        using var floor = Pushing("""
            "Lane": { "position": [0.3, 0, 24], "BoxShape": { "size": [2, 1, 40] }, "MovementRestrictionZone": {} }
            """);
        var cart = floor.Get<Cart>("Cart").Object;
        foreach (var (key, frames) in new[] { (GameKeys.Forward, 150), (GameKeys.Back, 40) })
        {
            floor.Game.Feed.KeyDown(key);
            for (var frame = 0; frame < frames; frame++)
            {
                floor.Game.Step();
                // Checked in every frame, so a cart that lags or swings when the direction changes
                // fails even if it catches up later.
                Assert.InRange(cart.Position.Z - floor.Place.Z, 0.92f, 1.08f);
            }
            floor.Game.Feed.KeyUp(key);
        }
        Assert.Equal(0.3f, cart.Position.X, 0.001f);
    }

    [Fact]
    public void ACartInAnAisleStaysThereWhileItsPusherStepsAsideBeforeIt()
    {
        using var floor = Pushing("""
            "Lane": { "position": [0, 0, 12], "BoxShape": { "size": [0.6, 1, 20] }, "MovementRestrictionZone": {} }
            """);
        // The lane reaches 0.3 to either side, so the player at x 0.8 is outside it. The cart
        // keeps to x 0 and stays one follow distance ahead: 1.5 + 1 = 2.5.
        floor.PutPlayerAt(0.8f, 1.5f);
        floor.Game.Run(seconds: 1);
        var cart = floor.Get<Cart>("Cart").Object.Position;
        Assert.Equal(0, cart.X, 0.01f);
        Assert.Equal(2.5f, cart.Z, 0.05f);
    }

    [Fact]
    public void ACartStopsAtAWallHeadOnAndComesAwayAgain()
    {
        using var floor = Pushing(Wall(0, 6, yaw: 90));
        floor.Walk(seconds: 3, GameKeys.Forward);
        // Half the cart's length is added to get its front, and the wall's near face is at 6 -
        // 0.05 = 5.95.
        Assert.InRange(floor.Get<Cart>("Cart").Object.Position.Z + 0.3f, 5.8f, 5.95f);
        Assert.True(floor.Walk(seconds: 0.5f, GameKeys.Back)[^1].Z < 3.5f);
    }

    [Fact]
    public void ACartThatHasGotPastTheMiddleOfAWallCanBePulledOut()
    {
        using var floor = Pushing(Wall(0, 6, yaw: 90));
        // One follow distance ahead is 6.15, beyond the wall's middle at 6, where a push towards
        // the nearer side would send the cart out at the back.
        floor.PutPlayerAt(0, 5.15f);
        floor.Game.Run(seconds: 0.3f);
        Assert.True(floor.Walk(seconds: 0.5f, GameKeys.Back)[^1].Z < 4.5f);
    }

    [Fact]
    public void ACartSlidesOnAlongAWallAtAShallowAngle()
    {
        // The second zone lies 30 away, so the cart is in no lane although the scene has one.
        using var floor = Pushing(Wall(0, 7, yaw: 8) + """
            "Elsewhere": { "position": [30, 0, 0], "BoxShape": {}, "MovementRestrictionZone": {} }
            """);
        floor.PutPlayerAt(-1.2f, 1);
        floor.Game.Run(seconds: 0.3f);
        // Turned 20 degrees against a wall at 8, the cart meets it at 12. It is placed unturned
        // first so that the cart has caught up before the turn.
        floor.PutPlayerAt(-1.2f, 1, yaw: 20);

        Assert.True(floor.Walk(seconds: 3, GameKeys.Forward)[^1].Z > 9);
        Assert.True(floor.Get<Cart>("Cart").Object.Position.Z > 10);
    }

    [Fact]
    public void AReleasedCartTrapsNobodyAndIsTakenAgainOnlyAfterGoingAway()
    {
        using var floor = Pushing();
        var cart = floor.Get<Cart>("Cart");
        var z = cart.Object.Position.Z;
        floor.Hands.ForceEndHold(cart);
        cart.Initialize();
        Assert.True(floor.Get<BoxShape>("Blocker").IsTrigger);

        // The farther distance must come last, because that round ends with the cart in the hands.
        // Both are far enough to make the blocker solid again, but taking the cart anew needs more
        // than 2.7.
        foreach (var (distance, grabs) in new[] { (2.7f, false), (2.8f, true) })
        {
            floor.PutPlayerAt(0, z - distance);
            floor.Game.Step(2);
            Assert.False(floor.Get<BoxShape>("Blocker").IsTrigger);
            floor.PutPlayerAt(0, z - 1);
            floor.Game.Step(2);
            Assert.Equal(grabs, floor.Hands.IsPushing);
        }

        cart.Object.SetActive(false);
        Assert.False(floor.Hands.IsPushing);
    }

    [Fact]
    public void ACartRollsIntoItsBayWhenItComesNear()
    {
        using var floor = Pushing(
            Floor.Thing("Bay", "Shelf", 1, 8, """ "allowedObjectTypeNames": ["Cart"], "autoRelease": true """, y: 0));
        var cart = floor.Get<Cart>("Cart").Object;
        floor.Game.Feed.KeyDown(GameKeys.Forward);
        floor.Game.RunUntil(() => !floor.Hands.IsPushing);
        floor.Game.Feed.KeyUp(GameKeys.Forward);
        // Walking on at x 0, the cart is within 1.5 of the bay from about z 6.9; the lower bound
        // shows that it is let go there and not later.
        Assert.InRange(Vector3.Distance(cart.Position, new(1, 0, 8)), 1.35f, 1.5f);

        floor.Game.Run(seconds: 0.6f);
        Assert.Equal(new(1, 0, 8), cart.Position);
        Assert.Empty(World.All<Shelf>());
    }

    [Fact]
    public void ABayBehindThePlayerDoesNotPullAPushedCartBack()
    {
        using var floor = Pushing(
            Floor.Thing("Bay", "Shelf", 0, 20, """ "allowedObjectTypeNames": ["Cart"], "autoRelease": true """, y: 0));

        // The bay starts at z 20 so that it cannot interfere while the cart is taken. Now it is
        // 1.4 behind the player and about 2.4 from the cart.
        World.First<Shelf>()!.Object.Position = floor.Player.Object.Position - Vector3.UnitZ * 1.4f;
        floor.Game.Run(seconds: 0.5f);

        Assert.True(floor.Hands.IsPushing);
    }
}

/*
 * Checks how a flight is dressed: panoramas, skies, the walkable floor and the thresholds that
 * release the player from the aisle rail. Each case builds its own small host, changes one thing
 * and reads the result from shared state such as Lighting.Current or WayMap.Current.
 */
using Engine.Picture;
using Engine.Ways;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Levels;

public class DressingTests
{
    [Fact]
    public void EveryCityHasAPanoramaOfItsOwn()
    {
        using var host = new TestHost();
        var panoramas = Enum.GetValues<FlightDestination>().Select(PanaromicController.PanoramaOf);
        // OfType drops nulls and Distinct drops repeats, so a city with no picture or a borrowed
        // one brings the count below 27.
        Assert.Equal(27, panoramas.OfType<Texture>().Distinct().Count());
    }

    [Fact]
    public void TheSkyIsAnyOfThePoolButNeverTheSameTwiceRunning()
    {
        using var game = GameHost.InFlight(flight: 2);
        List<Sky> skies = [];
        for (var draw = 0; draw < 20; draw++)
        {
            World.First<LevelSkyboxRandomizer>()!.ApplyRandom();
            skies.Add(Lighting.Current!.Sky);
        }

        // Twenty draws have to bring up every sky of the pool, and none from outside it.
        Assert.Equal(Content.Asset<SkyboxCollectionSO>("FlightSkies").Skyboxes.ToHashSet(), skies.ToHashSet());
        Assert.All(skies.Zip(skies.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }

    [Fact]
    public void AnAssignedFloorReplacesTheOneThatPeopleWalkedOn()
    {
        using var host = new TestHost(
            ("Stage.template.json", """{ "position": [9, 0, 0], "WalkArea": { "size": [1, 1] } }"""),
            ("Hall.scene.json", """
                { "Floor": {
                  "NavMeshDataAssigner": { "navMeshData": "Stage" },
                  "children": { "Old": { "WalkArea": { "size": [1, 1] } } } } }
                """));
        host.Load("Hall");
        // The old floor lies around x = 0 and the assigned one around x = 9, so one probe at each
        // tells which is in force.
        Assert.Equal((true, false), (IsWalkable(0), IsWalkable(9)));

        World.First<NavMeshDataAssigner>()!.ForceAssign();
        Assert.Equal((false, true), (IsWalkable(0), IsWalkable(9)));

        static bool IsWalkable(float x) => WayMap.Current.TryNearest(new(x, 0, 0), out _);
    }

    /// <summary>
    /// Yaw 0 walks towards positive Z and 180 back. A front threshold frees the player on the way
    /// forward, a rear one on the way back; the other direction keeps the lock.
    /// </summary>
    [Theory]
    [InlineData(true, 0, false)]
    [InlineData(true, 180, true)]
    [InlineData(false, 0, true)]
    [InlineData(false, 180, false)]
    public void AThresholdKeepsThePlayerOnTheRailOnlyOnItsAisleSide(bool front, float yaw, bool staysLocked)
    {
        using var floor = new Floor($$"""
            "Threshold": {
              "position": [0, 1, 5], "BoxShape": { "size": [4, 2, 0.5], "isTrigger": true },
              "MovementLockController": { "front": {{(front ? "true" : "false")}} }
            }
            """);
        var feet = floor.Player.Object.Require<PlayerWalk>();
        floor.PutPlayerAt(0, 5, yaw);
        floor.Game.Step(2);
        Assert.True(feet.LockedX);

        floor.Walk(seconds: 0.6f, GameKeys.Forward);
        Assert.Equal(staysLocked, feet.LockedX);
    }
}

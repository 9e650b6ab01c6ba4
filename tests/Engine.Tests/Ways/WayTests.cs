/*
 * Runs way finding and walkers over one small floor of narrow walk areas. The first tests ask the
 * current WayMap directly; the others place people, send them off and step the host until they
 * arrive. Conditions passed to RunUntil also hold assertions, so spacing and position are checked
 * along the whole walk and not just at its end. The floor must be loaded before anybody is placed
 * or any way is asked for.
 */
using Engine.Ways;

namespace Tests.Ways;

public class WayTests
{
    // An aisle from z = 0 to 10 with two rows across it, a turned passage at its end, and an island beside it.
    const string Floor = """
        {
          "Aisle": { "position": [0, 0, 5], "WalkArea": { "size": [0.1, 10] } },
          "Row1": { "position": [0, 0, 6], "WalkArea": { "size": [3, 0.02], "pace": 0.4, "sideways": true } },
          "Row2": { "position": [0, 0, 6.8], "WalkArea": { "size": [3, 0.02], "pace": 0.4, "sideways": true } },
          "Passage": { "position": [1, 0, 11], "rotation": [0, 45, 0], "WalkArea": { "size": [0.2, 3] } },
          "Island": { "position": [4, 0, 2], "WalkArea": { "size": [1, 1] } }
        }
        """;

    /// <summary>
    /// The caller owns the returned host and has to dispose it.
    /// </summary>
    static TestHost Hall()
    {
        var host = new TestHost(("Hall.scene.json", Floor));
        host.Load("Hall");
        return host;
    }

    static T Place<T>(float x, float z) where T : Component, new()
    {
        var person = new SceneObject("Person") { Position = new Vector3(x, 0, z) };
        return person.Add<T>();
    }

    /// <summary>
    /// GoTo only asks for a way: the walker comes back with its way still pending and has not moved
    /// yet.
    /// </summary>
    static Walker Send(float x, float z, float toX, float toZ)
    {
        var walker = Place<Walker>(x, z);
        walker.GoTo(new Vector3(toX, 0, toZ));
        return walker;
    }

    /// <summary>
    /// A walker whose way is still pending does not count as arrived, whatever its remaining
    /// distance says.
    /// </summary>
    static bool HasArrived(Walker walker) => !walker.IsWayPending && walker.RemainingDistance < 0.001f;

    static float Apart(Component one, Component other) => Ground.Distance(one.Object.Position, other.Object.Position);

    /// <summary>
    /// Lengths follow the inner edges. To (1.5, 6) the way runs 5.99 up the aisle to the near edge
    /// of the row, then 1.45 along it from the aisle's edge at x = 0.05, which makes 7.44. The goal
    /// (1.2, 5.65) lies off the floor and is moved to the row's edge, giving 5.99 + 1.15 = 7.14.
    /// The island cannot be reached, so that way ends in the aisle beside it, and (9, 9) is too far
    /// from any floor to give a way at all.
    /// </summary>
    [Theory]
    [InlineData(0, 9, WayStatus.Complete, 2, 9)]
    [InlineData(1.5f, 6, WayStatus.Complete, 3, 7.44f)]
    [InlineData(2, 12, WayStatus.Complete, 3, 12.74f)]
    [InlineData(1.2f, 5.65f, WayStatus.Complete, 3, 7.14f)]
    [InlineData(4, 2, WayStatus.Partial, 2, 2)]
    [InlineData(9, 9, WayStatus.None, 0, 0)]
    public void WaysArePulledStraight(float x, float z, WayStatus status, int corners, float length)
    {
        using var host = Hall();
        var way = new Way();

        WayMap.Current.Find(Vector3.Zero, new Vector3(x, 0, z), way);

        Assert.Equal((status, corners), (way.Status, way.Corners.Count));
        Assert.Equal(length, way.Length, 0.03f);
    }

    [Fact]
    public void TheFloorFollowsItsAreas()
    {
        using var host = Hall();
        // The island ends at x = 4.5. A point 1.9 away from it is still taken to the floor, one
        // 2.1 away is not.
        Assert.True(WayMap.Current.TryNearest(new Vector3(6.4f, 0, 2), out var nearest));
        Assert.Equal(new Vector3(4.5f, 0, 2), nearest);
        Assert.False(WayMap.Current.TryNearest(new Vector3(6.6f, 0, 2), out _));

        var way = new Way();
        WayMap.Current.Find(new Vector3(1, 0, 6), new Vector3(1, 0, 6.8f), way);
        Assert.Equal(WayStatus.Complete, way.Status);

        // This relies on the aisle being the first area found. It is the only floor that joins the
        // two rows, so without it the same question gets a partial way.
        World.First<WalkArea>()!.Enabled = false;
        WayMap.Current.Find(new Vector3(1, 0, 6), new Vector3(1, 0, 6.8f), way);
        Assert.Equal(WayStatus.Partial, way.Status);
    }

    [Fact]
    public void AWalkerStaysOnTheFloorAndEntersARowSideways()
    {
        using var host = Hall();
        var walker = Send(0, 9, -1.4f, 6);
        Assert.True(walker.IsWayPending);

        var before = walker.Object.Position;
        host.RunUntil(() =>
        {
            Assert.True(WayMap.Current.TryNearest(walker.Object.Position, out _, 0.003f));
            // A step may cover no more than a 59th of a second at full speed, so a jump fails
            // here.
            Assert.InRange(Vector3.Distance(before, walker.Object.Position), 0, walker.Speed / 59);
            before = walker.Object.Position;
            return HasArrived(walker);
        }, seconds: 10);

        Assert.Equal(-1.4f, walker.Object.Position.X, 0.01f);
        // It has moved along X and yet faces up the aisle, because the row is marked as sideways.
        Assert.True(walker.Object.Forward.Z > 0.99f);
    }

    [Fact]
    public void WalkersQueueBehindOneWhoStopsAndPassOneWhoIsOff()
    {
        using var host = Hall();
        var first = Send(0, 2, 0, 9);
        var second = Send(0, 0, 0, 8);
        // Stopped while still enabled, the first keeps its place and the second has to halt behind
        // it.
        first.IsStopped = true;

        host.Run(seconds: 2);
        Assert.Equal(0.72f, Apart(first, second), 0.06f);

        // Once disabled it no longer counts, and the second walks through the spot where it
        // stands.
        first.Enabled = false;
        host.RunUntil(() => HasArrived(second), seconds: 7);
    }

    [Fact]
    public void AWalkerWaitsForABlockerThenSqueezesPast()
    {
        using var host = Hall();
        var blocker = Place<WayBlocker>(0, 2);
        var walker = Send(0, 0, 0, 5);

        host.Run(seconds: 2);
        Assert.Equal(0, walker.CurrentSpeed, 0.05f);

        host.RunUntil(() =>
        {
            Assert.True(Apart(walker, blocker) > 0.23f);
            var towards = blocker.Object.Position - walker.Object.Position;
            // While level with the blocker, within 0.1 along Z, the walker must not be turned
            // towards it.
            Assert.False(MathF.Abs(towards.Z) < 0.1f && Vector3.Dot(walker.Object.Forward, towards) > 0);
            return HasArrived(walker);
        }, seconds: 10);
        Assert.Equal(0, walker.Object.Position.X, 0.001f);
    }

    [Theory]
    [InlineData(0, 6)]
    [InlineData(0.1f, 6.4f)]
    [InlineData(-0.12f, 6.4f)]
    public void WhereRowsMeetABlockedAisleEverybodyGetsOutAndNobodyIsWalkedThrough(float x, float z)
    {
        using var host = Hall();
        // The blocker stands either on the crossing with the first row or between the two rows,
        // slightly off centre in either direction.
        var blocker = Place<WayBlocker>(x, z);
        List<Walker> walkers =
        [
            Send(0, 3.5f, 0, 10), Send(0, 2.5f, 0, 10), Send(0.56f, 6, 0, 10), Send(1.04f, 6, 0, 10),
            Send(-0.56f, 6.8f, 0, 10),
        ];

        host.RunUntil(() =>
        {
            // All share one goal, so whoever arrives is disabled to clear it for the next. Removal
            // comes in a second step because the list must not change while it is being
            // enumerated.
            foreach (var walker in walkers.Where(HasArrived))
                walker.Enabled = false;
            walkers.RemoveAll(walker => !walker.Enabled);
            foreach (var walker in walkers)
            {
                Assert.InRange(Apart(walker, blocker), 0.15f, 99);
                Assert.All(walkers, other => Assert.True(other == walker || Apart(walker, other) > 0.3f));
            }
            return walkers.Count == 0;
        }, seconds: 30);
    }

    [Fact]
    public void WalkersWhoMeetHeadOnBothGetThrough()
    {
        using var host = Hall();
        // They have to change places on a floor 0.1 wide while staying more than 0.2 apart, so
        // keeping to the floor's width is not enough.
        Walker[] walkers = [Send(0, 0, 0, 5), Send(0, 5.5f, 0, 0)];

        host.RunUntil(() =>
        {
            Assert.True(Apart(walkers[0], walkers[1]) > 0.2f);
            return walkers.All(HasArrived);
        }, seconds: 12);
    }

    [Fact]
    public void RowsEmptyIntoTheAisleWithoutTouchingOrJamming()
    {
        using var host = Hall();
        // Six seats in each of two rows make twelve walkers, who start at least 0.45 apart and all
        // head for the near end of the aisle.
        float[] seats = [-1.5f, -1, -0.55f, 0.55f, 1, 1.5f];
        var walkers = seats.SelectMany(x => new[] { Send(x, 6, 0, 0), Send(x, 6.8f, 0, 0) }).ToList();

        host.RunUntil(() =>
        {
            foreach (var walker in walkers.Where(HasArrived))
                walker.Enabled = false;
            walkers.RemoveAll(walker => !walker.Enabled);
            foreach (var walker in walkers)
                Assert.All(walkers, other => Assert.True(other == walker || Apart(walker, other) > 0.38f));
            return walkers.Count == 0;
        }, seconds: 40);
    }
}

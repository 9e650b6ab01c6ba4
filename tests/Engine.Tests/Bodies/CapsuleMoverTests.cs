/*
 * Moves a capsule against real shapes and compares where it ends up with worked-out positions. The
 * constructor lays a floor whose top is at height 0, sets the walker on it and steps the host
 * once; the tests then add their boxes and call Walk, which moves the body without stepping the
 * host.
 */
using Engine.Bodies;

namespace Tests.Bodies;

public sealed class CapsuleMoverTests : IDisposable
{
    readonly TestHost host = new();
    readonly CapsuleMover mover;

    public CapsuleMoverTests()
    {
        Box(new(0, -0.5f, 0), new(60, 1, 60));
        mover =
            new SceneObject("Walker").Add<CapsuleMover>(body => (body.Radius, body.Center) = (0.2f, new(0, 0.9f, 0)));
        host.Step();
    }

    Vector3 Position => mover.Object.Position;

    public void Dispose() => host.Dispose();

    static void Box(Vector3 center, Vector3 size, float yaw = 0) =>
        new SceneObject("Box") { Position = center, LocalEuler = new(0, yaw, 0) }.Add<BoxShape>(box => box.Size = size);

    void Walk(float x, float z, int frames, Action? afterEach = null)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            // x and z are speeds per second at 60 frames a second. The steady -2 presses the body
            // onto the floor.
            mover.Move(new Vector3(x, -2, z) / 60);
            afterEach?.Invoke();
        }
    }

    [Fact]
    public void WalksLevelAtExactlyItsSpeedWithoutAllocating()
    {
        Walk(1, 1, 2);
        var height = Position.Y;
        Walk(2.7f, 3.6f, 300, () =>
        {
            Assert.Equal(4.5f, mover.Velocity.Length(), 0.005f);
            Assert.Equal(height, Position.Y, 0.0005f);
        });
        Assert.True(mover.IsGrounded);

        // This walk has no callback, so that no assertion's allocations are counted.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Walk(-3, 0, 30);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void SlidesAlongAWallOfManyPiecesWithoutCatching()
    {
        for (var piece = 0; piece < 20; piece++) Box(new(0.3f, 1, piece), new(0.1f, 2, 1));
        Walk(3, 3, 10);
        Walk(3, 3, 300, () => Assert.True(Vector3.Distance(mover.Velocity, new(0, 0, 3)) < 0.05f, $"{mover.Velocity}"));
        // The wall's face is at 0.3 - 0.05 = 0.25; less the radius of 0.2 and a gap of 0.01, that
        // leaves 0.04.
        Assert.Equal(0.04f, Position.X, 0.002f);
    }

    [Fact]
    public void RestsInASharpCornerAndNeverPassesAThinWall()
    {
        Box(new(0.5f, 1, 2), new(0.02f, 2, 6), yaw: -20);
        Box(new(-0.5f, 1, 2), new(0.02f, 2, 6), yaw: 20);
        // 600 a second is 10 a frame, far more than the walls' 0.02, so looking only at end
        // positions would miss them.
        Walk(20, 600, 10);
        var rest = Position;
        Assert.InRange(rest.Z, 2.6f, 2.8f);
        Walk(0.5f, 4.5f, 60, () => Assert.True(Vector3.Distance(rest, Position) < 0.003f));
    }

    [Theory]
    [InlineData(0.05f, true)]
    [InlineData(0.18f, true)]
    [InlineData(0.25f, false)]
    [InlineData(0.45f, false)]
    public void ClimbsOnlyLowSteps(float height, bool climbs)
    {
        Box(new(0, height / 2, 6), new(4, height, 10));
        Walk(0, 2, 120);
        Assert.Equal(climbs ? height : 0, Position.Y, 0.02f);
        Assert.Equal(climbs, Position.Z > 3);
    }

    [Theory]
    [InlineData(0.6f)]
    [InlineData(0.3f)]
    public void StepsOutOfWhatItWasPutIntoWithoutCountingThatAsSpeed(float boxAt)
    {
        Box(new(boxAt, 1, 0), new(1, 2, 3));
        Walk(0, 0, 1);
        Assert.Equal(boxAt - 0.71f, Position.X, 0.005f);
        Assert.Equal(0, mover.Velocity.X, 0.01f);
    }
}

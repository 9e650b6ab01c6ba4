/*
 * Feeds raw key and pointer events to a host and checks what Input reports in the steps that
 * follow. Events only show after a step, so the tests feed, step and then ask.
 */
namespace Tests.Inputs;

public sealed class InputTests : IDisposable
{
    readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void APressShorterThanAFrameIsSeenGoingDownAndComingUpAndByOneReceiverOnly()
    {
        host.Feed.KeyDown(Key.E);
        host.Feed.KeyUp(Key.E);
        host.Feed.PointerDown();
        host.Feed.PointerUp();

        // Down and up came before the same step, so the press is seen in this one and the release
        // is put off to the next.
        host.Step();
        Assert.True(Input.IsDown(Key.E) && Input.Pointer.Phase == PointerPhase.Began);
        Assert.True(Input.Take(Key.E) && Input.Pointer.Take());
        Assert.False(Input.WasPressed(Key.E) || Input.Pointer.Take());
        host.Step();
        // A taken press stays taken through its release.
        Assert.True(Input.WasReleased(Key.E) && Input.Pointer is { Phase: PointerPhase.Ended, IsTaken: true });
    }

    [Fact]
    public void TheMouseLooksOnlyWhenEveryLockOnThePointerIsGone()
    {
        var panel = new SceneObject("Panel");
        Input.WantsCapture = true;
        InputLocks.Take(panel, Controls.All);
        InputLocks.Take(this, Controls.Pointer);

        InputLocks.Release(this);
        host.Look(Vector2.One);
        Assert.Equal(Vector2.Zero, Input.Look);

        // Destroying the owner has to free its lock without a call to Release; the panel's lock
        // was still holding the look back until then.
        panel.Destroy();
        host.Step();
        host.Look(Vector2.One);
        Assert.Equal((Vector2.One, host.World.ScreenSize / 2), (Input.Look, Input.Pointer.Position));
    }
}

/*
 * Tests everything that lets code wait: awaitable waits, promises, background jobs, routines,
 * tweens and sequences. Nothing here depends on real time passing: the host steps frames of a
 * sixtieth of a second, and continuations write to Probe, whose Read returns the entries joined by
 * commas and empties it. The shared owner supplies the lifetime that ends waits, and carries the
 * routines and tweens.
 */
using Tests.Objects;

namespace Tests.Time;

public sealed class WaitingTests : IDisposable
{
    readonly TestHost host = new();
    /// <summary>
    /// Field initialisers run in order, so the host must stay above the owner, which is created in
    /// its world.
    /// </summary>
    readonly Component owner = new SceneObject("Owner").Add<Plain>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void WaitsEndOnTheirOwnClockAndNeverInTheSameFrame()
    {
        // At half speed one game second takes two real ones, 120 frames against 60. The condition
        // is true from the start and still resumes only in frame 1.
        Clock.Scale = 0.5f;
        Note("frame", Wait.NextFrame(owner.Lifetime));
        Note("condition", Wait.Until(() => true, owner.Lifetime));
        Note("game", Wait.Seconds(1, owner.Lifetime));
        Note("real", Wait.RealSeconds(1, owner.Lifetime));
        host.Run(3);
        Assert.Equal("frame 1, condition 1, real 60, game 120", Probe.Read());

        static async void Note(string name, Wait.Awaiter wait)
        {
            await wait;
            Probe.Write($"{name} {Clock.Frame}");
        }
    }

    [Fact]
    public void APromiseResumesItsWaiterInTheNextFrame()
    {
        var promise = new Promise<int>();
        Fulfil().Forget();
        var waiter = promise.Wait(owner.Lifetime);
        host.Step();
        // The first step fulfils the promise, but its waiter is held until the next. A second
        // fulfilment is refused with false and leaves the result at 1.
        Assert.False(waiter.IsCompleted || promise.Fulfil(2));
        host.Step();
        Assert.True(waiter.IsCompleted && promise.Result == 1);

        async Task Fulfil()
        {
            await Wait.NextFrame(owner.Lifetime);
            promise.Fulfil(1);
        }
    }

    [Fact]
    public void TheOwnersEndCancelsQuietlyAndCleanUpRuns()
    {
        Work().Forget();
        owner.Destroy();
        host.Step(2);
        Assert.Equal("cleaned", Probe.Read());

        async Task Work()
        {
            // Cancellation unwinds the method through this using declaration, so the clean-up runs
            // although the line after the wait is never reached.
            using var scope = new Scope().Add(() => Probe.Write("cleaned"));
            await Wait.Seconds(5, owner.Lifetime);
            Probe.Write("went on");
        }
    }

    [Fact]
    public void FailuresThatNobodyAwaitsAreLoggedInTheEnginesName()
    {
        // One failure arises in a wait's condition and one inside a job; Forget must bring both to
        // the log.
        Condition().Forget();
        Jobs.Run(() => throw new IOException("disk full")).Forget();
        host.Step(2);
        host.ExpectError("Engine: Unhandled failure: bad condition");
        host.ExpectError("Engine: Unhandled failure: disk full");

        async Task Condition() =>
            await Wait.Until(() => throw new InvalidOperationException("bad condition"), owner.Lifetime);
    }

    [Fact]
    public void AJobAnswersOnTheMainThreadInTheFrameThatStartedIt()
    {
        var main = Environment.CurrentManagedThreadId;
        Ask().Forget();
        host.Step();
        // The job starts before the first step, and that single step must bring its answer back to
        // the main thread.
        Assert.Equal("True True 1", Probe.Read());

        async Task Ask()
        {
            var worker = await Jobs.Run(() => Environment.CurrentManagedThreadId);
            Probe.Write($"{worker != main} {Environment.CurrentManagedThreadId == main} {Clock.Frame}");
        }
    }

    [Fact]
    public void ARoutineBeginsAtOnceNestsAndEndsWhenItsComponentIsDisabled()
    {
        var routine = owner.Run(Outer());
        // Run executes at once down to the first real wait, through the nested routine as well,
        // before any frame is stepped.
        Assert.Equal("outer, inner", Probe.Read());
        host.Step(2);
        Assert.Equal("back 2", Probe.Read());
        // Disabling ends the routine for good; enabling again does not revive it. The two seconds
        // that follow outlast its one second wait, so a surviving routine would have written.
        owner.Enabled = false;
        owner.Enabled = true;
        host.Run(2);
        Assert.False(routine.IsRunning);
        Assert.Equal("", Probe.Read());

        static IEnumerator<Wait> Outer()
        {
            Probe.Write("outer");
            yield return Wait.For(Inner());
            Probe.Write($"back {Clock.Frame}");
            yield return Wait.Seconds(1);
            Probe.Write("too late");
        }

        static IEnumerator<Wait> Inner()
        {
            Probe.Write("inner");
            yield return Wait.Frames(2);
        }
    }

    [Fact]
    public void SuspendedEverythingStandsButTheAsyncQueueAndThePage()
    {
        owner.Object.Add<SteppingProbe>();
        // Unscaled tweens ignore the clock's scale, so only the suspension itself can hold this
        // one back.
        var tween = owner.Object.TweenMove(Vector3.One, 0.1f).Unscaled();
        // Discards what the probe component has written so far, so that the later empty read
        // speaks for the suspension alone.
        Probe.Read();
        var page = new SceneObject("Page");
        var onThePage = page.TweenMove(Vector3.One, 0.1f).Unscaled();
        using (host.World.Suspend(except: page))
        {
            // The awaited second lasts ten times as long as either tween. The page's tween
            // finishes in it, while game time stays at 0 without the scale being touched.
            host.Await(Page());
            Assert.True(onThePage.IsComplete);
            Assert.True(tween.IsRunning && Clock.Time == 0 && Clock.Scale == 1);
            Assert.Equal("", Probe.Read());
        }
        host.Run(0.2f);
        Assert.True(tween.IsComplete);

        async Task Page() => await Wait.RealSeconds(1, owner.Lifetime);
    }

    [Fact]
    public void EveryEasingRunsFromNothingToAllWithoutALeap()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            // Only the change per thousandth is limited, in both directions, so a curve may swing
            // back or overshoot but not jump.
            for (var i = 0; i < 1000; i++) Assert.InRange(ease.At((i + 1) / 1000f) - ease.At(i / 1000f), -0.05, 0.05);
        }
    }

    [Fact]
    public void ASequencePlaysItsPartsInTurnEachFromWhereTheLastEnded()
    {
        var thing = owner.Object;
        // Join runs beside the part before it, so the timeline is: move and scale from 0, pause
        // from 1, call at 2, second move until 3 seconds. That puts the call at frame 120 and the
        // end at 180; the pattern allows the call one frame more.
        new Sequence(owner).Append(thing.TweenMove(new(2, 0, 0), 1)).Join(thing.TweenScale(3, 0.5f)).Pause(1)
            .Call(() => Probe.Write($"call {Clock.Frame}")).Append(thing.TweenMove(new(2, 4, 0), 1))
            .OnComplete(() => Probe.Write($"done {Clock.Frame}"));
        host.Run(0.5f);
        Assert.Equal((1, 3), (MathF.Round(thing.Position.X, 3), thing.LocalScale.X));
        host.Run(2);
        // At 2.5 seconds the second move is halfway from (2, 0, 0), where the first one ended, to
        // (2, 4, 0).
        Assert.True(Vector3.Distance(new(2, 2, 0), thing.Position) < 1e-3f);
        host.Run(1);
        Assert.Matches("^call 12[01], done 180$", Probe.Read());
    }

    [Theory]
    [InlineData(false, Looping.Restart, 0.25f, 1)]
    [InlineData(false, Looping.BackAndForth, 0.75f, 0)]
    [InlineData(true, Looping.Restart, 0.25f, 1)]
    [InlineData(true, Looping.BackAndForth, 0.75f, 0)]
    public void LoopsRestartOrTurnBack(bool isSequence, Looping looping, float inSecondRound, float atTheEnd)
    {
        // Looping a sequence must look the same as looping its only move. After 1.25 seconds the
        // second round is a quarter done: 0.25 when restarted, 0.75 when coming back from 1.
        var move = owner.Object.TweenMove(Vector3.UnitX, 1);
        (isSequence ? new Sequence(owner).Append(move) : move).Looped(2, looping);
        host.Run(1.25f);
        Assert.Equal(inSecondRound, owner.Object.Position.X, 3);
        host.Run(1);
        Assert.Equal(atTheEnd, owner.Object.Position.X, 3);
    }

    [Theory]
    [InlineData("kill", "killed", 0.5f)]
    [InlineData("complete", "complete", 1)]
    [InlineData("disable", "killed", 0.5f)]
    public void ATweenEndsInOneWayOnly(string how, string heard, float value)
    {
        var shown = 0f;
        var tween = Tween.Value(owner, 0, 1f, 1, share => shown = share).WhileActive()
            .OnComplete(() => Probe.Write("complete")).OnKilled(() => Probe.Write("killed"));
        host.Run(0.5f);
        if (how == "disable") owner.Enabled = false;
        else Tween.KillAll(owner.Object, complete: how == "complete");
        // Neither further time nor a late Kill may add a second callback or change the value:
        // killing leaves it at 0.5, completing takes it to 1.
        host.Run(1);
        tween.Kill();
        Assert.Equal(heard, Probe.Read());
        Assert.Equal(value, shown, 3);
    }

    [Fact]
    public void ATweenOfNoLengthIsOverAtOnce()
    {
        // No frame is stepped, and the callback is attached only after the tween was made, yet it
        // must still be heard.
        owner.Object.TweenMove(Vector3.One, 0).OnComplete(() => Probe.Write("complete"));
        Assert.Equal((Vector3.One, "complete"), (owner.Object.Position, Probe.Read()));
    }

    sealed class Plain : Component;
}

/*
 * Drives the vacuum cleaner through the cabin of flight 4 and checks the cleaned floor, the loose
 * trash, the pay, the ways of putting the machine away and the memory used per frame. The
 * constructor brings each test to the same start: the VacuumRound flow is running, the machine is
 * being pushed and the dirt has a baseline. Tests then either walk with WalkTo or erase the floor
 * directly, and those that end the work share AssertPutAway. Positions are cabin coordinates, with
 * Z along the aisle and X across it.
 */
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Cleaning;
using Sunmerra.Core;
using Sunmerra.Flow;
using Tests.Flights;

namespace Tests.Cleaning;

public sealed class VacuumTests : IDisposable
{
    readonly GameHost game = GameHost.InFlight(flight: 4);
    readonly TestPlayer player;

    public VacuumTests()
    {
        player = new TestPlayer(game);
        // Clears the tasks the flight began with, so that the round started next is the one that
        // hands over the machine.
        TaskRunner.Instance.AbandonRunningTasks();
        TaskRunner.Instance.RunFlow(
            FlowRig.Flow(Content.Asset<BaseTaskSo>("VacuumRound"), new WaitUISelection()),
            applyAirportTicketSatisfaction: false).Forget();
        player.FlyUntil(() => Vacuum.IsBeingPushed);
        player.Body.Stand();
        game.Run(1);
        // Without a baseline the cleaned share has nothing to be measured against, and with
        // controls locked the first key held by a test would be lost.
        player.WaitUntil(() => VacuumDirtCoverage.HasBaseline && InputLocks.Locked == Controls.None);
    }

    static VacuumCleanerPushable Vacuum => World.First<VacuumCleanerPushable>(includeInactive: true)!;

    static VacuumDirtSurface Floor => VacuumDirtSurface.Active[0];

    static FirstPersonController Attendant => ObjectManager.Instance.FirstPersonController!;

    static int Score => FlightEndSummaryTracker.Instance.GetSnapshot().TotalSatisfactionScore;

    [Fact]
    public void TheFloorIsCleanOnlyWhereTheNozzleWentAndGoingOverItAgainAddsNothing()
    {
        player.Desk.Look(new(-400, 400));
        game.Run(0.5f);
        WalkTo(-6.5f, GameKeys.Forward);
        // Taken after the way forward, so that backing over the same strip can be shown to add no
        // more than 0.005.
        float cleaned = VacuumDirtCoverage.Cleaned01;
        WalkTo(-8.5f, GameKeys.Back);

        // 200 points a centimetre apart, from -8.7 to -6.71, all on the stretch that was covered
        // both ways. The line at X -0.15 must be clean throughout and the one at 0.06 still dirty,
        // which fixes the edge of the nozzle between them.
        var along = Enumerable.Range(0, 200).Select(step => -8.7f + step / 100f).ToList();
        Assert.DoesNotContain(along, z => Floor.IsDirtyAt(new(-0.15f, 0, z)));
        Assert.All(along, z => Assert.True(Floor.IsDirtyAt(new(0.06f, 0, z))));
        Assert.True(Floor.IsDirtyAt(new(-0.1f, 0, -5)));
        Assert.Equal(cleaned, VacuumDirtCoverage.Cleaned01, 0.005f);
        Assert.Equal((60, 0.7f), (Maths.RoundToInt(Attendant.Pitch), Attendant.MoveSpeedMultiplier));
        Assert.DoesNotContain(World.All<VacuumTrashObject>(), piece => piece.Object.Position is { X: < 0, Z: < -6.5f });
    }

    [Fact]
    public void AtFewPicturesASecondNoLoosePieceIsSweptPast()
    {
        // With 0.6 s between frames the machine moves a long way at once, so pieces must be
        // gathered along the whole path and not just where it stands in a frame.
        game.NextFrameSeconds = () => 0.6f;
        player.Desk.Hold(GameKeys.Forward);
        game.RunUntil(() => Vacuum.Object.Position.Z > -4, seconds: 20);
        player.Body.Stand();
        game.Run(2);

        Assert.DoesNotContain(World.All<VacuumTrashObject>(), piece => MathF.Abs(piece.Object.Position.X) < 0.16f);
    }

    [Fact]
    public void EachReleasePaysWhatHasBeenCleanedSinceTheLast()
    {
        int before = Score;
        List<int> paid = [];
        foreach (float share in (float[])[0.5f, 0.9f, 1])
        {
            // Starts again at the rear for each share and erases strips 2 cm further on until the
            // share is reached. Strips that are already clean add nothing.
            for (float z = -9.5f; VacuumDirtCoverage.Cleaned01 < share; z += 0.02f)
                Floor.Erase(new(0, 0, z), new(0.4f, 0, 0.1f));
            Vacuum.Release();
            // Takes off what earlier releases paid, which leaves the pay of this one.
            paid.Add(Score - before - paid.Sum());
        }

        var total = SatisfactionManager.Instance.GetSatisfactionValue(SatisfactionType.VacuumCleaning);
        // Half the floor pays half, and 0.9 already pays all the rest, so the last tenth brings 0.
        // The second part is the total less the first, so rounding neither loses nor adds a point.
        var half = Maths.RoundToInt(total / 2f);
        Assert.Equal([half, total - half, 0], paid);
    }

    [Fact]
    public void BeforeTheFloorIsCleanItIsPutAwayOnlyByTheKey()
    {
        // Backing up this far does not make the player let go while the floor is dirty; the Give
        // key does.
        WalkTo(-10.3f, GameKeys.Back);
        Assert.True(Vacuum.IsBeingPushed);

        game.Tap(GameKeys.Give);

        AssertPutAway();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATaskThatIsEndedFromOutsideSetsThePlayerFree(bool isForced)
    {
        WalkTo(-7, GameKeys.Forward);

        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        else TaskRunner.Instance.AbandonRunningTasks();

        AssertPutAway();
    }

    [Fact]
    public void ErasingAllocatesNothingAndHasOnlyItsRectangleShownAnew()
    {
        // A first erase gets one-time costs out of the way, and taking its changes leaves only the
        // second rectangle to be reported.
        Floor.Erase(new(0, 0, -5), new(0.1f, 0, 0.1f));
        Floor.Counter.Picture.TakeChanges();

        long before = GC.GetAllocatedBytesForCurrentThread();
        int erased = Floor.Erase(new(0, 0, -6), new(0.15f, 0, 0.06f));
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        var changed = Floor.Counter.Picture.TakeChanges()!.Value;
        Assert.Equal(0, allocated);
        // The area shown anew must hold every erased point, yet be no larger than 102 by 42, which
        // is 4284 points.
        Assert.InRange(changed.Width * changed.Height, erased, 102 * 42);
    }

    [Fact]
    public void FramesOfVacuumingAllocateNothingUnlessTheRowOrALoosePieceChanges()
    {
        player.Desk.Hold(GameKeys.Forward);
        game.Run(0.5f);
        float before = VacuumDirtCoverage.Cleaned01;

        // Measures each frame by itself, so a few that allocate cannot hide in an average. At
        // least 40 of the 60 must allocate nothing; the others leave room for a change of row or a
        // loose piece.
        var bytes = Enumerable.Range(0, 60).Select(_ => game.AllocatedDuring(frames: 1)).ToList();

        Assert.True(VacuumDirtCoverage.Cleaned01 > before + 0.05f);
        Assert.True(bytes.Count(frame => frame == 0) >= 40, string.Join(' ', bytes));
    }

    public void Dispose() => game.Dispose();

    void WalkTo(float z, Key key)
    {
        player.Desk.Hold(key);
        // The comparison is made before the equality: with Forward it waits until Z is above the
        // target, with any other key until it no longer is. WalkTo(-8.5f, GameKeys.Back) thus ends
        // once Z is -8.5 or less.
        game.RunUntil(() => Vacuum.Object.Position.Z > z == (key == GameKeys.Forward));
        player.Body.Stand();
        game.Run(0.8f);
    }

    /// <summary>
    /// Holds for every way of ending the work: the task is gone, the player is free and at full
    /// speed, the machine stands at the side and no brush is left. The two seconds give it time to
    /// get there.
    /// </summary>
    void AssertPutAway()
    {
        game.Run(2);
        Assert.DoesNotContain(TaskRunner.Instance.GetActiveTaskList(), task => task is VacuumCleaningTask);
        Assert.Equal((false, 1f), (Interactor.Instance.IsBusy, Attendant.MoveSpeedMultiplier));
        Assert.InRange(Vacuum.Object.Position.X, -1.5f, -1.4f);
        Assert.Empty(World.All<VacuumBrush>());
    }
}

using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Tests.Tasks;

/// <summary>Tasks and things that must not get in each other's way.</summary>
public class TaskMishapTests
{
    [Theory]
    [InlineData(nameof(BaseTaskSo.PrepareWorldAtFlowStart))]
    [InlineData(nameof(BaseTaskSo.ShouldSkipAfterActionable))]
    [InlineData(nameof(BaseTaskSo.ForceComplete))]
    public void AKindThatThrowsAnywhereDoesNotStrandTheFlow(string place)
    {
        using var rig = new FlowRig();
        rig.Run(new Faulty(place) { TaskName = "Faulty", Delay = 0 });
        rig.Game.Step(2);

        rig.Runner.CompleteAllActiveTasks(failed: false);

        rig.Game.RunUntil(() => rig.GameEnds == 1);
        rig.Game.ExpectError($"fails in {place}");
    }

    [Fact]
    public void TheLastRowEndsTheHeadCountAndNoOtherWait()
    {
        using var flight = new Flight(0);
        flight.PutPlayerAt(0, -10);

        var other = flight.Start(new WaitUISelection { Delay = 0 });
        flight.Game.Run(seconds: 2);
        Assert.False(other.IsCompleted);

        flight.Game.Await(flight.Start("HeadCount"), seconds: 3);
    }

    [Fact]
    public void AForcedEndClosesTheInterphone()
    {
        using var flight = new Flight(0);
        var flow = flight.Start("ChooseAnnouncement");
        flight.Game.RunUntil(() => InputLocks.IsLocked(Controls.Pointer));

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);

        flight.Game.Await(flow);
        flight.Game.RunUntil(() => !InputLocks.IsLocked(Controls.Pointer), seconds: 1);
    }

    [Fact]
    public void SomebodyWhoSitsDownLeavesAnOfferedBinOpen()
    {
        using var flight = new Flight(24);
        var bins = World.All<LuggageBehavior>();
        bins.ForEach(bin => bin.Activate());

        flight.Seat();

        Assert.All(bins, bin => Assert.True(bin.IsOpen));
    }

    [Fact]
    public void OnTheJumpSeatTheBodySitsStraightAndTheHeadIsTurned()
    {
        using var flight = new Flight(0);
        var seat = World.All<TakeOffSeat>().Find(seat => !seat.IsAftJumpSeat)!;
        seat.Initialize();

        seat.Interact();
        flight.Game.RunUntil(() => TakeOffSeat.PlayerSeatedForCutscene);

        Assert.Equal(0, flight.Player.Object.Forward.X, 0.01f);
        Assert.True(MathF.Abs(flight.Player.CameraFollowTarget.Forward.X) > 0.5f);
    }

    sealed class Faulty(string place) : BaseTaskSo
    {
        public override bool ShouldSkipAfterActionable => Try();

        public override void PrepareWorldAtFlowStart() => Try();

        public override void ForceComplete() => Try();

        public override Task RunAsync(TaskRunner runner, CancellationToken token) => TaskRun.Until(() => false, token);

        bool Try([System.Runtime.CompilerServices.CallerMemberName] string here = "") =>
            here == place ? throw new InvalidOperationException($"fails in {place}") : false;
    }
}

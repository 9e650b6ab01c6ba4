/*
 * Checks that tasks, passengers and cabin objects don't disturb each other when they meet at
 * awkward moments. Most tests build a Flight, bring about the clash, advance the game until a
 * condition holds and then look at the side that should be unaffected. The first uses a FlowRig
 * with Faulty, a task kind that throws in one chosen member, to show that the flow still reaches
 * its end.
 */
using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;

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

        // Faulty never finishes by itself, so this call is what reaches ForceComplete and its
        // exception.
        rig.Runner.CompleteAllActiveTasks(failed: false);

        rig.Game.RunUntil(() => rig.GameEnds == 1);
        // The flow goes on, but the exception must still show up as an error.
        rig.Game.ExpectError($"fails in {place}");
    }

    [Fact]
    public void TheLastRowEndsTheHeadCountAndNoOtherWait()
    {
        using var flight = new Flight(0);
        // The player stands at the last row from the beginning. A plain wait must ignore that,
        // while the head count started afterwards has to end within three seconds.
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
        // The locked pointer is the sign that the interphone is open; ending the task earlier
        // would leave nothing to close.
        flight.Game.RunUntil(() => InputLocks.IsLocked(Controls.Pointer));

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);

        flight.Game.Await(flow);
        // The flow may be over before the interphone has closed, so the lock gets up to one more
        // second to go.
        flight.Game.RunUntil(() => !InputLocks.IsLocked(Controls.Pointer), seconds: 1);
    }

    [Fact]
    public void SomebodyWhoSitsDownLeavesAnOfferedBinOpen()
    {
        using var flight = new Flight(24);
        var bins = World.All<LuggageBehavior>();
        // The bins are offered before anybody sits down, so the seating of all 24 happens while
        // they are open.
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
        // Abs accepts a turn to either side, since only the body has to face straight along the
        // cabin.
        Assert.True(MathF.Abs(flight.Player.CameraFollowTarget.Forward.X) > 0.5f);
    }

    [Theory]
    [InlineData("at ease", true)]
    [InlineData("in a task", false)]
    [InlineData("hurt", false)]
    [InlineData("watching a fire", false)]
    public void OnlySomebodyAtEaseSmilesAtThePlayer(string state, bool smiles)
    {
        using var flight = Flight.Seated(1);
        flight.Game.Run(seconds: 5);
        var guest = flight.Passengers[0];
        var figure = guest.Object.Require<Figure>();
        if (state == "in a task") guest.SetInTask(true);
        if (state == "hurt") guest.RuntimeProfile = guest.RuntimeProfile.With(NpcBehavior.Turbulence);
        // Has to outlast the whole watch: 60 approaches of 6 + 10 x 0.3 = 9 seconds make 540, so
        // 600 covers them.
        if (state == "watching a fire") figure.Show("worried", seconds: 600);

        var faces = new HashSet<string?>();
        var row = guest.Object.Position.Z;
        // A smile need not come on the first approach, so there are up to 60 tries. The loop stops
        // at the first smile; a guest who must not smile goes through them all.
        for (var coming = 0; coming < 60 && !faces.Contains("delighted"); coming++)
        {
            // Steps back four units to the side with room, so the player comes near anew: from row
            // -7 to -3, from row -2 to -6.
            flight.PutPlayerAt(0, row < -5 ? row + 4 : row - 4);
            flight.Game.Run(seconds: 6);
            flight.PutPlayerAt(0, row);
            // The expression is a passing one, so it is sampled every 0.3 seconds and not just
            // once at the end.
            for (var look = 0; look < 10; look++)
            {
                flight.Game.Run(seconds: 0.3f);
                faces.Add(figure.PassingExpression);
            }
        }

        Assert.Equal(smiles, faces.Contains("delighted"));
    }

    [Fact]
    public void WhoWaitsForFirstAidStaysATargetWhenTheServiceBegins()
    {
        using var flight = Flight.Seated(3, new() { MealCount = 1 });
        // Gives everyone the same layer first, so that a change made by the service can be told
        // apart.
        foreach (var guest in flight.Passengers) guest.Object.Layer = Layer.Interactable;
        var hurt = flight.Passengers[0];
        hurt.SetInTask(true);
        hurt.Interactable.TakeOverCurrentRelease = true;

        flight.Start("ServePassengers");
        // Once some guest has been switched to NoCollision the service has done its sorting;
        // checking the hurt one before that would pass too early.
        flight.Game.RunUntil(() => flight.Passengers.Any(guest => guest.Object.Layer == Layer.NoCollision), seconds: 3);

        Assert.Equal(Layer.Interactable, hurt.Object.Layer);
    }

    /// <summary>
    /// Throws in the member whose name it is given and does nothing in the others.
    /// </summary>
    sealed class Faulty(string place) : BaseTaskSo
    {
        public override bool ShouldSkipAfterActionable => Try();

        public override void PrepareWorldAtFlowStart() => Try();

        public override void ForceComplete() => Try();

        public override Task RunAsync(TaskRunner runner, CancellationToken token) => TaskRun.Until(() => false, token);

        /// <summary>
        /// The compiler fills here with the name of the calling member, a property's name included.
        /// With place "ForceComplete", PrepareWorldAtFlowStart gets false and ForceComplete throws.
        /// </summary>
        bool Try([System.Runtime.CompilerServices.CallerMemberName] string here = "") =>
            here == place ? throw new InvalidOperationException($"fails in {place}") : false;
    }
}

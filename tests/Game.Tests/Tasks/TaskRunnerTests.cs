/*
 * Exercises the TaskRunner's scheduling and reporting: delays, the concurrency limit, lanes,
 * skips, forced ends and restarts, and the score, progress bar and look direction that depend on
 * them. A test hands chores to rig.Run, ends them through rig.Finish or the runner's own calls,
 * and advances game time in between. The rig records what started, how each record ended and how
 * often the game ended, and the assertions compare these lists, order included. Chores are left
 * running until something ends them, so a test decides when the next one may start.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Passengers;
using static Tests.FlowRig;

namespace Tests.Tasks;

public sealed class TaskRunnerTests : IDisposable
{
    readonly FlowRig rig = new();

    public void Dispose() => rig.Dispose();

    [Theory]
    [InlineData(2, 0)]
    [InlineData(1, 2)]
    public void ATaskIsAnnouncedAtOnceButRunsOnlyAfterItsDelayAndWhenThereIsSomethingToDo(float delay, float idle)
    {
        var began = Clock.Time;
        // Both cases become due at 2 seconds: (2, 0) waits for its delay alone, while (1, 2) is
        // past its delay after 1 second but has nothing to do until 2. Hence the checks at 1.9 and
        // 2.1.
        var chore = new Chore { TaskName = "Belts", Delay = delay, IsActionable = () => Clock.Time >= began + idle };
        rig.Run(chore);
        Assert.Equal(["Belts"], rig.Started);

        rig.Game.Run(seconds: 1.9f);
        Assert.Equal(0, chore.Runs);
        // The announcement comes at once, but the entry in the task list appears only with the
        // run.
        Assert.Null(TaskUI.Instance.Find("Belts"));

        rig.Game.Run(seconds: 0.2f);
        Assert.Equal(1, chore.Runs);
        Assert.NotNull(TaskUI.Instance.Find("Belts"));
    }

    [Fact]
    public void NextMeansAfterAndOnlyAnOptionalTaskPassesTheLimit()
    {
        var (first, second) = (Chore("First"), Chore("Second"));
        var side = new Chore { TaskName = "Side", Delay = 0, IsOptional = true };
        rig.Run(first, second, side);
        Assert.Equal(["First", "Side"], rig.Started);

        rig.Finish(first);
        rig.Finish(second);
        // The main tasks are done here, but a running optional task still holds back the end of
        // the game.
        rig.Game.Run(seconds: 1);
        Assert.Equal(0, rig.GameEnds);

        rig.Finish(side);
        rig.Game.Run(seconds: 1);
        Assert.Equal(1, rig.GameEnds);
    }

    [Fact]
    public void ATaskThatWaitsForThePassengerLaneLetsLaterOnesGoAhead()
    {
        // Room for all three, so only the shared lane can be what holds Seats back.
        rig.Runner.MaxConcurrentTasks = 3;
        var phones = new Chore { TaskName = "Phones", Delay = 0, InLane = TaskLane.Passenger };
        rig.Run(phones, new Chore { TaskName = "Seats", InLane = TaskLane.Passenger }, Chore("Bins"));
        Assert.Equal(["Phones", "Bins"], rig.Started);

        rig.Finish(phones);
        Assert.Equal("Seats", rig.Started[^1]);
    }

    [Fact]
    public void TwoRecordsOfOneAssetNeverOverlap()
    {
        rig.Runner.MaxConcurrentTasks = 3;
        var twice = Chore("Bins");
        rig.Run(twice, twice);
        rig.Game.Run(seconds: 1);
        // Both records are announced, yet only one runs: they share one task object, whose state
        // two runs at once would mix up.
        Assert.Equal((2, 1), (rig.Started.Count, twice.Runs));

        rig.Finish(twice);
        // The second record takes over as soon as the first has ended, so Runs is 2 while just one
        // is running.
        Assert.Equal((2, 1), (twice.Runs, twice.Running));
    }

    [Fact]
    public void EveryRecordEndsInExactlyOneReportWhateverEndsIt()
    {
        var (done, failed, forced) = (Chore("Done"), Chore("Failed"), Chore("Forced"));
        // Each record is meant for another way of ending. Late runs alongside and is tied to Done
        // through FinishConditionTask, so finishing Done ends it as a failure, reported before
        // Done itself.
        rig.Run(
            done, failed, forced,
            new Chore { TaskName = "Late", Delay = 0, IsOptional = true, FinishConditionTask = done },
            new Chore { TaskName = "Unlucky", UseProbability = true, Probability = 0 },
            new Chore { TaskName = "Idle", Delay = 0, FindsNothing = true },
            new Chore { TaskName = "Broken", Delay = 0, Throws = true },
            new Chore { TaskName = "Waiting", Delay = 30 });

        rig.Finish(done);
        // Just one main task is active at a time, so this call fails Failed, and the next one
        // completes Forced, which has moved up by then.
        rig.Runner.CompleteAllActiveTasks(failed: true);
        rig.Runner.CompleteAllActiveTasks(failed: false);
        // Forced has its report already; this late call must not add a second one or turn it into
        // a failure.
        rig.Runner.CompleteTask(forced, failed: true);
        // Unlucky, Idle and Broken have dropped out by themselves, so this ends Waiting in the
        // middle of its 30-second delay. The 40 seconds that follow would reveal a run that was
        // not called off.
        rig.Runner.CompleteActiveTask();
        rig.Game.Run(seconds: 40);

        // An exception is logged, but its record counts as completed, so the flow can go on.
        rig.Game.ExpectError("Task Broken failed with error");
        Assert.Equal(
            [
                "Late Failed Timeout", "Done Completed None", "Failed Failed Timeout", "Forced Completed ForceComplete",
                "Unlucky Skipped ProbabilityRoll", "Idle Skipped PassengerConfigDisabled", "Broken Completed None",
                "Waiting Completed None",
            ],
            rig.Endings);
        Assert.Equal(1, rig.GameEnds);
    }

    [Fact]
    public void ACancelledWaitReportsOnceAndGivesUpOnlyItsOwnHoldOnThePassengers()
    {
        // A hold of the test's own next to the one the greeting takes. The cancelled task must
        // release only its own, so the type is still active at the end.
        TaskManager.Instance.RegisterActiveTaskTypeSoft(typeof(NPCInteractable));
        var wasCleared = false;
        EventManager.Subscribe(Consts.EventNames.ClearTasks, () => wasCleared = true);
        rig.Run(new WaitTask { TaskName = "Greet", Delay = 0, WaitDuration = 5, Greet = true, ClearTasks = true });
        rig.Game.Run(seconds: 1);

        rig.Runner.CompleteAllActiveTasks(failed: false);
        // Runs past the five seconds of the wait: a cancelled one must neither report again nor
        // send its ClearTasks event late.
        rig.Game.Run(seconds: 10);
        Assert.Equal(["Greet Completed ForceComplete"], rig.Endings);
        Assert.False(wasCleared);
        Assert.True(TaskManager.Instance.IsObjectTypeActive(typeof(NPCInteractable)));
    }

    [Fact]
    public void AForcedFailureStaysAFailureWhenTheKindEndsItselfMeanwhile()
    {
        rig.Run(new SelfEnding { TaskName = "Fire", Delay = 0 });
        rig.Runner.CompleteAllActiveTasks(failed: true);
        Assert.Equal(["Fire Failed Timeout"], rig.Endings);
    }

    [Fact]
    public void EndingAChainSkipsItsRestAndLeavesOtherTasksAlone()
    {
        // The null entry is passed over without a report.
        var chain = new TaskGroupSO { InnerTasks = [Chore("Fetch"), null, Chore("Spray"), Chore("Return")] };
        rig.Run(chain, Chore("After"));
        rig.Runner.SkipOrComplete(failed: true, TaskSkipReason.Timeout);
        // The chain is over and After is now active. It belongs to no chain, so the repeated call
        // must leave it running.
        rig.Runner.SkipOrComplete(failed: true, TaskSkipReason.Timeout);

        // The rest of the chain is reported before the task that was active, so nothing of it can
        // start when Fetch ends.
        Assert.Equal(
            ["Spray Skipped ParentChainSkip", "Return Skipped ParentChainSkip", "Fetch Failed Timeout"], rig.Endings);
        Assert.Equal(["Fetch", "After"], rig.Started);
    }

    [Fact]
    public void RestartingInTheMiddleOfATaskLeavesNoGhostAndEndsTheGameOnce()
    {
        var (left, next) = (Chore("Left"), Chore("Next"));
        var delayed = new Chore { TaskName = "Delayed", Delay = 2, IsOptional = true };
        rig.Run(left, delayed, Chore("Never"));
        rig.Game.Run(seconds: 1);

        // Replaces the flow while Left is running and Delayed is halfway through its two seconds.
        // Three more seconds would expose a delay that went on counting.
        rig.Run(next);
        rig.Game.Run(seconds: 3);
        Assert.Equal((0, 0), (left.Running, delayed.Runs));

        rig.Finish(next);
        rig.Game.Run(seconds: 3);
        // Tasks of the abandoned flow get no report at all, and the game ends for the new flow
        // only.
        Assert.Equal(["Next Completed None"], rig.Endings);
        Assert.Equal(1, rig.GameEnds);
        // A hold on the target type left over from the first flow would show up here.
        Assert.False(TaskManager.Instance.IsObjectTypeActive(typeof(Chore)));
    }

    [Fact]
    public void ADestroyedRunnerStopsItsFlowWithoutAWord()
    {
        var chore = Chore("Left");
        rig.Run(chore);
        rig.Runner.Object.Destroy();
        rig.Game.Run(seconds: 1);
        // The running chore is cancelled, but destroying the runner counts neither as an ending
        // nor as the end of the game.
        Assert.Equal((0, 0, 0), (chore.Running, rig.Ended.Count, rig.GameEnds));
    }

    [Theory]
    [InlineData(SatisfactionType.SeatBelt, "done", 1, 0)]
    [InlineData(SatisfactionType.SeatBelt, "failed", 0, 1)]
    [InlineData(SatisfactionType.SeatBelt, "gated", 0, 0)]
    [InlineData(SatisfactionType.CollectTrash, "done", 0, 0)]
    public void OnlyWhatThePlayerDidOrMissedIsScored(SatisfactionType type, string ending, int successes, int misses)
    {
        var isGated = ending == "gated";
        // HasNobody makes the gated case a skip, so the call below finds nothing to end and
        // neither side of the tally moves.
        rig.Run(new Chore { Delay = 0, HasSatisfactionType = true, SatisfactionType = type, HasNobody = isGated });
        rig.Runner.CompleteAllActiveTasks(failed: ending == "failed");

        var tally = FlightEndSummaryTracker.Instance.GetTally($"{type}");
        Assert.Equal((successes, misses), (tally.Successes, tally.Failures));
    }

    [Fact]
    public void ARunOnceTaskComesBackUntilItHasBeenCompleted()
    {
        var lesson = new Chore { TaskName = "Lesson", Delay = 0, RunOnceCompletionKey = "lesson" };
        // A failure doesn't use up the key: the second round runs again and completes, and the
        // third is skipped. Ending the skipped task in that round adds no further report.
        foreach (var fails in (bool[])[true, false, false])
        {
            rig.Run(lesson);
            rig.Runner.CompleteTask(lesson, fails);
        }
        Assert.Equal(
            ["Lesson Failed ForceComplete", "Lesson Completed None", "Lesson Skipped RunOnceConsumed"], rig.Endings);
    }

    [Fact]
    public void TheBarRunsFromItsStartTaskToItsEndTaskAndAFailureLeavesItWhereItIs()
    {
        var (start, end) = (Chore("Start"), Chore("End"));
        var manager = TaskManager.Instance;
        var (failed, skipped, done) = (Chore("Failed"), Chore("Skipped"), Chore("Done"));
        manager.ConfigureFlightProgressBounds(start, end);
        // The optional chore doesn't count and the group is unfolded, which leaves four steps
        // after start: failed, skipped, done and end, a quarter each.
        manager.InitializeFlightProgressRange(
            [start, failed, new Chore { IsOptional = true }, skipped, new TaskGroupSO { InnerTasks = [done, end] }]);
        List<float> bar = [];
        manager.FlightProgressChanged += bar.Add;

        // Comes before the start task and must not move the bar; the same task counts when it is
        // reported again later.
        manager.NotifyFlightTaskCompleted(done, TaskOutcome.Completed);
        manager.NotifyFlightTaskCompleted(start, TaskOutcome.Completed);
        manager.NotifyFlightTaskCompleted(failed, TaskOutcome.Failed);
        manager.NotifyFlightTaskCompleted(skipped, TaskOutcome.Skipped);
        manager.NotifyFlightTaskCompleted(done, TaskOutcome.Completed);
        manager.NotifyFlightTaskCompleted(end, TaskOutcome.Completed);
        // Start gives 0, the failure nothing, the skip 1/4 and done 2/4. The end task fills the
        // bar to 1 although only three of the four steps counted.
        Assert.Equal([0, 0.25f, 0.5f, 1], bar);
    }

    [Fact]
    public void StandingUpLooksPastWaitsAndTasksThatWillBeSkipped()
    {
        // Only the trolley at the end should decide. The wait, the header and the phone give
        // nothing to look at, and the duty-free chore has a target but no chance of running.
        rig.Run(
            new WaitTask(),
            new Chore { Target = "DutyFreeTableHoldableObject", UseProbability = true, Probability = 0 },
            new SectionTask(),
            new TaskGroupSO { InnerTasks = [Chore("Phone"), new Chore { Target = "FoodCartObject" }] });

        Assert.Equal(LandingStandLookKind.SpecialCart, rig.Runner.PeekLandingStandLookKind());
        // Looking ahead must not report the skips it foresees.
        Assert.Empty(rig.Ended);
    }

    [Fact]
    public void BeforeTheShippedServiceItLooksForTheTrolley()
    {
        // Asks about the shipped asset directly, with no flow running, so a change to its first
        // targets would show here.
        Assert.Equal(LandingStandLookKind.SpecialCart,
            rig.Runner.ResolveLandingStandLookKind(Content.Asset<BaseTaskSo>("Service")));
    }

    sealed class SelfEnding : Chore
    {
        /// <summary>
        /// Calls back into the runner while it is still ending this task, and reports no failure.
        /// The failure already under way has to win.
        /// </summary>
        public override void ForceComplete() => TaskRunner.Instance.CompleteTask(this);
    }
}

/*
 * Checks the daily tasks from the events that advance them to the panel that pays them and
 * replaces them. Progress comes from real flights, from triggered events, or directly from
 * IncrementProgress, and rewards are claimed through the service or the tablet. Many tests cross
 * midnight, where two rules meet: a finished task waits for its claim, and tasks already drawn for
 * the new day must not be drawn again. Those tests compare the list in Service.State by reference
 * or by its progress to see whether a new draw took place.
 */
using Platform.Device;
using Sunmerra.Core;
using Sunmerra.Progress;
using Tests.Flights;

namespace Tests.Daily;

public sealed class DailyTaskTests
{
    static DailyTaskService Service => DailyTaskService.Instance;

    static List<DailyTaskInstance> Tasks => Service.State.Tasks;

    /// <summary>On the first of these flights nobody has a special wish, on the other nobody is bid farewell.</summary>
    [Fact]
    public void EveryTypeAdvancesFromARealFlightAndTheTabletPaysIt()
    {
        // Two flights are needed because neither can finish every type: each leaves exactly the
        // one type unfinished that it gives no occasion for.
        using (Fly(7))
            Assert.Equal([DailyTaskType.DeliverSpecialRequest], Unfinished());

        using var game = Fly(4);
        Assert.Equal([DailyTaskType.FarewellPassengers], Unfinished());

        new TestPlayer(game).PickUpTablet();
        game.Run(3);
        game.Choose("PromotionPanel/OkButton");
        // Read after the flight's pay and the promotion, so that only the task's 7 can make the
        // difference.
        var money = game.Data.CurrentMoney;
        game.Choose("DailyTasksButton");
        game.Choose("DailyTaskCard/ClaimButton");
        var tally = new Engine.Interface.ScreenDriver(game).Read("DailyTasksPanel/TallyText");
        Assert.Equal((money + 7, "1/10"), (game.Data.CurrentMoney, tally));

        static IEnumerable<DailyTaskType> Unfinished() =>
            Tasks.Where(task => !task.IsCompleted).Select(task => task.TaskType);

        static GameHost Fly(int flight)
        {
            var game = new GameHost(prepare: record =>
            {
                record.SkipTo(flight);
                // Marks the tasks as drawn today; otherwise the game would replace them with a
                // draw of its own.
                record.DailyTasks.RolledDayNumber = DailyResetClock.GetDayNumberUtc(Clock.UtcNow);
                // One task for each type, and a target of 1, so a single occurrence in the flight
                // completes it.
                record.DailyTasks.Tasks = [.. Enum.GetValues<DailyTaskType>()
                    .Select(type => new DailyTaskInstance { TaskType = type, TargetCount = 1, RewardAmount = 7 })];
            });
            var player = new TestPlayer(game);
            player.ChooseRoute(buys: false);
            player.Fly();
            player.Collect();
            return game;
        }
    }

    [Fact]
    public void FailuresDoNotCountAndAFlightCountsOnce()
    {
        using var game = Days.Start();
        Service.State.Tasks =
        [
            new() { TaskType = DailyTaskType.ServeMeal, TargetCount = 4 },
            new() { TaskType = DailyTaskType.CompleteFlights, TargetCount = 4 },
        ];
        List<string> heard = [];
        EventManager.Subscribe<DailyTaskProgressChanged>(change => heard.Add($"{change.Index}+{change.Delta}"));
        EventManager.Subscribe<DailyTaskCompleted>(done => heard.Add($"{done.Index} done"));

        // The failure adds nothing and the count of 0 still adds 1. The count of 5 adds only the 3
        // missing to the target of 4 and completes the task, so the last event finds nothing to
        // advance.
        foreach (var (isSuccess, count) in new[] { (false, 1), (true, 0), (true, 5), (true, 1) })
            EventManager.Trigger(new SatisfactionRegistered(SatisfactionType.ServeMealHot, isSuccess, count));
        EventManager.Trigger(new LevelEndPanelShown());
        // The panel shown a second time belongs to the same flight, so only one "1+1" is heard.
        EventManager.Trigger(new LevelEndPanelShown());

        Assert.Equal(["0+1", "0+3", "0 done", "1+1"], heard);
    }

    [Fact]
    public void ClaimsAndTheBonusPayOnceAndInOneWrite()
    {
        using var game = Days.Start();
        // TaskType stays at its default; the test relies on that being CompleteFlights, which it
        // advances below.
        Service.State.Tasks =
            [new() { TargetCount = 1, RewardType = DailyTaskRewardType.HardCurrency, RewardAmount = 4 }];
        Assert.Equal("Task not completed yet.", Service.ClaimTask(0).FailureReason);
        Service.IncrementProgress(DailyTaskType.CompleteFlights, 1);
        Assert.Equal("Not all tasks completed and claimed.", Service.ClaimAllTasksBonus().FailureReason);

        // Takes the first write that the claim causes. The claimed mark and the gems must both be
        // in it, so that no save can hold one without the other.
        var written = FirstWrite.Of(game, () => Service.ClaimTask(0));
        Assert.Equal((true, 4), (written.DailyTasks.Tasks[0].Claimed, written.Gem));
        written = FirstWrite.Of(game, () => Service.ClaimAllTasksBonus());
        var gems = 4 + Content.Asset<DailyTaskPoolSO>("DailyTaskPool").AllTasksBonusAmount;
        Assert.Equal((true, gems), (written.DailyTasks.AllTasksBonusClaimed, written.Gem));

        Assert.Equal("Task already claimed.", Service.ClaimTask(0).FailureReason);
        Assert.Equal("Bonus already claimed today.", Service.ClaimAllTasksBonus().FailureReason);
        // An index outside the list is refused with a result rather than an exception, and the
        // gems stay as they were.
        Assert.Equal((false, gems), (Service.ClaimTask(-1).Success, game.Data.CurrentGem));
    }

    /// <summary>
    /// Restarted on the same day, the first task keeps its progress of 1. Restarted a day later,
    /// there are again three tasks, but the first has a progress of 0.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void ARestartKeepsTodaysTasksAndReplacesYesterdays(int daysLater, int progress)
    {
        using var saves = new TemporaryFolder();
        using (Days.Start(saves: saves))
            Service.IncrementProgress(Tasks[0].TaskType, 1);

        using (Days.Start(saves: saves, beforehand: () => Days.SetServers(daysLater * Days.Day)))
            Assert.Equal((3, progress), (Tasks.Count, Tasks[0].CurrentProgress));
    }

    [Fact]
    public void ADrawPrefersTheUnseenFillsUpWithTheSeenAndNeverTakesTheWeightless()
    {
        using var host = new TestHost();
        // Asks for 5 tasks where only two can be drawn. "new" comes first in spite of the weight
        // of 99 on "seen", which only fills up, and the weight of 0 keeps "never" out even with
        // places left.
        var pool = new DailyTaskPoolSO
        {
            DailyTaskCount = 5,
            Tasks =
            [
                new() { TaskId = "seen", Weight = 99 }, new() { TaskId = "never", Weight = 0 },
                new() { TaskId = "new" },
            ],
        };

        Assert.Equal(["new", "seen"], pool.Draw(["seen"]).Select(task => task.TaskId));
    }

    [Fact]
    public void NewTasksAfterMidnightLeaveTheNewDayItsBonus()
    {
        using var game = Days.Start();
        // This claim belongs to the day before. The refresh after midnight must record the new day
        // and reopen the bonus along with bringing tasks.
        Service.State.AllTasksBonusClaimed = true;
        game.Pass(Days.Day);

        AdBreak.Reward(Consts.RewardedNames.DailyTasksRefresh);

        Assert.Equal((20_606, false), (Service.State.RolledDayNumber, Service.State.AllTasksBonusClaimed));
    }

    [Fact]
    public void ThePanelBringsTheNewDaysTasksOnceTheOldOnesRewardIsClaimed()
    {
        using var game = Tablet.InHubAfter(4);
        var screen = game.PickUpTablet();
        // 99 exceeds the target and simply completes the task, leaving a reward to claim when the
        // day changes.
        Service.IncrementProgress(Tasks[0].TaskType, 99);
        game.Pass(Days.Day);
        game.Choose("DailyTasksButton");
        game.Choose("DailyTaskCard/ClaimButton");
        Assert.True(Tasks[0].Claimed);

        game.Choose("DailyTasksPanel/BackButton");
        // The claim alone doesn't swap the tasks under the player's eyes; opening the panel again
        // does, now that no reward is outstanding.
        game.Choose("DailyTasksButton");
        game.Run(1);
        Assert.DoesNotContain(Tasks, task => task.Claimed);
        game.Choose("DailyTasksPanel/BackButton");
        Assert.False(screen.IsShown("DailyTasksBadge"));
    }

    [Fact]
    public void WhatAFlightAfterMidnightBringsIsThereAtTheNextLook()
    {
        using var game = Tablet.InHubAfter(4);
        game.Pass(Days.Day);
        game.GoTo(ESceneType.GameLevel);
        game.Run(1);
        // This progress is made on the new day, before the panel has been opened. Opening it later
        // must not draw again, or the progress would be lost.
        Service.IncrementProgress(Tasks[0].TaskType, 1);
        game.GoTo(ESceneType.CharacterRoom);

        game.PickUpTablet();
        game.Choose("DailyTasksButton");
        game.Run(1);
        Assert.Equal(1, Tasks[0].CurrentProgress);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TasksThatAVideoBringsAfterANightInTheBackgroundAreThereAtTheNextLook(bool isPanelLeftOpen)
    {
        using var game = Tablet.InHubAfter(4);
        game.PickUpTablet();
        // Two ways to still have yesterday's tasks after the night: the panel is open, or a
        // finished task waits for its claim.
        if (isPanelLeftOpen) game.Choose("DailyTasksButton");
        else Service.IncrementProgress(Tasks[0].TaskType, 99);
        World.Current.SetWindowState(hasFocus: false, isPaused: true);
        // The servers move on a day while the window is paused, so the game can learn of the new
        // day only on its return.
        Days.SetServers(Days.Day);
        World.Current.SetWindowState(hasFocus: true, isPaused: false);
        if (!isPanelLeftOpen)
        {
            game.Choose("DailyTasksButton");
            game.Choose("DailyTaskCard/ClaimButton");
        }

        game.WatchFor("DailyTasksPanel/RefreshButton");
        game.Run(1);
        // Remembers the list itself. Assert.Same compares references, so a second draw would fail
        // even if it happened to bring equal tasks.
        var tasks = Tasks;
        game.Choose("DailyTasksPanel/BackButton");
        game.Choose("DailyTasksButton");
        game.Run(1);
        Assert.Same(tasks, Tasks);
    }

    [Fact]
    public void WithoutAnAnswerThePanelKeepsTheTasksThatAVideoBroughtAfterMidnight()
    {
        using var game = Tablet.InHubAfter(4);
        game.PickUpTablet();
        // Comes before the day passes, so no server can confirm midnight and the panel's question
        // about the day stays without an answer.
        Days.SetNetwork(Behaviour.Fail);
        game.Pass(Days.Day);
        World.Current.SetWindowState(hasFocus: false, isPaused: false);
        World.Current.SetWindowState(hasFocus: true, isPaused: false);
        AdBreak.Reward(Consts.RewardedNames.DailyTasksRefresh);
        var tasks = Tasks;

        game.Choose("DailyTasksButton");
        // Leaves time for the failing requests to end, after which the panel must still hold the
        // list that the video brought.
        game.Run(8);
        Assert.Same(tasks, Tasks);
    }

    [Fact]
    public void NewTasksAreNotOfferedWhileARewardWaitsToBeClaimed()
    {
        using var game = Tablet.InHubAfter(4);
        var screen = game.PickUpTablet();
        Service.IncrementProgress(Tasks[0].TaskType, 99);
        game.Choose("DailyTasksButton");
        Legibility.AssertHolds(screen);
        // A refresh would throw the unclaimed reward away, so the button stays locked until the
        // claim.
        Assert.False(screen.CanPress("RefreshButton"));

        game.Choose("DailyTaskCard/ClaimButton");
        Assert.True(screen.CanPress("RefreshButton"));
    }

    [Fact]
    public void ThePanelWorksByKeyboardFromTheVideoToTheBonus()
    {
        using var game = Tablet.InHubAfter(4);
        var screen = game.PickUpTablet();
        var first = Tasks.ConvertAll(task => task.TaskId);
        Assert.True(screen.IsShown("DailyTasksBadge"));

        game.ChooseByKeys("DailyTasksButton");
        Legibility.AssertHolds(screen);
        game.WatchFor("RefreshButton");
        // The video must bring tasks that share no id with the first ones, and it can't be watched
        // again right after.
        Assert.Empty(first.Intersect(Tasks.Select(task => task.TaskId)));
        Assert.False(screen.CanPress("RefreshButton"));
        game.ChooseByKeys("GoButton");
        // GoButton closes the panel, and the badge is gone since the tasks have been seen. It
        // returns below once there are rewards to claim.
        Assert.False(screen.IsShown("DailyTasksPanel") || screen.IsShown("DailyTasksBadge"));

        Tasks.ForEach(task => Service.IncrementProgress(task.TaskType, 99));
        Assert.True(screen.IsShown("DailyTasksBadge"));
        game.ChooseByKeys("DailyTasksButton");
        // Presses a claim button once per task; the chest with the bonus opens only after the last
        // of them.
        Tasks.ForEach(_ => game.ChooseByKeys("DailyTaskCard/ClaimButton"));
        game.ChooseByKeys("ChestButton");
        Assert.True(screen.IsShown("AlreadyClaimedArea"));
        Legibility.AssertHolds(screen);
    }
}

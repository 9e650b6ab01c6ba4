/*
 * Plays flights in a GameHost and ends their tasks through TaskRunner.CompleteAllActiveTasks
 * instead of doing the work. A TestPlayer first brings the flight to the moment in question, then
 * the button is pressed and the game runs on so that the effects can play out. What is checked is
 * the state left behind: the order of the phases, empty hands, a placed order, or a flight that
 * the player can still carry on.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Briefing;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Tests.Flights;

/// <summary>A tester who completes tasks by a button leaves the cabin as the player would have.</summary>
public class ForcedFlightTests
{
    /// <summary>
    /// In seconds of game time. Presses come at 0, 2, 4 and so on up to 598, so a flight gets 300
    /// of them before it counts as stuck.
    /// </summary>
    const float SecondsBetweenPresses = 2, LongestFlight = 600;

    public static TheoryData<int> Flights => [.. ShippedFlights.Numbers];

    [Theory]
    [MemberData(nameof(Flights))]
    public void PressedOverAndOverTheButtonBringsAFlightToItsEndWithOneTakeOffBeforeOneLanding(int flight)
    {
        using var game = GameHost.InFlight(flight);
        var (phases, isOver) = (new List<string>(), false);
        foreach (var phase in (string[])[Consts.EventNames.TakeoffStarted, Consts.EventNames.LandingStarted])
            EventManager.Subscribe(phase, () => phases.Add(phase));
        EventManager.Subscribe<LevelEndPanelShown>(_ => isOver = true);
        foreach (var supply in ContentManager.Instance.GetAllCategories().SelectMany(category => category.SubCategories))
            ContentManager.Instance.ForceGrant(supply);

        // The first flight begins with a lesson, which is no task.
        new TestPlayer(game).FlyUntil(() => TaskRunner.Instance.GetActiveTasks() > 0);
        for (var seconds = 0f; !isOver; seconds += SecondsBetweenPresses)
        {
            Assert.True(seconds < LongestFlight, $"Still at: {string.Join(", ", TaskRunner.Instance.GetActiveTaskList())}");
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
            game.Run(SecondsBetweenPresses);
        }

        // The whole list is compared, so a phase that is missing, comes twice or comes in the
        // wrong order fails.
        Assert.Equal([Consts.EventNames.TakeoffStarted, Consts.EventNames.LandingStarted], phases);
        Assert.False(Interactor.Instance.IsBusy, $"{Interactor.Instance.GetHeldObject()} is left in the hands.");
    }

    [Theory]
    [InlineData(1, 0.2f)]
    [InlineData(4, 0.2f)]
    public void PressedThroughTheTakeOffItLeavesATrolleyToServeFrom(int flight, float secondsBetweenPresses)
    {
        using var game = GameHost.InFlight(flight);
        var player = new TestPlayer(game);
        player.FlyUntil(() => TaskRunner.Instance.GetActiveTasks() > 0);
        // Asked before each press, so the first ServeTask to show up is left undone for the
        // player.
        while (!TaskRunner.Instance.GetActiveTaskList().Exists(task => task is ServeTask))
        {
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
            game.Run(secondsBetweenPresses);
        }

        // From here the player serves unaided, which works only if the forced steps have left the
        // trolley fit for use.
        player.FlyUntil(() => !TaskRunner.Instance.GetActiveTaskList().Exists(task => task is ServeTask));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(7)]
    public void PressedOverTheOpenOrderItPlacesIt(int flight)
    {
        using var game = GameHost.InFlight(flight);
        new TestPlayer(game).FlyUntil(() => World.First<PreFlightBriefingUI>() is { IsBriefingPanelActive: true });
        game.Run(seconds: 1);

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        game.Run(seconds: 3);

        Assert.False(World.First<PreFlightBriefingUI>()!.IsBriefingPanelActive);
        Assert.Null(Screens.TopModal);
        Assert.NotNull(World.First<DeliveryBoxObject>());
    }

    /// <summary>
    /// The first text is compared with the TaskName of an active task, the optional last one with
    /// the Name of the task that follows. Where it is given, the button is pressed a second time,
    /// as soon as that task is active.
    /// </summary>
    [Theory]
    [InlineData(2, "Unpack the supplies")]
    [InlineData(2, "Into the aisle")]
    [InlineData(4, "Carry it into the aisle")]
    [InlineData(6, "Open for business")]
    [InlineData(6, "Park the table")]
    [InlineData(2, "Into the aisle", "PushFoodTrolley")]
    [InlineData(4, "Back into the aisle", "PushTrashTrolley")]
    public void PressedWhileSomethingIsOnItsWayItLeavesTheRestToThePlayer(int flight, string task, string? next = null)
    {
        using var game = GameHost.InFlight(flight);
        var player = new TestPlayer(game);
        player.FlyUntil(() =>
        {
            // The task begins only a moment after the thing was taken, and ends as it is put down.
            if (Interactor.Instance.IsHolding) game.Run(seconds: 0.5f);
            // Asked after the half second, in which the thing may have been put down or the task
            // have ended; both must hold at the moment of the press.
            return Interactor.Instance.IsBusy
                && TaskRunner.Instance.GetActiveTaskList().Exists(active => active.TaskName == task);
        });

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        if (next is not null)
        {
            game.RunUntil(() => TaskRunner.Instance.GetActiveTaskList().Exists(active => active.Name == next), seconds: 5);
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        }

        // Nothing is asserted after this: the test is whether the player can still finish the
        // flight.
        player.Fly();
    }
}

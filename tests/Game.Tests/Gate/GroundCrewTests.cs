/*
 * Plays the visits of the ground crew on board: the caterer with the delivery box, and the agent
 * who hands over the passenger papers. Each test starts its own game in flight, and Player is
 * looked up anew in that game at each use. TestPlayer plays on until an awaited moment comes, and
 * exact waits then check when somebody leaves or a list goes away. Suspect mode is switched on
 * after the start but before the papers are handed over.
 */
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Gate;
using Sunmerra.Passengers;
using Sunmerra.Service;
using Tests.Flights;

namespace Tests.Gate;

public class GroundCrewTests
{
    static FirstPersonController Player => ObjectManager.Instance.FirstPersonController!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCatererPutsTheBoxIntoTheHandsAndIsGoneAndTheRearDoorShuts(bool isForced)
    {
        using var game = GameHost.InFlight(2);
        var (player, door) = (new TestPlayer(game), World.First<StagedTransformTween>()!.Object);
        Assert.Null(World.First<DeliveryNpc>());
        Assert.Null(World.First<GroundServicesNpc>());

        player.FlyUntil(() => player.Screen.IsShown("NextButton"));
        // The caterer must not come before the first button to go on is shown.
        Assert.Null(World.First<DeliveryNpc>());
        player.FlyUntil(() => World.First<DeliveryNpc>() is { IsMarked: true });
        var bruno = World.First<DeliveryNpc>()!;
        Assert.Equal(2.5f, Ground.Distance(Player.Object.Position, bruno.Object.Position), 0.05f);
        // The open door stands beyond X = 2 and comes to rest at 1.8 when shut.
        Assert.True(door.Position.X > 2);
        // Completing the task by force must leave the player with the box just as taking it by key
        // does.
        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        else game.Tap(GameKeys.Take);

        Assert.IsType<DeliveryBoxObject>(Interactor.Instance.GetHeldObject());
        // Still alive after 6.8 seconds, far outside, and gone by 7.1.
        game.Run(6.8f);
        Assert.True(bruno.Object.Position is { X: < -7, Z: > 2 }, $"{bruno.Object.Position}");
        game.Run(0.3f);
        Assert.False(bruno.IsAlive());
        Assert.Equal(1.8f, door.Position.X, 0.001f);
        player.FlyUntil(() => TestPlayer.Task == "Greet Passengers");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePapersAreOfferedAndInSuspectModeASecondListFollows(bool isSuspectMode)
    {
        using var game = GameHost.InFlight(15);
        LevelManager.Instance.SuspectMode = isSuspectMode;
        var (player, agent) = (new TestPlayer(game), World.First<GroundServicesNpc>()!);
        var (list, secondList) = (agent.Object.FindDeep("List")!, agent.Object.FindDeep("SecondList")!);
        game.RunUntil(() => list.IsActive, seconds: 1.5f);
        player.FlyUntil(() => agent.IsMarked);
        // A fixed place with a straight view of the list, at the height the player already has.
        Player.TeleportTo(new(0.7f, Player.Object.Position.Y, 0.6f), Quaternion.Identity);
        Player.LookTowards(list.Position);
        // Gives the interactor time to notice what the player now looks at.
        game.Step(2);
        Assert.Equal(agent, Interactor.Instance.Current);
        player.Attend(agent);
        // The list has passed from her hand to the player's, and she stays marked only if a second
        // one is to follow.
        Assert.Equal((false, true, isSuspectMode), (list.IsActive, Player.AirplaneList!.IsShown, agent.IsMarked));
        if (isSuspectMode)
        {
            // The second list can be taken only once it is out and the player has control again.
            game.RunUntil(() => secondList.IsActive && Player.IsInputAvailable, seconds: 4);
            player.Attend(agent);
            Assert.True(Player.SuspectList!.IsShown);
        }

        game.RunUntil(() => !agent.IsAlive(), seconds: 10);
        Assert.False(Player.AirplaneList.IsShown || Player.SuspectList!.IsShown);
    }

    [Theory]
    [InlineData(0, 0.5f)]
    [InlineData(-1, 0.62f)]
    public void TheAgentLeavesRoundAPlayerWhoStandsInHerWay(float x, float z)
    {
        using var game = GameHost.InFlight(15);
        Player.TeleportTo(new(x, Player.Object.Position.Y, z), Quaternion.Identity);
        var agent = World.First<GroundServicesNpc>()!;
        agent.Interact();
        game.RunUntil(() =>
        {
            // Asserted inside the condition, so the distance is checked all along her way and not
            // just at its end.
            Assert.True(Ground.Distance(agent.Object.Position, Player.Object.Position) > 0.42f);
            return agent.Object.Position.X < -3;
        }, seconds: 6);
    }

    [Fact]
    public void InSuspectModeTheWatchListIsHeldUpForEighteenSecondsOfTheGreeting()
    {
        using var game = GameHost.InFlight(2);
        World.First<GreetHoldButtonTutorial>()!.Enabled = false;
        LevelManager.Instance.SuspectMode = true;

        new TestPlayer(game).FlyUntil(() => Player.SuspectList!.IsShown);

        // The two waits enclose the eighteen seconds: still shown after 17, gone after 18.1.
        game.Run(17);
        Assert.Equal(("Greet Passengers", true), (TestPlayer.Task, Player.SuspectList!.IsShown));
        game.Run(1.1f);
        Assert.False(Player.SuspectList.IsShown);
    }
}

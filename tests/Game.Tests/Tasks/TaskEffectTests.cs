/*
 * Runs single tasks in a small simulated flight and checks what they change in the cabin, such as
 * meals, trolley shelves, doors, boxes and walking markers. A test builds a Flight, starts a task
 * object or a named asset on it, advances the game clock and then reads the scene. Where the
 * player has to act, an Attendant or ServiceRound does the walking and using. TaskRunner and
 * TaskManager are shared instances that tell which tasks and targets are still active.
 */
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Tests.Tasks;

/// <summary>What the kinds and settings of tasks do that no flight makes visible.</summary>
public sealed class TaskEffectTests
{
    /// <summary>
    /// Handed to a Flight by the tests that start these tasks by name. The zero delays let a task
    /// act as soon as it starts, so the waits in the tests measure its effect and not its delay.
    /// </summary>
    static readonly (string, string) Assets = ("effects.assets.json", """
        {
          "OneOfNone": { "type": "InteractObjectTask", "targetObjectTypeName": "DeliveryBoxObject",
            "completeOnFirstInteract": true, "delay": 0 },
          "NothingToDo": { "type": "InteractObjectTask", "targetObjectTypeName": "DeliveryBoxObject", "delay": 0 },
          "ReopenDoor": { "type": "InteractObjectTask", "targetObjectTypeName": "DoorObject", "preInteract": true,
            "delay": 0 },
          "PlaceWater": { "type": "InteractObjectTask", "targetObjectTypeName": "WaterBoxObject",
            "placeServiceBox": true, "delay": 0 },
          "GiveWater": { "type": "ReleaseObjectTask", "targetObjectTypeName": "WaterBottleObject", "delay": 0,
            "releaseAreaTypeName": "ServingReleaseArea", "serveToObjectTypeName": "NPCInteractable" },
          "ToTheBriefing": { "type": "HostessWalkToBriefingPointTask", "delay": 0 }
        }
        """);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheEndOfTheFoodEndsMealsAndTheEndOfTheDrinksEndsBoth(bool endsDrinks)
    {
        using var flight = Flight.Seated(2);
        flight.Game.Run(seconds: 1);
        var (eater, drinker) = (flight.Passengers[0], flight.Passengers[1]);
        Flight.Serve(eater, "Meal", OrderType.Meal, eater.FoodServe);
        Flight.Serve(drinker, "Water", OrderType.Serving, drinker.WaterServe);
        flight.Game.Run(seconds: 10);
        // Both must be consuming beforehand, or the check after the task would prove nothing.
        Assert.Equal((true, true), (eater.IsConsuming, drinker.IsConsuming));

        flight.Start(endsDrinks ? new EndDrinkTask() : new EndFoodTask());
        flight.Game.Run(seconds: 3);
        // EndFoodTask gives (false, true), as the drinker goes on; EndDrinkTask gives (false,
        // false).
        Assert.Equal((false, !endsDrinks), (eater.IsConsuming, drinker.IsConsuming));
    }

    [Fact]
    public void SpecialRequestsArePutAwayFiveSecondsAfterTheirTaskHasEnded()
    {
        using var flight = Flight.Seated(2);
        flight.Game.Run(seconds: 2);
        var (guest, injured) = (flight.Passengers[0], flight.Passengers[1]);
        EventManager.Trigger(new SpecialRequestDelivered(SpecialRequestItemType.Nuts, guest));
        guest.BeginDeliveredConsume();
        // The second passenger is in a turbulence pose that the clearing up must not reset; the
        // last assertion looks at it again.
        injured.Emergency.PlayTurbulence();

        // The endless wait behind it shows when the first task is over: once it is the single
        // active task, EndSpecialsTask has ended although the nuts are still out.
        flight.Start(new EndSpecialsTask { Delay = 0 }, new WaitUISelection());
        Assert.IsType<WaitUISelection>(Assert.Single(TaskRunner.Instance.GetActiveTaskList()));
        // The two runs bracket the five seconds: at 4.9 the nuts are still shown, at 5.1 they are
        // gone.
        flight.Game.Run(seconds: 4.9f);
        Assert.True(guest.Props.IsShown(Prop.Nuts));
        flight.Game.Run(seconds: 0.2f);
        Assert.True(guest.Props.IsEmpty);
        Assert.True(injured.Anim.IsInState(PassengerStates.Turbulence));
    }

    [Fact]
    public void TheShelfThatATaskNamesComesToTheTop()
    {
        // Two containers at heights 0.3 and 0.9 make it clear which shelf is on top.
        using var flight = new Flight(0, files: [("TwoShelves.template.json", """
            {
              "template": "FoodTrolley",
              "children": {
                "Cart_Containers1": { "position": [0, 0.3, 0] }, "Cart_Containers2": { "position": [0, 0.9, 0] }
              }
            }
            """)]);
        var trolley = Content.Template("TwoShelves").Spawn<FoodCartHoldableObject>();

        // Special comes twice to show that the task sets the shelf and doesn't swap: a swap would
        // bring the other one up on the second pass.
        foreach (var shelf in new[] { CartServiceShelf.Special, CartServiceShelf.Special, CartServiceShelf.Food })
        {
            flight.Start(new CartServiceShelfTask { ServiceShelf = shelf, Delay = 0 }, new WaitUISelection());
            Assert.Equal(shelf, trolley.ServiceOnTop);
        }
    }

    [Theory]
    [InlineData("NothingToDo", 0)]
    [InlineData("OneOfNone", 1)]
    public void WithoutTargetsOnlyATaskThatNeedsOneUseWaits(string task, int stillActive)
    {
        using var flight = new Flight(0, files: [Assets]);
        flight.Start(task);
        flight.Game.Run(seconds: 1);
        // With no box in the scene NothingToDo has nothing left to wait for and ends, while
        // completeOnFirstInteract still demands one use, so OneOfNone stays active.
        Assert.Equal(stillActive, TaskRunner.Instance.GetActiveTasks());
    }

    [Fact]
    public void WhatATaskDoesBeforehandIsLeftForThePlayerToUndo()
    {
        using var flight = new Flight(0, files: [Assets]);
        var door = TaskTargets.Objects<DoorObject>().Single();
        var flow = flight.Start("ReopenDoor");
        flight.Game.Run(seconds: 5);
        // The task has shut the door itself through preInteract. That use must not count as the
        // player's, so the flow is still open after five seconds.
        Assert.Equal((false, false), (door.IsOpen, flow.IsCompleted));

        new Attendant(flight.Game).Use(door);
        flight.Game.Await(flow);
        Assert.True(door.IsOpen);
    }

    [Fact]
    public void ABoxIsPlacedOnTheTrolleyWithoutThePlayer()
    {
        using var flight = new Flight(0, files: [Assets]);
        var box = Content.Template("WaterBox").Spawn<WaterBoxObject>();
        var place = World.First<WaterBoxRelease>()!.Object.Position;

        flight.Start("PlaceWater");
        // No game time has passed since Start, so the placing has to happen within that call.
        Assert.Equal(0, TaskRunner.Instance.GetActiveTasks());
        Assert.Equal(0, Vector3.Distance(place, box.Object.Position), 0.001f);
        // A box already in place must not remain a target for the player.
        Assert.False(TaskManager.Instance.IsObjectActive(box));
    }

    [Fact]
    public void AnItemThatIsGivenToItsReceiverLandsOnTheirTray()
    {
        using var flight = new Flight(3, files: [Assets]).Seat();
        var (receiver, other) = (flight.Passengers[0], flight.Passengers[1]);
        Flight.Order(receiver, OrderType.Serving);
        Flight.Order(other, OrderType.Serving);
        // Both passengers have the same order; this flag alone makes the first one the receiver,
        // so only that one offers a serving area.
        receiver.Interactable.TakeOverCurrentRelease = true;
        NpcSpawner.Instance.ResetNpcStates();

        var flow = flight.Start("GiveWater");
        Assert.Equal(receiver.WaterServe, receiver.Interactable.GetServingArea());
        Assert.Null(other.Interactable.GetServingArea());

        var bottle = Content.Template("Water").Spawn<WaterBottleObject>();
        // Puts the bottle straight into the hand, so the test covers the giving and not the
        // fetching.
        Interactor.Instance.TryHoldDirectly(bottle);
        new ServiceRound(flight.Game).Approach((PassengerServeArea)receiver.WaterServe);
        flight.Game.Tap(GameKeys.Give);
        flight.Game.Await(flow);
        // Giving has to link the bottle to its passenger and withdraw the serving area, or a
        // second item could be offered there.
        Assert.Equal((receiver, null), (bottle.TargetPassenger, receiver.Interactable.GetServingArea()));
        Assert.False(TaskManager.Instance.IsObjectActive(receiver.Interactable));
    }

    [Fact]
    public void AWalkPointIsUsedUpAndTheNextTaskLeadsToTheNext()
    {
        // Adds a second walk point at z -4 to the one the cabin already has. Its two children show
        // the switch on arrival: Ahead is the closed plane, Behind the collider.
        using var flight = new Flight(0, files: [("Gate.template.json", """
            {
              "position": [0, 0, -4], "Marker": {}, "WalkPointObject": { "closedPlane": "Ahead", "collider": "Behind" },
              "children": { "Ahead": {}, "Behind": {} }
            }
            """)]);
        var player = new Attendant(flight.Game);
        var gate = Content.Template("Gate").Spawn();
        // The same asset runs twice, and each run takes one walk point: first RearGalleyPoint,
        // then the gate.
        var flow = flight.Start("CheckRearGalley", "CheckRearGalley");
        flight.Game.Run(seconds: 1);
        Assert.Equal("RearGalleyPoint", Assert.Single(player.Marked).Object.Name);

        player.WalkTo(0, -11.1f);
        flight.Game.RunUntil(() => player.Marked is [var next] && next.Object == gate);
        // At z -5.5 the player is 1.5 short of the gate and nothing may change yet; at -4.6 the
        // distance is 0.6 and counts as arrived.
        player.WalkTo(0, -5.5f);
        Assert.Equal((true, false), (gate.Find("Ahead").IsAlive(), gate.Find("Behind")!.IsActive));

        player.WalkTo(0, -4.6f);
        flight.Game.Await(flow);
        // Arrival removes the plane ahead and switches on the collider behind the player.
        Assert.Equal((false, true), (gate.Find("Ahead").IsAlive(), gate.Find("Behind")!.IsActive));
        Assert.Empty(World.All<WalkPointObject>());
    }

    [Fact]
    public void TheBriefingSpotIsWaitedForAndStaysForTheNextTime()
    {
        using var flight = new Flight(0, files: [Assets, ("Spot.template.json", """
            { "position": [0, 0, -8], "Marker": {}, "HostessBriefingWalkPointObject": { "arriveDistance": 0.5 } }
            """)]);
        var player = new Attendant(flight.Game);
        // Takes away the cabin's own spot, so the task starts with none to lead to and has to wait
        // until one is spawned.
        World.First<HostessBriefingWalkPointObject>()!.Object.Destroy();
        flight.Game.Step();
        var flow = flight.Start("ToTheBriefing");
        flight.Game.Run(seconds: 1);
        var spot = Content.Template("Spot").Spawn<HostessBriefingWalkPointObject>();

        // The spot is at z -8 with an arrival distance of 0.5: from -7 it is 1 away and only
        // marked, from -7.8 it is 0.2 away and the task ends.
        player.WalkTo(0, -7);
        Assert.Equal((true, false), (spot.IsMarked, flow.IsCompleted));
        player.WalkTo(0, -7.8f);
        flight.Game.Await(flow);
        // Unlike a walk point, the spot survives its use and only loses its marker, so a later
        // task can lead here again.
        Assert.Equal((true, false), (spot.IsAlive(), spot.IsMarked));
    }
}

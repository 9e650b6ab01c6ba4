/*
 * Runs tasks from the content, and a few built in code, in a simulated cabin and checks what they
 * mark, count, score and leave behind. A test usually creates a Flight, starts tasks by name and
 * lets an Attendant look, walk and use whatever is marked, then awaits the flow. The managers are
 * reached through their static instances, so they must be read while the flight of that test is
 * alive. Time moves only when the game is stepped, run or awaited. Many tests end a task early, by
 * force or by abandoning it, and then look for leftover markers, listeners or points.
 */
using System.Reflection;
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Briefing;
using Sunmerra.Cabin;
using Sunmerra.Cinematics;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Passengers;
using Tests.Requests;

namespace Tests.Tasks;

/// <summary>The shipped tasks in the real cabin, done with mouse and keys.</summary>
public sealed class CabinTaskTests
{
    [Theory]
    [InlineData("CheckBelts", typeof(SeatBeltBehavior), 2, 3)]
    [InlineData("RaiseSeatBacks", typeof(SeatObjectBehavior), 1, 4)]
    [InlineData("RaiseShades", typeof(WindowObject), 2, 4)]
    [InlineData("CloseAllBins", typeof(LuggageBehavior), 3, 5)]
    [InlineData("OpenBins", typeof(LuggageBehavior), 2, 4)]
    [InlineData("CloseDoor", typeof(DoorObject), 1, 1)]
    [InlineData("WarnPhones", typeof(NPCInteractable), 2, 2)]
    [InlineData("CorrectSeat", typeof(NPCInteractable), 1, 1)]
    public void EachMarkedThingCountsOnceAndTheLastEndsTheTask(string name, Type sort, int fewest, int most)
    {
        // The two passenger tasks are handed over because calls and wrong seats appear only in
        // flights whose flow has a task for them.
        using var flight = Flight.Seated(
            6, new() { PhoneCount = 2, WrongSeatCount = 1 },
            new WarnPhonePassengerTask(), new CorrectSeatPassengerTask());
        var player = new Attendant(flight.Game);
        var flow = flight.Start(name);
        flight.Game.RunUntil(() => player.Marked.Count > 0);

        // The number is taken before the loop, since a thing that was used is no longer marked.
        // That is also why the loop can use the first one each time.
        var count = player.Marked.Count;
        Assert.InRange(count, fewest, most);
        Assert.All(player.Marked, target => Assert.IsType(sort, target));
        for (var done = 0; done < count; done++)
        {
            Assert.Equal($"{done}/{count}", Counter(name));
            player.Use(player.Marked[0]);
        }

        flight.Game.Await(flow);
        Assert.Empty(player.Marked);
        Assert.False(TaskManager.Instance.IsObjectTypeActive(sort));
    }

    /// <summary>
    /// A marker on a belt or a seat back names the guest in that seat as its owner. The back of an
    /// empty seat has a marker too, but nobody behind it.
    /// </summary>
    [Fact]
    public void WhatIsMarkedAtASeatIsMarkedOverWhoeverSitsThere()
    {
        using var flight = Flight.Seated(1);
        var guest = flight.Passengers[0];
        var empty = TaskTargets.Objects<SeatObjectBehavior>().First(back => back != guest.SeatBack);
        guest.SeatBelt!.Require<SeatBeltBehavior>().Activate();
        guest.SeatBack!.LayDown();
        empty.LayDown();

        Assert.Equal(guest.Object, guest.SeatBelt.Require<Marker>().Whose?.Object);
        Assert.Equal(guest.Object, guest.SeatBack.Object.Require<Marker>().Whose?.Object);
        Assert.Null(empty.Object.Require<Marker>().Whose);
    }

    /// <summary>
    /// Two runs hold the class of the shade, and the slice disposes those from tasksLeft on: both
    /// for 0, the second alone for 1. One remaining holder is enough to keep the shade marked and
    /// usable.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void OnlyAClassThatSomeTaskStillHoldsReacts(int tasksLeft, bool reacts)
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var shade = TaskTargets.Objects<WindowObject>()[0];
        List<TaskRun> runs = [new(""), new("")];
        runs.ForEach(run => run.Activate(typeof(WindowObject)));
        // This run is never disposed, yet with 0 tasks left the shade does not react. Holding
        // another class does not keep it active.
        new TaskRun("").Activate(typeof(Fixture));
        shade.Activate();
        player.AimAt(shade);

        runs[tasksLeft..].ForEach(run => run.Dispose());
        Assert.Equal(reacts, shade.IsMarked);
        flight.Game.Step(2);
        flight.Game.Tap(GameKeys.Take);
        Assert.Equal(reacts, shade.IsOpen);
    }

    [Theory]
    [InlineData(typeof(WindowTask), 0, 0)]
    [InlineData(typeof(WarnPhonePassengerTask), 2, 0)]
    [InlineData(typeof(CorrectSeatPassengerTask), 0, 1)]
    public void CallsAndWrongSeatsAppearOnlyInFlowsThatHaveTheirTask(Type kind, int calls, int wrongSeats)
    {
        // The task sits inside a group, so the flight must look into inner tasks to find out
        // whether calls or wrong seats are wanted.
        var group = new TaskGroupSO { InnerTasks = [(BaseTaskSo)Activator.CreateInstance(kind)!] };
        using var flight = Flight.Seated(4, new() { PhoneCount = 2, WrongSeatCount = 1 }, group);
        flight.Game.Await(flight.Start("PhonesComeOut"));

        Assert.Equal(calls, flight.Passengers.Count(passenger => passenger.Props.IsShown(Prop.Phone)));
        // A passenger is in the wrong seat when the object hangs under another parent than its own
        // seat point.
        Assert.Equal(wrongSeats, flight.Passengers.Count(passenger => passenger.Object.Parent != passenger.SeatPoint));
    }

    [Theory]
    [InlineData("CloseDoor")]
    [InlineData("CloseAllBins")]
    [InlineData("CheckBelts")]
    [InlineData("WarnPhones")]
    [InlineData("TakeFoodTrolley")]
    [InlineData("PushFoodTrolley")]
    [InlineData("ParkFoodTrolley")]
    [InlineData("QuickGoodbyes")]
    public void ACancelledTaskLeavesNoListener(string name)
    {
        using var flight = Flight.Seated(2, new() { PhoneCount = 1 });
        var before = CountListeners();
        flight.Start(name);
        flight.Game.Run(seconds: 1);
        // Without this check, a task that never subscribed to anything would pass the comparison
        // below.
        Assert.True(CountListeners() > before);

        TaskRunner.Instance.AbandonRunningTasks();
        flight.Game.Step(2);
        Assert.Equal(before, CountListeners());
    }

    /// <summary>
    /// The flow holds the same task object twice, so its second run could inherit the listeners or
    /// the count of the first. The shade of the failed run is activated and used by hand, and the
    /// second run must still stand at 0/1 and stay active.
    /// </summary>
    [Fact]
    public void ACancelledTaskCountsNothingMoreNotEvenIntoItsNextRun()
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var oneShade = new WindowTask { TaskName = "Shade", Delay = 0, MaxWindowsToTrigger = 1 };
        TaskRunner.Instance.RunFlow(FlowRig.Flow(oneShade, oneShade), false).Forget();
        var abandoned = (WindowObject)player.Marked.Single();

        TaskRunner.Instance.CompleteAllActiveTasks(failed: true);
        flight.Game.Step(2);
        abandoned.Activate();
        abandoned.Interact();
        flight.Game.Step(2);

        Assert.Equal(1, TaskRunner.Instance.GetActiveTasks());
        Assert.Equal("0/1", Counter(oneShade));
    }

    /// <summary>
    /// Using the phone finishes the announcement, and the flow ends without waiting for the shades.
    /// They stay down, since nobody raised them, but their markers must go.
    /// </summary>
    [Fact]
    public void AMissedSideJobLeavesItsShadesDownButNoMarkerOnThem()
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var flow = flight.Start("ShadesMeanwhile", "AnnounceLanding");
        flight.Game.Run(seconds: 1);
        player.Use(player.Marked.OfType<PhoneObject>().Single());

        flight.Game.Await(flow);
        Assert.Contains(TaskTargets.Objects<WindowObject>(), shade => !shade.IsOpen);
        Assert.Empty(player.Marked);
    }

    [Fact]
    public void AFixtureThatIsDestroyedIsNoLongerAskedFor()
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var flow = flight.Start("CloseBins");
        flight.Game.RunUntil(() => player.Marked.Count == 2);
        Assert.Equal(2, TaskTargets.Objects<LuggageBehavior>().Count(bin => bin.IsOpen));
        Assert.All(player.Marked, bin => Assert.InRange(bin.Object.Position.Z, -1.6f, 0));

        // One of the two open bins is destroyed while its task runs. Closing the other must then
        // be enough, or the flow would never end.
        player.Marked[1].Object.Destroy();
        flight.Game.Step(2);
        player.Use(player.Marked[0]);
        flight.Game.Await(flow);
    }

    [Fact]
    public void BinsThatNobodyWasAskedToCloseAreShutForTheTakeOffWithoutPoints()
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        flight.Start("TakeOff");
        flight.Game.RunUntil(() => player.Marked.Count > 0, seconds: 10);
        // The bins must be open here, or finding them shut after the player is seated would prove
        // nothing.
        Assert.Contains(TaskTargets.Objects<LuggageBehavior>(), bin => bin.IsOpen);

        player.Use(player.Marked[0]);
        flight.Game.RunUntil(() => TakeOffSeat.PlayerSeatedForCutscene, seconds: 5);
        flight.Game.Run(seconds: 1);

        Assert.DoesNotContain(TaskTargets.Objects<LuggageBehavior>(), bin => bin.IsOpen);
        // Neither a success nor a failure is tallied, as no task asked for the bins.
        Assert.Equal((0, 0), RequestFlight.Tally(SatisfactionType.LuggageBinToggle));
    }

    [Fact]
    public void AForcedEndPutsThePhonesAwayAndShutsTheBins()
    {
        using var flight = Flight.Seated(4, new() { PhoneCount = 2 }, new WarnPhonePassengerTask());
        var flow = flight.Start("WarnPhones", "CloseAllBins");
        // The two tasks run one after the other, so each gets a second to begin before it is
        // forced to end. Such an end has to finish the work itself: no guest is left on the phone
        // and no bin open.
        for (var task = 0; task < 2; task++)
        {
            flight.Game.Run(seconds: 1);
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        }

        flight.Game.Await(flow);
        Assert.DoesNotContain(flight.Passengers, passenger => passenger.HasBehavior(NpcBehavior.Phone));
        Assert.DoesNotContain(TaskTargets.Objects<LuggageBehavior>(), bin => bin.IsOpen);
        Assert.Empty(new Attendant(flight.Game).Marked);
    }

    [Theory]
    [InlineData("CheckRearGalley", 0, -11.1f)]
    [InlineData("SignalTheGate", -0.3f, 0.62f)]
    [InlineData("HeadCount", 0, -9)]
    public void AWalkEndsWhereItLeadsAndNotBefore(string name, float x, float z)
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var screen = new ScreenDriver(flight.Game);
        var flow = flight.Start("SectionTakeOff", name);
        // After five seconds without a step the flow must still be waiting, with the section title
        // and the name of the task on screen.
        flight.Game.Run(seconds: 5);
        Assert.False(flow.IsCompleted);
        Assert.Contains("TAKE-OFF", screen.Texts);
        Assert.Contains(Content.Asset<BaseTaskSo>(name).TaskName, screen.Texts);

        player.WalkTo(x, z);
        flight.Game.Await(flow);
        Assert.Empty(player.Marked);
    }

    /// <summary>
    /// The first start is the very spot to which HeadCount leads, the second lies beyond it. The
    /// player never moves after the start, so a task that waited for an arrival would not end.
    /// </summary>
    [Theory]
    [InlineData(-9)]
    [InlineData(-11.3f)]
    public void HeadsAreCountedBySomebodyWhoIsAtTheLastRowOrPastItAlready(float z)
    {
        using var flight = new Flight(0);
        flight.Player.TeleportTo(flight.Player.Object.Position with { Z = z }, Quaternion.Identity);
        flight.Game.Run(seconds: 1);
        flight.Game.Await(flight.Start("HeadCount"));
    }

    /// <summary>
    /// The check before the call matters: it shows that there were markers to lose when the
    /// announcement cut the task short.
    /// </summary>
    [Fact]
    public void ShadesForWhichTimeRanOutLoseTheirMarkers()
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var flow = flight.Start("RaiseShadesOnTheWay", "AnnounceLanding");
        flight.Game.Run(seconds: 2);
        Assert.Contains(player.Marked, thing => thing is WindowObject);

        player.Use(player.Marked.OfType<PhoneObject>().Single());
        flight.Game.Await(flow);
        flight.Game.Step(2);
        Assert.Empty(player.Marked);
    }

    [Fact]
    public void SuppliesAreOrderedOnTheMarkedPhoneButTheOtherOneWorksToo()
    {
        using var flight = new Flight(0);
        var player = new Attendant(flight.Game);
        var flow = flight.Start("OrderSupplies");
        flight.Game.Run(seconds: 1);

        var marked = Assert.IsType<PhoneObject>(Assert.Single(player.Marked));
        // Single also requires that the cabin has exactly one phone besides the marked one.
        player.Use(TaskTargets.Objects<PhoneObject>().Single(phone => phone != marked));
        flight.Game.RunUntil(() => World.First<PreFlightBriefingUI>() is { IsBriefingPanelActive: true });
        flight.Game.Await(flow);
    }

    [Fact]
    public void LeavingInTheMiddleOfATaskLeavesNothingBehindForTheNextFlight()
    {
        var flight = Flight.Seated(3);
        using var rig = new FlowRig(flight.Game);
        flight.Start("EverybodyGetsUp", "QuickGoodbyes").Forget();
        rig.Game.Run(seconds: 2);
        // Whatever ended so far is dropped, so an ending recorded after this must come from a task
        // that outlived its flight.
        rig.Ended.Clear();

        // The next flight has an empty flow, so its own end is the only one.
        rig.Game.GoTo(ESceneType.GameLevel);
        rig.Game.Run(seconds: 30);

        Assert.Empty(rig.Ended);
        Assert.Equal(1, rig.GameEnds);
        // The goodbyes were broken off by leaving, so nobody who was missed may count as a
        // failure.
        Assert.Equal(0, FlightEndSummaryTracker.Instance.GetTally(nameof(SatisfactionType.Farewell)).Failures);
        Assert.False(TaskManager.Instance.IsObjectTypeActive(typeof(NPCInteractable)));
    }

    /// <summary>
    /// A task that ends by itself turns the player towards the walk point, so the view goes from Z
    /// 1 to -1. A forced end leaves it at 1, though LookAtOnComplete is set in both cases.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyARealCompletionTurnsTheViewToTheNextWork(bool isForced)
    {
        using var flight = new Flight(0);
        var task = new WaitTask { Delay = 0, LookAtOnComplete = true, LookAtObjectTypeName = nameof(WalkPointObject) };
        TaskRunner.Instance.RunFlow(FlowRig.Flow(task, new WaitUISelection()), false).Forget();
        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        flight.Game.Run(seconds: 2);

        Assert.Equal(isForced ? 1 : -1, flight.Player.Object.Forward.Z, 0.05f);
    }

    /// <summary>
    /// Four flows give two starts and two skips. The started runs are never finished, and they
    /// report no end of their own when the next flow replaces them.
    /// </summary>
    [Fact]
    public void AnAlternatingTaskRunsEveryOtherFlow()
    {
        using var rig = new FlowRig();
        var task = Content.Asset<BaseTaskSo>("AnnounceService");
        for (var flow = 0; flow < 4; flow++) rig.Run(task);

        Assert.Equal(2, rig.Started.Count);
        Assert.Equal(
            [TaskSkipReason.AlternatingSkip, TaskSkipReason.AlternatingSkip], rig.Ended.Select(end => end.SkipReason));
    }

    /// <summary>
    /// Three of four guests are spoken to, which gives three successes and one failure. The failure
    /// is charged only when the window closes, and the task lasts its full time even though most
    /// goodbyes are said early.
    /// </summary>
    [Fact]
    public void QuickGoodbyesLastTheirWindowAndChargeWhoWasMissed()
    {
        using var flight = new Flight(4, files: [("probe.assets.json", """
            { "Strict": { "type": "GreetObjectTask", "targetObjectTypeName": "NPCInteractable",
                "taskName": "Goodbyes", "opportunityType": "Farewell", "delay": 0 } }
            """)]).Seat();
        var flow = flight.Start("EverybodyGetsUp", "Strict");
        var began = Clock.Time;
        new Attendant(flight.Game).LookAt(new(0, 1.4f, 0));
        flight.SpeakTo(3, SatisfactionType.Farewell);
        flight.Game.Await(flow);

        var tally = FlightEndSummaryTracker.Instance.GetTally(nameof(SatisfactionType.Farewell));
        Assert.Equal((3, 1), (tally.Successes, tally.Failures));
        Assert.InRange(Clock.Time - began, 20, 21);
    }

    /// <summary>
    /// One of four guests is greeted. The other three count as missed only for a GreetObjectTask
    /// that tracks its opportunity; a plain wait, or one with tracking off, charges nobody.
    /// </summary>
    [Theory]
    [InlineData("""{ "type": "WaitTask", "greet": true, "waitDuration": 6, "delay": 0 }""", 0)]
    [InlineData("""{ "type": "GreetObjectTask", "targetObjectTypeName": "NPCInteractable", "delay": 0 }""", 3)]
    [InlineData("""
        { "type": "GreetObjectTask", "targetObjectTypeName": "NPCInteractable", "trackOpportunity": false, "delay": 0 }
        """, 0)]
    public void AfterTheBoardingWhoeverSitsCanBeGreetedAgainForTheLengthOfATask(string task, int missed)
    {
        using var flight = new Flight(4, files: [("probe.assets.json", $$"""{ "Probe": {{task}} }""")]).Seat();
        // Boarding is closed first, so that it is the task alone that makes the guests open to a
        // greeting again.
        NpcSpawner.Instance.EndTheTimeOfGreeting();
        var flow = flight.Start("Probe");
        flight.Game.Run(seconds: 1);
        var guest = flight.Passengers[0];
        Assert.All(flight.Passengers, one => Assert.True(one.Interactable.IsInteractable()));
        guest.Interactable.Interact();
        flight.Game.Await(flow, seconds: 25);

        var tally = FlightEndSummaryTracker.Instance.GetTally(nameof(SatisfactionType.Greeting));
        Assert.Equal((1, missed), (tally.Successes, tally.Failures));
        Assert.True(guest.WasGreetedThisBoarding);
        // When the task is over the guests fall back to the warning text and cannot be addressed.
        Assert.All(flight.Passengers, one => Assert.Equal(
            (EInteractionText.Warn, false), (one.Interactable.InteractionText, one.Interactable.IsInteractable())));
    }

    /// <summary>
    /// In the first case the scene file exists but is empty, so the cutscene goes on until it is
    /// unloaded below. In the second the catalogue names a scene that does not exist, and the flow
    /// has to end by itself with an error. Both must bring the camera back to eye height.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACinematicThatIsMissingOrTakenAwayStillGivesThePlayerBack(bool isMissing)
    {
        const string Catalogue = "catalogs/scenes.assets.json";
        var scenes = File.ReadAllText(Path.Combine(ContentLibrary.FindFolder(), Catalogue));
        using var game = GameHost.InFlight(flight: 2, files: isMissing
            ? (Catalogue, scenes.Replace(": \"Cutscene_NYC\"", ": \"Nowhere\""))
            : ("scenes/Cutscene_NYC.scene.json", "{}"));
        var player = new Attendant(game);
        var sit = Content.Asset<BaseTaskSo>("SitForTakeOff");
        var flow = TaskRunner.Instance.RunFlow(FlowRig.Flow(sit, new CutsceneTask()), false);
        game.Run(seconds: 1);
        player.Use(player.Marked.Single());
        game.Run(seconds: 10);
        Assert.Equal(isMissing, flow.IsCompleted);

        if (isMissing) game.ExpectError("Nowhere");
        else SceneLoadManager.Instance.UnloadCutsceneScene(isLanding: false);
        game.Await(flow);
        game.Run(seconds: 1.5f);
        Assert.Equal(Floor.Eyes, ObjectManager.Instance.FirstPersonController!.CameraFollowTarget.Position.Y, 0.05f);
    }

    /// <summary>How many listen to the events of all cabin objects together.</summary>
    static int CountListeners()
    {
        // DeclaredOnly goes with the walk up the base classes below. Reflection does not return
        // private fields of a base class from a derived type, and without the flag inherited
        // protected fields would be counted once per level.
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var count = 0;
        foreach (var thing in World.All<BaseObject>(includeInactive: true))
            for (var type = thing.GetType(); type != typeof(Component); type = type.BaseType!)
            {
                // An event is kept in a private delegate field that is null while nobody listens,
                // and OfType drops those nulls. The invocation list then counts each subscriber,
                // so one event with three listeners adds 3.
                var events = type.GetFields(Own).Select(field => field.GetValue(thing)).OfType<Delegate>();
                count += events.Sum(listeners => listeners.GetInvocationList().Length);
            }

        return count;
    }

    static string Counter(string task) => Counter(Content.Asset<BaseTaskSo>(task));

    /// <summary>
    /// The count is read from the task's row on screen, which is found by TaskName. The row must
    /// therefore be showing when this is called.
    /// </summary>
    static string Counter(BaseTaskSo task)
    {
        var row = TaskUI.Instance.Find(task.TaskName)!.TaskData;
        return $"{row.CurrentProgress}/{row.MaxProgress}";
    }
}

/*
 * Plays request rounds in a running game to check how bought extras are asked for, handed over,
 * scored and paid. The round tests build a RequestFlight from the items bought, start a
 * PassengerSpecialRequestTask or a named round, and serve whoever is listed in Asking, with Attend
 * or with separate key presses where the moments in between matter. Results are read from the
 * guest, the hands and RequestFlight's tallies. The remaining tests need no request round and work
 * on objects, the pour presenter or the order lookups directly. State sits in singletons and
 * static events, so a test builds its own game and disposes of it at the end.
 */
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.Requests;
using Sunmerra.Service;

namespace Tests.Requests;

public class SpecialRequestTests
{
    [Theory]
    [InlineData(ItemType.Blanket, Prop.Blanket, SatisfactionType.GiveBlanket)]
    [InlineData(ItemType.Headphones, Prop.Headphones, SatisfactionType.GiveHeadphones)]
    [InlineData(ItemType.Pillow, Prop.Pillow, SatisfactionType.GivePillow)]
    [InlineData(ItemType.PainKillers, Prop.Painkiller, SatisfactionType.GivePainkiller)]
    [InlineData(ItemType.Nuts, Prop.Nuts, SatisfactionType.GiveNuts)]
    [InlineData(ItemType.Chocolate, Prop.Chocolate, SatisfactionType.GiveChocolate)]
    [InlineData(ItemType.Popcorn, Prop.Popcorn, SatisfactionType.GivePopcorn)]
    [InlineData(ItemType.Beer, Prop.Beer, SatisfactionType.GiveBeer)]
    [InlineData(ItemType.Wine, Prop.Wine, SatisfactionType.GiveWine)]
    [InlineData(ItemType.BaristaCoffee, Prop.CoffeeCup, SatisfactionType.ServeCoffee)]
    public void WhatWasBoughtIsAskedForServedWithOnePressAndEnjoyed(ItemType extra, Prop prop, SatisfactionType score)
    {
        // Three requests are allowed, but only one item was bought, so a single guest asks.
        // Assert.Single relies on that.
        using var flight = new RequestFlight(new() { SpecialRequestCount = 3 }, extra);
        var deliveries = 0;
        EventManager.Subscribe<SpecialRequestDelivered>(_ => deliveries++);
        var task = new PassengerSpecialRequestTask();
        flight.Start(task);
        var guest = Assert.Single(flight.Asking);

        flight.Attend(guest);
        // The shown prop and the end of the task are awaited together, in whichever order they
        // come. A round that stays open after its only request fails here after three seconds.
        flight.Game.RunUntil(() => guest.Props.IsShown(prop) && flight.HasEnded(task), seconds: 3);
        flight.Game.Step();

        // Tally gives successes first and misses second, so (1, 0) is one scored delivery without
        // a miss. The event count catches a delivery that is announced twice.
        Assert.Equal((1, (1, 0)), (deliveries, RequestFlight.Tally(score)));
        Assert.True(guest.IsFreeForTask && !Interactor.Instance.IsHolding);
        // Inactive children are searched as well, so a copy that is merely hidden under the guest
        // also fails.
        Assert.Null(guest.Object.GetInChildren<SpecialItemHoldable>(includeInactive: true));
        Assert.False(TaskManager.Instance.IsObjectTypeActive(typeof(NPCInteractable)));
    }

    [Theory]
    [InlineData(ItemType.Beer, Prop.Beer)]
    [InlineData(ItemType.Nuts, Prop.Nuts)]
    public void AnExtraIsSeenAllTheWayFromItsShelfToWhoeverAskedForIt(ItemType extra, Prop prop)
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, extra);
        flight.Start(new PassengerSpecialRequestTask());
        var (guest, onShelf) = (Assert.Single(flight.Asking), World.First<SpecialItemObject>()!);
        flight.StandBy(guest);
        // The path starts beside and below the camera. No step is known yet, so in the first frame
        // the item may be at most 0.1 away from this place.
        var (place, step) = (Camera.Main!.Object.Position + new Vector3(0.5f, -0.7f, 0), Vector3.Zero);
        onShelf.Object.Position = place;

        flight.Press(GameKeys.Take, guest.Interactable);
        for (var frame = 0; frame < 60; frame++, flight.Game.Step())
        {
            // The copy on its way is the object that is not the one on the shelf. Once it is gone,
            // the prop on the guest takes over, so the change from one to the other is held to the
            // same limit.
            var given = World.All<SpecialItemObject>().FirstOrDefault(item => item != onShelf)?.Object;
            var seen = (given ?? guest.Props.Find(prop))!.Position;
            // The expected place carries on at the last frame's speed. If the item went from 0.20
            // to 0.25 along a line, 0.30 is expected next and 0.40 is the farthest that passes.
            Assert.InRange(Vector3.Distance(place + step, seen), 0, 0.1f); // It may speed up, but not jump.
            (place, step) = (seen, seen - place);
        }
        Assert.True(guest.Props.IsShown(prop));
    }

    [Fact]
    public void AnExtraThatWasGivenIsGoneUntilTheNextGuestAsksForItAndNobodyLooks()
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, ItemType.Headphones);
        flight.Start(new PassengerSpecialRequestTask());
        var (shelf, eyes) = (World.First<HeadphonesObject>()!.Object, Camera.Main!.Object);
        flight.StandBy(flight.Asking[0]);
        flight.Press(GameKeys.Take, flight.Asking[0].Interactable);
        // The shelf item is put one unit in front of the eyes, so three seconds pass in which it
        // is in view and nobody new asks.
        shelf.Position = eyes.Position + eyes.Forward;
        flight.Game.Run(3);
        Assert.False(shelf.Find("Look")!.IsActive);

        // Out of view it must still stay hidden: being unseen is not enough without a new request.
        shelf.Position = eyes.Position - eyes.Forward;
        flight.Game.Run(0.5f);
        Assert.False(shelf.Find("Look")!.IsActive);

        // Now both conditions hold. The game is not run any further before the check, so the look
        // has to be back by the time Start returns.
        flight.Start(new PassengerSpecialRequestTask());
        Assert.True(shelf.Find("Look")!.IsActive);
    }

    [Fact]
    public void WhoeverLooksForAnExtraOnTheTrolleyReadsWhatToDo()
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, ItemType.Chocolate, ItemType.Beer);
        flight.Start("SpecialRound");
        var (trolley, screen) = (World.First<FoodCartHoldableObject>()!, new ScreenDriver(flight.Game));
        flight.Game.RunUntil(trolley.IsInteractable);
        flight.StandAt(0, 1.2f);
        flight.Press(GameKeys.Take, trolley);
        // Taking the trolley is not yet pushing it, so the walk goes on until IsPushing is true.
        new Attendant(flight.Game).WalkTo(0, -1, orUntil: () => Interactor.Instance.IsPushing);
        flight.Game.RunUntil(() => flight.Asking.Count > 0);
        foreach (var extra in new SpecialItemObject[] { World.First<ChocolateObject>()!, World.First<BeerObject>()! })
        {
            new Attendant(flight.Game).LookAt(extra.Object.Position + Vector3.UnitY * 0.05f);
            flight.Game.Run(0.5f);
            // The hint has to be readable while the hands are on the trolley, and the press that
            // follows must leave the trolley being pushed.
            Assert.Contains("Look at whoever asked", screen.Read("Hold/Words"));
            flight.Game.Tap(GameKeys.Take);
            Assert.True(Interactor.Instance.IsPushing);
        }
    }

    [Fact]
    public void WhoeverAsksForSomethingKeepsAskingWhileTheOthersCanBeGreeted()
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, ItemType.Chocolate);
        flight.Start(new PassengerSpecialRequestTask());
        var guest = Assert.Single(flight.Asking);
        // The scope ends before the guest is attended to, so the delivery is tried once the
        // greeting is no longer on offer.
        using (var greeting = new Scope())
        {
            NpcSpawner.Instance.OfferGreeting(greeting);
            // Exactly one passenger shows something other than the greeting, namely the one who is
            // asking.
            Assert.Single(flight.Passengers, one => one.Interactable.InteractionText != EInteractionText.Greet);
        }
        flight.Attend(guest);
        Assert.Equal((1, 0), RequestFlight.Tally(SatisfactionType.GiveChocolate));
    }

    /// <summary>The flight that introduces extras has nobody ask for what was not bought; the next ones do.</summary>
    [Fact]
    public void TheLessonAboutExtrasWaitsUntilSomebodyAsksForOne()
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 });
        // The lesson can only start if its id is not among the completed ones.
        SaveGameBridge.Data!.CompletedTutorialIds.Remove("SpecialRequestsTutorialCompleted");
        var round = Content.Asset<BaseTaskSo>("SpecialRound");

        flight.Start(round);
        flight.Game.Run(5);
        // Five seconds of the first round have passed without a request, so the lesson must not
        // have begun.
        Assert.True(TutorialManager.Instance.IsIdle);

        flight.AfterTheFirstRound().Start(round);
        flight.Game.RunUntil(() => !TutorialManager.Instance.IsIdle);
        flight.Game.Run(1);
        // Enter answers the lesson, after which one guest asks although nothing was bought.
        flight.Game.Tap(Key.Enter);
        flight.Game.RunUntil(() => flight.Asking.Count == 1);
    }

    [Fact]
    public void ATrolleyTakenBeforeItWentHomeStaysForTheWholeRound()
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, ItemType.Chocolate);
        var (trolley, attendant) = (World.First<FoodCartHoldableObject>()!, new Attendant(flight.Game));
        trolley.Object.Position = new(0.62f, 0, -11.6f);
        flight.StandAt(0, -10);
        // The player faces the trolley before the flow starts, so it is in view when the task that
        // would send it home begins.
        attendant.LookAt(trolley.Object.Position + Vector3.UnitY);
        flight.Start("FoodTrolleyGoesHome", "SpecialRound");
        flight.Game.RunUntil(() => trolley.IsMarked);

        flight.Press(GameKeys.Take, trolley);
        attendant.WalkTo(0, 0.6f, orUntil: () => Interactor.Instance.IsPushing);
        // A second of looking aside must not cost the player the trolley, although the same flow
        // began with sending it home.
        attendant.LookAt(new(3, 1, -1.7f));
        flight.Game.Run(1);
        Assert.True(Interactor.Instance.IsPushing);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APourFillsTheCupAndLeavesEveryLockAsItWasEvenIfItsTaskEnds(bool isForced)
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, ItemType.BaristaCoffee);
        flight.Start(new PassengerSpecialRequestTask());
        var guest = Assert.Single(flight.Asking);
        var liquid = World.First<LiquidPourPresenter>()!.Object.Find("Cup/cup_poured/liquid")!;
        flight.StandBy(guest);
        new ServiceRound(flight.Game).AimAt(guest.Interactable);
        // A lock with another owner is taken beforehand. Locked reads Body during the pour and
        // must read Eyes again afterwards, so the pour may give back only what it took itself.
        InputLocks.Take(this, Controls.Eyes);

        var start = Clock.Time;
        flight.Game.Tap(GameKeys.Take);
        flight.Game.Run(0.8f);
        Assert.Equal((Controls.Body, true), (InputLocks.Locked, liquid.IsActive));
        // After 0.8 seconds the cup is neither empty nor full, which shows that the level rises
        // gradually.
        Assert.InRange(liquid.LocalScale.Y, 0.2f, 0.8f);
        // Ending the task in mid-pour must not cut the pour short: the time limits below are the
        // same in both cases.
        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        flight.Game.RunUntil(() => InputLocks.Locked != Controls.Body);

        Assert.InRange(Clock.Time - start, 2.25f, 2.5f);
        flight.Game.Run(0.5f);
        Assert.Equal(Controls.Eyes, InputLocks.Locked);
        Assert.False(liquid.IsActive || Interactor.Instance.IsHolding);
        // A forced end costs the guest the cup, but the guest is free again either way.
        Assert.Equal((!isForced, true), (guest.Props.IsShown(Prop.CoffeeCup), guest.IsFreeForTask));
    }

    [Theory]
    [InlineData(7)]
    [InlineData(5)]
    public void EachSalesSkillAddsItsShareOfThePrice(int price)
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 1 }, ItemType.Nuts);
        // The price is overwritten here, so the expected sum does not depend on the one in the
        // content.
        Content.Asset<SpecialRequestEarningSettings>("SpecialRequestEarnings").Entries["Nuts"] = price;
        var shares = 0f;
        foreach (var skill in new[] { "FriendlySales1", "FriendlySales2" }.Select(Content.Asset<EffectSkillSo>))
        {
            SaveGameBridge.SetSkillOwned(skill.SkillID);
            // Shares are added up and applied once. Two skills of 0.1 would turn a price of 7 into
            // 7 * 1.2 = 8.4, rounded to 8, and not raise one another.
            shares += skill.EffectValue;
        }
        flight.Start(new PassengerSpecialRequestTask());

        flight.Attend(flight.Asking[0]);

        Assert.Equal(Maths.RoundToInt(price * (1 + shares)), RequestFlight.Earned("Nuts"));
    }

    [Fact]
    public void AnExtraIsTakenItselfOnceAndThenHandsOutCopies()
    {
        using var flight = new RequestFlight(new(), ItemType.Blanket);
        var (hands, blanket) = (Interactor.Instance, TaskTargets.Objects<BlanketObject>().Single());
        blanket.Initialize();

        blanket.Interact();
        Assert.Same(blanket.Object, hands.GetHeldObject()!.Object);
        // Up to here the hands held the shelf object itself. Once that has been let go, the same
        // object gives out separate BlanketHoldable instances.
        hands.ForceClear(hands.GetHeldObject()!, triggerRelease: true);
        blanket.Interact();

        Assert.NotSame(blanket.Object, Assert.IsType<BlanketHoldable>(hands.GetHeldObject()).Object);
    }

    [Fact]
    public void ACopyOfThePainkillersAnnouncesBeingGivenOutsideAnyRound()
    {
        using var flight = new RequestFlight(new(), ItemType.PainKillers);
        var (hands, packet) = (Interactor.Instance, TaskTargets.Objects<PainkillerObject>()[0]);
        var area = World.First<PainkillerRelease>()!;
        // No task is running that could prepare the release area, so the test makes it accept the
        // holdable's type name.
        area.EnsureAllowedHoldableType(nameof(PainkillerHoldable));
        List<object> heard = [];
        EventManager.Subscribe<PainkillerResult>(result => heard.Add(result.Given));
        EventManager.Subscribe<SpecialRequestDelivered>(delivered => heard.Add(delivered.ItemType));
        packet.Interact();
        // The first take uses the packet itself and ends without a release area, which must
        // announce nothing.
        hands.ForceClear(hands.GetHeldObject()!, triggerRelease: true);
        Assert.Empty(heard);

        packet.Interact();
        hands.ForceEndHold(area);

        // The copy is handed to the area, which raises PainkillerResult first and
        // SpecialRequestDelivered second.
        Assert.Equal([true, SpecialRequestItemType.Painkiller], heard);
    }

    [Fact]
    public void ATaskPutsLooseSuppliesInTheirPlaces()
    {
        using var flight = new RequestFlight(new());
        var nuts = Content.Template("ExtraNuts").Spawn<NutsObject>();
        // The nuts lie loose and only name the type of area they belong to. The task has to find
        // that area and move them to it.
        nuts.GalleyReleaseTypeName = nameof(NutsRelease);

        flight.Start(new MultipleInteractObjectTask { TargetObjectTypeNames = ["NutsObject"], PlaceServiceBox = true });

        Assert.Equal(0, Vector3.Distance(nuts.Object.Position, World.First<NutsRelease>()!.Object.Position), 0.001f);
    }

    [Fact]
    public void AWhiskeyIsACopyOfItsVesselIfTheBarHasOne()
    {
        // The bar's setup names its own inactive child as the vessel. The other presenter in the
        // world has to return null.
        using var floor = new Floor("""
            "Bar": { "LiquidPourPresenter": { "setups": { "Whiskey": { "vessel": "Tumbler" } } },
              "children": { "Tumbler": { "active": false, "Cup": {} } } }
            """);
        var bar = World.All<LiquidPourPresenter>().Single(presenter => presenter.Object.Name == "Bar");

        var whiskey = Assert.IsType<Cup>(bar.SpawnWhiskeyHoldable());

        // The copy must be switched on while the vessel it came from stays hidden.
        Assert.Equal((true, false), (whiskey.Object.IsActive, bar.Object.Find("Tumbler")!.IsActive));
        Assert.Null(World.All<LiquidPourPresenter>().Single(presenter => presenter != bar).SpawnWhiskeyHoldable());
    }

    /// <summary>
    /// With several flags set, one request is picked: for Headphones and Blanket it is the blanket.
    /// A meal is no extra, so it gives an empty placement and a null name.
    /// </summary>
    [Theory]
    [InlineData(OrderType.Coffee, "COFFEEADUNLOCK", "Coffee")]
    [InlineData(OrderType.Headphones | OrderType.Blanket, "BLANKETADUNLOCK", "Blanket")]
    [InlineData(OrderType.Meal, "", null)]
    public void AnOrderNamesItsLowestRequest(OrderType order, string placement, string? name)
    {
        using var game = GameHost.WithManagers();
        var request = SpecialRequestTypeExtensions.FromOrderType(order);

        Assert.Equal(placement, SpecialRequestRewardedPlacements.GetPlacement(request));
        Assert.Equal(name, SpecialRequestDatabaseSo.GetRequestDisplayNameForOrder(order));
    }
}

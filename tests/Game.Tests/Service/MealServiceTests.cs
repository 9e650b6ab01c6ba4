/*
 * Plays the meal service from unpacking to collecting trash, and checks how the trolley moves and
 * how things get into the player's hands. Begin seats a cabin with the wanted orders and calls
 * StartService, which starts the flow and fetches the trolley; ServiceRound then serves, parks and
 * collects. Tests that are only about movement use an empty Flight, often through TakeTrolley.
 * FinishService plays the rest of a service in the order its tasks need. Positions are world
 * units: the aisle runs along Z with X near 0, and larger Z is nearer the cockpit.
 */
using Engine.Bodies;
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

namespace Tests.Service;

public sealed class MealServiceTests : IDisposable
{
    /// <summary>
    /// A test has to set flight itself or through Begin before it uses Game, and Dispose needs it
    /// too. The fields round and flow are set only on the way through Begin and StartService.
    /// </summary>
    Flight flight = null!;
    ServiceRound round = null!;
    Task flow = null!;

    GameHost Game => flight.Game;

    static Interactor Hands => Interactor.Instance;

    public void Dispose() => flight.Dispose();

    /// <summary>A seated cabin, with the supplies unpacked and the trolley in the aisle.</summary>
    void Begin(int meals, int waters, int napkins, int level = 2, bool hasSupplies = true, params string[] bought)
    {
        var config = new LevelPassengerConfigSO { MealCount = meals, WaterCount = waters, NapkinCount = napkins };
        // Five more guests are seated than there are orders, so there is always somebody who wants
        // nothing.
        flight = Flight.Seated(meals + waters + napkins + 5, config, new WaitTask { WaitDuration = 60 });
        round = new(Game);
        // The entry for the wanted level is replaced by the level now being played, so changing
        // SceneLevel keeps the orders configured above. Level 2 is at index 1.
        LevelManager.Instance.Database.Levels[level - 1] = LevelManager.Instance.CurrentLevel!;
        SaveGameBridge.Data!.SceneLevel = level;
        foreach (var name in bought) ContentManager.Instance.ForceGrant(Content.Asset<ContentSubCategorySo>(name));
        StartService(hasSupplies);
    }

    void StartService(bool hasSupplies = true)
    {
        string[] tasks = ["ReceiveSupplies", "MealService", "TrashRound"];
        // Without supplies the first task is left out, and the flow begins with the meal service.
        flow = flight.Start(hasSupplies ? tasks : tasks[1..]);
        Game.Step(5);
        // The order is triggered here by hand, after a few frames in which the first task can
        // start.
        EventManager.Trigger(Consts.EventNames.OrderRequested);
        if (hasSupplies) round.Unpack();
        round.FetchFoodTrolley();
    }

    [Fact]
    public void OrdersAreDealtInTurnAndEachDeliveryCountsAndScores()
    {
        Begin(meals: 2, waters: 1, napkins: 1, bought: "SupplyHotMeal");
        var orders = round.Orders;
        // The types are sorted by their enum value before they are compared, so this checks how
        // many there are of each and not who got which.
        Assert.Equal(
            [OrderType.Napkin, OrderType.Serving, OrderType.Meal, OrderType.Meal],
            orders.Select(order => order.GetOrderType()).Order());
        Assert.Equal(4, World.All<Image>().Count(image => image.Object.Path.Contains("/Bubble/")));
        // The bubble must show the very picture that belongs to the order, not merely one that
        // looks like it.
        Assert.All(orders, order => Assert.Same(PictureOf(order), order.GetNpcInSeat()!.BubbleController.Icon));

        // The index equals the number already served, so the counter should read 0/4 before the
        // first delivery and 3/4 before the last.
        foreach (var (served, order) in orders.Index())
        {
            Game.RunUntil(() => new ScreenDriver(Game).Texts.Contains($"{served}/4"), seconds: 2);
            round.Serve(order);
            Assert.True(order.GetNpcInSeat() is { IsConsuming: true, BubbleController.IsShown: false });
        }

        Assert.Contains("4/4", new ScreenDriver(Game).Texts);
        Assert.Equal(4, PassengerDrinkServeTracker.GetServedPassengers().Count);
        // Successes are summed over the serve types that belong to a tier, whichever tier was
        // scored.
        Assert.Equal(
            4, flight.Books.SuccessCounts.Where(row => ServeTierMap.IsTierServeType(row.Key)).Sum(row => row.Value));

        // A meal is pictured by the supply that was bought; water and napkins use the general icon
        // of their order.
        static Sprite PictureOf(PassengerServeArea order) => order is FoodServiceRelease
            ? Content.Asset<ContentSubCategorySo>("SupplyHotMeal").Icon!
            : IconLibrarySo.GetForOrder(order.GetOrderType(), IconVariant.Colored)!;
    }

    [Fact]
    public void ATrolleyThatIsLetGoOfBeforeTheServiceEndsCanStillBeParked()
    {
        Begin(meals: 0, waters: 1, napkins: 0);
        round.Serve(Assert.Single(round.Orders));
        var trolley = Hands.Pushing!;
        // The trolley is let go of after the last delivery but before it is parked, so it has to
        // be marked and offered once more.
        Hands.ForceEndHold(trolley);

        Game.RunUntil(() => trolley.IsMarked, seconds: 5);
        round.AimAt(trolley);
        Game.Tap(GameKeys.Take);
        round.Park<CartPushableReleaseArea>();
    }

    /// <summary>
    /// Expected names are in enum order, not in order of turns: with two guests the turns are meal
    /// and water, which sort as Serving and Meal.
    /// </summary>
    [Theory]
    [InlineData(1, "Meal")]
    [InlineData(2, "Serving Meal")]
    [InlineData(3, "Napkin Serving Meal")]
    public void WithTooFewGuestsTheFirstTurnsAreMealThenWaterThenNapkin(int guests, string expected)
    {
        flight = Flight.Seated(9, new LevelPassengerConfigSO { MealCount = 2, WaterCount = 1, NapkinCount = 1 });
        // Passengers already in a task cannot order, so this leaves exactly the given number of
        // guests free.
        foreach (var busy in flight.Passengers.Where(passenger => passenger.HasSeatInFront).Skip(guests))
            busy.SetInTask(true);

        flight.Start("ServePassengers");
        Game.Run(seconds: 1);
        var orders = new ServiceRound(Game).Orders;
        Assert.Equal(expected, string.Join(' ', orders.Select(order => order.GetOrderType()).Order()));
        Assert.All(orders, order => Assert.NotNull(order.GetNpcInSeat()!.BubbleController.Icon)); // though nothing was bought
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void AClickOnAPassengerServesOnlyOnTheFirstFlightUnlessStockWasTaken(int level, bool serves)
    {
        Begin(meals: 1, waters: 1, napkins: 0, level);
        var order = round.Orders[0];
        round.Approach(order);
        Game.Click();
        // The hands hold no stock yet. On level 1 the click serves nevertheless; on level 2 it
        // does nothing until the right item has been taken.
        Assert.Equal(serves, order.IsReleased);
        if (serves) return;

        round.TakeStock(order.GetOrderType());
        round.Approach(order);
        Game.Click();
        Assert.True(order.IsReleased);
        Assert.False(Hands.IsHolding);
    }

    [Fact]
    public void TakingAMealPutsTheBottleBackAndTheWrongItemIsNotAccepted()
    {
        Begin(meals: 1, waters: 1, napkins: 0);
        round.TakeStock(OrderType.Serving);
        var bottle = Assert.IsType<WaterBottleObject>(Hands.GetHeldObject());

        // A second take directly after the first is ignored, so half a second passes before the
        // exchange.
        Game.Run(seconds: 0.5f);
        round.AimAt(World.First<FoodBoxInteractableObject>()!);
        Game.Click();
        Assert.IsType<FoodObject>(Hands.GetHeldObject());
        Assert.Equal(1, Hands.GetHeldItemCount());
        // The bottle is not destroyed by the exchange: it hangs under its box again and is
        // switched off.
        Assert.Equal((World.First<WaterBoxObject>()!.Object, false), (bottle.Object.Parent, bottle.IsActive));

        var thirsty = round.Orders.Single(order => order is ServingReleaseArea);
        round.Approach(thirsty);
        Game.Run(seconds: 0.3f); // The crosshair has just passed somebody who would take it.
        Game.Click();
        // The hands hold a meal and this guest wants water, so both ways of giving must be refused
        // and the meal stays in the hands.
        Game.Tap(GameKeys.Give);
        Assert.False(thirsty.IsReleased);
        Assert.True(Hands.IsHolding);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsInTheHandIsNotOfferedAgain(bool hasSupplies)
    {
        Begin(meals: 1, waters: 1, napkins: 0, hasSupplies: hasSupplies);
        round.TakeStock(OrderType.Meal);
        var meal = Hands.GetHeldObject();

        Game.Step(2);
        Assert.False(Hands.CanBeginHold, $"{Hands.Current} is offered.");
        // The marker on armed stock has to agree with whether it can be taken at this moment, so
        // what is already held is not pointed out.
        Assert.All(World.All<BaseObject>().Where(thing => thing is ICartServiceStock { IsCartServePickupArmed: true }),
            stock => Assert.Equal(stock.IsInteractable(), stock.IsMarked));
        Game.Click();
        // The click must not exchange the meal for another one.
        Assert.Same(meal, Hands.GetHeldObject());
    }

    [Fact]
    public void WhoPressesTwiceKeepsWhatTheyTookButLaterExchangesIt()
    {
        Begin(meals: 1, waters: 0, napkins: 1);
        round.TakeStock(OrderType.Meal);
        new Attendant(Game).LookAt(World.First<NapkinBoxObject>()!.Object.Require<Shape>().Bounds.Center);
        // This press follows the first at once and counts as a double press, so the meal stays.
        // The same press half a second later takes the napkin instead.
        Game.Tap(GameKeys.Take);
        Assert.IsType<FoodObject>(Hands.GetHeldObject());

        Game.Run(seconds: 0.5f);
        Game.Tap(GameKeys.Take);
        Assert.IsType<NapkinObject>(Hands.GetHeldObject());
    }

    [Fact]
    public void AWaitingGuestSaysWhatToFetchUntilItIsInTheHands()
    {
        Begin(meals: 1, waters: 1, napkins: 0);
        var thirsty = round.Orders.Single(order => order is ServingReleaseArea);
        // Goes up to the guest, gives the prompts time to change and returns those that are not
        // empty.
        string[] Prompts()
        {
            round.Approach(thirsty);
            Game.Run(seconds: 0.5f);
            var labels = new ScreenDriver(Game).All<Label>().Where(label => label.Object.Path.Contains("/Prompts/"));
            return [.. labels.Select(label => label.Text).Where(text => text != "")];
        }

        Assert.Equal(["Take water from the trolley"], Prompts());
        round.TakeStock(OrderType.Meal);
        // Holding the wrong item changes nothing: the guest still says that water is needed. Only
        // with water in the hands does the key for giving come first.
        Assert.Equal(["Take water from the trolley"], Prompts());
        round.TakeStock(OrderType.Serving);
        Assert.Equal($"{GameKeys.Give}", Prompts()[0]);
    }

    [Fact]
    public void ATrolleyThatIsWheeledAgainstAWallStopsThePlayerBehindIt()
    {
        flight = new Flight(0);
        flight.Start("MealService");
        Game.Run(seconds: 1);
        var trolley = World.First<FoodCartHoldableObject>()!;
        new Attendant(Game).Use(trolley);

        // The player faces along X, across the galley, and walks towards the side wall with the
        // trolley in front.
        flight.Player.TeleportTo(flight.Player.Object.Position with { X = -0.5f, Z = 0.62f }, Rotations.Yaw(90));
        Game.Hold(GameKeys.Forward, 1.5f);

        Assert.True(trolley.IsHeld && flight.Player.IsHoldingCart);
        Assert.InRange(trolley.Object.Position.X, 1, 1.3f);
        // The distance must stay close to arm's length: the player may neither walk into the
        // stopped trolley nor be pushed far from it.
        Assert.InRange(Ground.Distance(trolley.Object.Position, flight.Player.Object.Position), 0.7f, 0.9f);
    }

    /// <summary>The doorway's post is in the way of the trolley, or of the player, whom it has left behind.</summary>
    [Theory]
    [InlineData(0, 1.5f, 160)]
    [InlineData(-0.13f, 1.2f, 200)]
    [InlineData(0.2f, 0.75f, 160)]
    [InlineData(-0.2f, 0.75f, 190)]
    [InlineData(-0.35f, 0.7f, 195)]
    public void ATrolleyThatIsPushedOnBesideTheDoorwayFindsItsWayIntoTheAisle(float x, float z, float yaw)
    {
        TakeTrolley("MealService", x, z, yaw);

        Game.Feed.KeyDown(GameKeys.Forward);
        // This is the longest sideways move within one frame, and x is reused for the position in
        // the frame before. The limit is one frame of walking, so the player may be led sideways
        // but not shifted by a jump.
        float furthest = 0;
        Game.RunUntil(() =>
        {
            furthest = MathF.Max(furthest, MathF.Abs(flight.Player.Object.Position.X - x));
            x = flight.Player.Object.Position.X;
            return Hands.IsPushing && flight.Player.Object.Position.Z < -1;
        }, seconds: 2);
        Assert.InRange(furthest, 0, PlayerWalk.WalkSpeed * TestHost.FrameSeconds);
    }

    [Theory]
    [InlineData(180)]
    [InlineData(195)]
    public void WhoeverPullsItBackIntoTheGalleyAndStepsAsideGetsInAgain(float yaw)
    {
        // At a yaw near 180 the player looks down the aisle, so the key for right moves towards
        // negative X, as the check below expects.
        TakeTrolley("MealService", x: 0, z: 0.9f, yaw);
        Game.Hold(GameKeys.Forward, seconds: 1);
        Game.Hold(GameKeys.Back, seconds: 2);
        Game.Hold(GameKeys.Right, seconds: 0.3f);
        Assert.True(flight.Player.Object.Position is { X: < -0.2f, Z: > 1.5f });

        // From beside the doorway, walking straight ahead has to lead back into the aisle within
        // three seconds.
        Game.Feed.KeyDown(GameKeys.Forward);
        Game.RunUntil(() => flight.Player.Object.Position.Z < -1, seconds: 3);
    }

    [Fact]
    public void ATrolleyThatIsPushedAgainstAWallWithoutADoorwayStaysThere()
    {
        // This is the other galley, where nothing opens behind the wall. The sideways guidance of
        // a doorway must not act here, so X stays at 0.3.
        TakeTrolley("TrashRound", x: 0.3f, z: -11.2f, yaw: 180);
        Game.Hold(GameKeys.Forward, seconds: 1);
        Assert.Equal(0.3f, flight.Player.Object.Position.X, 0.01f);
    }

    /// <summary>Takes a trolley from a place in its galley and turns round with it.</summary>
    void TakeTrolley(string task, float x, float z, float yaw)
    {
        flight = new Flight(0);
        flight.Start(task);
        flight.PutPlayerAt(x, z);
        Game.Run(seconds: 0.5f);
        var player = new Attendant(Game);
        player.LookAt(player.Marked[0].Object.Position + Vector3.UnitY * 0.6f);
        Game.Step(2);
        Game.Tap(GameKeys.Take);
        Assert.True(Hands.IsHolding);
        // The view is turned by looking at a point one unit away in the wanted direction. Yaw 0
        // points along positive Z and 180 down the aisle.
        player.LookAt(flight.Player.CameraFollowTarget.Position + Rotations.Yaw(yaw).Turn(Vector3.UnitZ));
    }

    [Fact]
    public void ATrolleyStaysInTheHandsOfWhoeverLooksAwayFromTheAisle()
    {
        flight = new Flight(0);
        flight.Start("MealService");
        Game.Run(seconds: 1);
        new Attendant(Game).Use(World.First<FoodCartHoldableObject>()!);
        // The doorway's place is taken at the player's own height, so the teleport does not lift
        // or sink the player.
        var doorway = World.First<CartReleaseArea>()!.Object.Position with { Y = flight.Player.Object.Position.Y };

        // At 30 degrees the player faces away from the aisle and merely keeps hold of the trolley.
        // Pushing begins once the view turns to 180.
        flight.Player.TeleportTo(doorway, Rotations.Yaw(30));
        Game.Run(seconds: 1);
        Assert.True(Hands.IsHolding);
        flight.Player.TeleportTo(doorway, Rotations.Yaw(180));
        Game.Run(seconds: 1);
        Assert.True(Hands.IsPushing);
    }

    [Fact]
    public void WhoWheelsTheStockedTrolleyHasOneHandOnItsBar()
    {
        flight = new Flight(0);
        flight.Start("TakeFoodTrolley");
        Game.Run(seconds: 1);
        var trolley = World.First<FoodCartHoldableObject>()!.Object;
        // The trolley gets the look of its stock although no service is running, so the hand is
        // tested on a loaded trolley.
        Content.Template("MealLook").Spawn(trolley);

        new Attendant(Game).Use(trolley.Require<FoodCartHoldableObject>());
        Game.Run(seconds: 1);

        var hand = Assert.Single(World.All<CrewHand>()).Object;
        // The point is given in the trolley's own coordinates, on its bar at a height of 0.93. The
        // hand may be at most 0.15 away from it.
        Assert.InRange(Vector3.Distance(hand.Position, trolley.ToWorld(new(0, 0.93f, -0.31f))), 0, 0.15f);
    }

    [Fact]
    public void OnlyWhileThingsAreGivenOutIsThereNoHandOnTheBar()
    {
        Begin(meals: 0, waters: 1, napkins: 0);
        // Counts the hands that are visible. One is on the bar while pushing; with water taken
        // there is still one, holding the bottle. Walking on brings the hand back to the bar and
        // makes it two.
        static int Shown() => World.All<CrewHand>().Count(hand => hand.IsActive);
        Game.Run(seconds: 1);
        Assert.Equal(1, Shown());

        round.TakeStock(OrderType.Serving);
        Game.Run(seconds: 1);
        Assert.Equal(1, Shown());
        Game.Hold(GameKeys.Forward, seconds: 0.5f);
        Assert.Equal(2, Shown());
    }

    [Fact]
    public void WhatLiesReadyStaysInItsBoxUntilThePressWithWhichTheHandFetchesIt()
    {
        Begin(meals: 0, waters: 1, napkins: 1);
        var stock = World.First<WaterBoxObject>()!;
        // The places are recorded before aiming, so the comparison shows that looking at the stock
        // alone moves no bottle.
        var places = PlacesOfBottles();
        round.AimAt(stock);
        Game.Run(seconds: 0.5f);
        Assert.Equal(places, PlacesOfBottles());
        // One stretch of ten frames without allocations is enough. Forty are tried, so that an
        // occasional allocation elsewhere does not fail the test.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => Game.AllocatedDuring(frames: 10)));

        Game.Tap(GameKeys.Take);
        Assert.Equal(places.Count - 1, PlacesOfBottles().Count);
        var bottle = Hands.GetHeldObject()!.Object;
        // Keeps the smallest distance between a visible hand and the box over 30 frames. Min
        // throws on an empty sequence, so at least one hand has to be visible in each of these
        // frames.
        var reached = float.MaxValue;
        for (int frame = 0; frame < 30; frame++)
        {
            Game.Step();
            reached = World.All<CrewHand>().Where(hand => hand.IsActive)
                .Min(hand => MathF.Min(reached, Vector3.Distance(hand.Object.Position, stock.Object.Position)));
        }
        Assert.InRange(reached, 0, 0.4f);
        // By now the bottle has to have arrived before the eyes.
        Assert.InRange(Vector3.Distance(Camera.Main!.Object.Position, bottle.Position), 0.5f, 1);

        List<Vector3> PlacesOfBottles() => [.. stock.Object.Find("Contents")!.Children
            .Where(bottle => bottle.IsActive).Select(bottle => bottle.LocalPosition)];
    }

    [Fact]
    public void WhoeverOrderedFromTheStockUnderTheCrosshairExpectsItUnlessThatOnlyPassesOverIt()
    {
        Begin(meals: 0, waters: 1, napkins: 1);
        round.AimAt(World.First<WaterBoxObject>()!);
        // Directly after aiming nobody may expect anything yet. Only after the crosshair has
        // rested for half a second do the guests who ordered water react, and the one who ordered
        // a napkin does not.
        Assert.All(round.Orders, order => Assert.False(IsExpecting(order)));
        Game.Run(seconds: 0.5f);
        Assert.All(round.Orders, order => Assert.Equal(order.GetOrderType() == OrderType.Serving, IsExpecting(order)));

        static bool IsExpecting(PassengerServeArea order) =>
            order.GetNpcInSeat()!.Object.Require<ReachingOut>().IsExpecting;
    }

    [Fact]
    public void ATrolleyStaysInTheAisleWhenThePlayerTurnsToTheSeats()
    {
        flight = new Flight(0);
        flight.Start("TakeFoodTrolley");
        Game.Run(seconds: 1);
        var (trolley, player) = (World.First<FoodCartHoldableObject>()!, new Attendant(Game));
        player.Use(trolley);
        flight.PutPlayerAt(0, -6);

        // The player stands at Z = -6 and looks at seats on both sides and back down the aisle.
        // The trolley may swing round, but must stay within 0.15 of the middle.
        foreach (var (x, z) in new[] { (2f, -5f), (2, -6), (2, -7), (0, -9), (-2, -6) })
        {
            player.LookAt(new(x, 1.2f, z));
            Game.Run(seconds: 0.5f);
            Assert.InRange(trolley.Object.Position.X, -0.15f, 0.15f);
            Assert.InRange(Ground.Distance(trolley.Object.Position, flight.Player.Object.Position), 0.69f, 0.96f);
        }
    }

    /// <summary>
    /// The first place is on the far side of the cockpit wall, the second in the galley. The aim is
    /// the same in both, so only the wall and the distance can make the difference.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 2.6f, false)]
    [InlineData(0, 0.8f, true)]
    public void TheTrolleyCannotBeTakenThroughTheCockpitWall(float x, float z, bool isInReach)
    {
        flight = new Flight(0);
        flight.Start("TakeFoodTrolley");
        flight.PutPlayerAt(x, z);
        Game.Run(seconds: 1);
        var trolley = World.First<FoodCartHoldableObject>()!;

        new Attendant(Game).LookAt(trolley.Object.Position + Vector3.UnitY * 0.7f);
        Game.Step(2);

        Assert.Equal(isInReach, Interactor.Instance.Current == trolley);
    }

    /// <summary>The trash trolley stands under a worktop, so from before it one looks over its marker's tip.</summary>
    [Theory]
    [InlineData("TakeFoodTrolley", 0.8f, 0)]
    [InlineData("TakeTrashTrolley", -10.9f, 0.2f)]
    public void AimingAtATrolleysMarkerOffersTheTrolley(string task, float z, float overTip)
    {
        flight = new Flight(0);
        flight.Start(task);
        flight.PutPlayerAt(0, z);
        Game.Run(seconds: 1);
        var player = new Attendant(Game);
        var trolley = player.Marked.Single();

        // The marker's tip is the trolley's position plus the marker's offset; overTip raises the
        // aim above it for the trolley under the worktop.
        var tip = trolley.Object.Position + trolley.Object.Require<Marker>().Offset;
        player.LookAt(tip + Vector3.UnitY * overTip);
        Game.Step(2);

        Assert.Same(trolley, Hands.Current);
    }

    [Fact]
    public void TheCarriedBoxGivesWayToAWallByAHandAtMostAndComesForwardAgain()
    {
        flight = new Flight(0);
        flight.Start("ReceiveSupplies");
        Game.Step(5);
        EventManager.Trigger(Consts.EventNames.OrderRequested);
        Game.Run(seconds: 1);
        var (box, player) = (World.First<DeliveryBoxObject>()!, new Attendant(Game));
        player.Use(box);

        player.WalkTo(1.3f, 0.62f);
        // The box comes closer at the wall, from 0.95 to 0.86, which is a shift of 0.09. After
        // walking back into the aisle the full distance must return.
        Assert.Equal(0.86f, Ground.Distance(box.Object.Position, flight.Player.Object.Position), 0.01f);
        Assert.False(flight.Player.IsHoldingCart);

        player.WalkTo(0, -3);
        Game.Run(seconds: 0.5f);
        Assert.Equal(0.95f, Ground.Distance(box.Object.Position, flight.Player.Object.Position), 0.01f);
    }

    /// <summary>
    /// Seven waters and a napkin make eight orders. Without the supplies no box is unpacked, yet
    /// the same orders have to be served.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, true)]
    [InlineData(2, false)]
    public void MoreOrdersThanABoxHoldsAreAllServedWithOrWithoutTheBox(int level, bool hasSupplies)
    {
        Begin(meals: 0, waters: 7, napkins: 1, level, hasSupplies);
        Assert.Equal(8, round.Orders.Count);
        round.Orders.ForEach(round.Serve);
        round.Park<CartPushableReleaseArea>();
        // Parking the trolley ends the service, so no stock may remain ready to be taken.
        Assert.DoesNotContain(
            World.All<BaseObject>(), thing => thing is ICartServiceStock { IsCartServePickupArmed: true });
    }

    [Fact]
    public void AServiceThatIsCutShortLeavesNoOrderAndNothingInTheHands()
    {
        Begin(meals: 2, waters: 1, napkins: 0);
        round.TakeStock(OrderType.Meal);
        // The service is broken off with a meal in the hands and three guests waiting, so the
        // clean-up has to reach hands, orders and markers alike.
        TaskRunner.Instance.AbandonRunningTasks();
        Game.Step(3);

        Assert.Empty(round.Orders);
        Assert.False(Hands.IsHolding);
        Assert.All(flight.Passengers, passenger => Assert.False(passenger.IsInTask || passenger.IsOrderActive));
        Assert.DoesNotContain(new Attendant(Game).Marked, thing => thing is NPCInteractable or ServiceBox);
    }

    [Fact]
    public void TheTrolleyGoesHomeOnlyWhileNeitherItNorItsHomeIsSeen()
    {
        Begin(meals: 1, waters: 0, napkins: 0);
        round.Orders.ForEach(round.Serve);
        round.Park<CartPushableReleaseArea>();
        var trolley = World.First<FoodCartHoldableObject>()!;

        // First the trolley itself is watched and then its home. Either is enough to keep it where
        // it is, even for three seconds.
        foreach (var watched in new[] { trolley.Object.Position, trolley.FrontHomePosition })
        {
            flight.Player.LookTowards(watched + Vector3.UnitY);
            Game.Run(seconds: 3);
            Assert.False(trolley.IsAtFrontHome);
        }
        // Looking straight to the side leaves both out of view, and the trolley goes home within
        // 0.3 seconds.
        flight.Player.LookTowards(flight.Player.CameraFollowTarget.Position - Vector3.UnitX);
        Game.Run(seconds: 0.3f);
        Assert.True(trolley.IsAtFrontHome);
    }

    [Fact]
    public void ATrolleyPutHomeWhileItRollsIntoItsPlaceStaysThere()
    {
        Begin(meals: 1, waters: 0, napkins: 0);
        round.Orders.ForEach(round.Serve);
        // The walk stops as soon as the trolley is released, while it is still rolling into its
        // place. That movement must not pull it away from home afterwards.
        new Attendant(Game).WalkTo(0, -12, orUntil: () => !Hands.IsPushing);
        FoodCartHoldableObject.ReturnAllToFrontHome();
        Game.Run(seconds: 1);
        Assert.True(World.First<FoodCartHoldableObject>()!.IsAtFrontHome);
    }

    [Fact]
    public void WhatWasServedLeavesTrashAtItsSeatAndTheRestLeavesNone()
    {
        Begin(meals: 1, waters: 2, napkins: 1);
        // Meals leave no trash, which leaves the two waters and the napkin. Their seats are noted
        // before serving, while the orders still know their guests.
        var littering = round.Orders.Where(order => order is not FoodServiceRelease).ToList();
        var seats = littering.Select(order => SeatController.FromNpc(order.GetNpcInSeat())!).ToHashSet();
        round.Orders.ForEach(round.Serve);
        round.Park<CartPushableReleaseArea>();
        Assert.Equal(10, ObjectManager.Instance.GetObjectCountOfType<TrashObject>());

        round.FetchTrashTrolley();
        // Comparing sets ignores how many pieces lie at a seat. It fails if a seat is missing and
        // also if trash lies at one where a meal was served.
        Assert.Equal(seats, World.All<TrashObject>().Select(piece => piece.Seat!).ToHashSet());
        Assert.All(World.All<TrashObject>(), piece =>
            Assert.InRange(Vector3.Distance(piece.Object.Position, piece.Seat!.FoodServeAnchor!.Position), 0, 0.15f));

        // Nobody wants the trolley in the galley yet, so it waits where the aisle ends.
        new Attendant(Game).WalkTo(0, 0.5f);
        Assert.InRange(Hands.Pushing!.Object.Position.Z, 0, 0.4f);

        round.CollectTrash();
        Game.Await(flow);
        Assert.Empty(ObjectManager.Instance.GetObjectsOfType<TrashObject>());
        // Collecting counts once for a seat, not for a piece: three seats give three.
        Assert.Equal(3, flight.Books.SuccessCounts[SatisfactionType.CollectTrash]);
    }

    [Fact]
    public void ASecondFlightIsServedAlikeAfterLeavingInTheMiddleOfTheFirst()
    {
        Begin(meals: 1, waters: 2, napkins: 1);
        round.Serve(round.Orders[0]);
        round.TakeStock(OrderType.Serving);

        // The level is left with one guest served and a bottle in the hands, so anything kept in
        // static state would show up in the second flight.
        Game.GoTo(ESceneType.GameLevel);
        TaskRunner.Instance.AbandonRunningTasks();
        Game.Run(seconds: 1.1f);
        Assert.False(Hands.IsBusy);
        Assert.Empty(PassengerDrinkServeTracker.GetServedPassengers());
        flight.Board();
        // Service can begin only once everyone is seated, and boarding is played here instead of
        // being skipped.
        Game.RunUntil(() => NpcSpawner.Instance.SitEveryone, seconds: 90);

        StartService();
        Assert.Equal(4, round.Orders.Count);
        FinishService();
        Assert.Equal(3, flight.Books.SuccessCounts[SatisfactionType.CollectTrash]);
    }

    [Fact]
    public void NoFumblingWithATrolleyTrapsThePlayerOrSpoilsTheService()
    {
        Begin(meals: 2, waters: 2, napkins: 1);
        // The fixed seed makes the same moves come up in each run, so a failure can be repeated.
        var dice = new Random(5);
        for (var bout = 0; bout < 12; bout++)
        {
            Fumble(dice);
            new Attendant(Game).WalkTo(0, -4);
            // When a trolley is pushed it has to be about 1.25 ahead in the aisle. Without one the
            // difference is null and becomes -1.25, which passes, since the player may have let go
            // of it.
            Assert.InRange(Hands.Pushing?.Object.Position.Z - flight.Player.Object.Position.Z ?? -1.25f, -1.3f, -1.2f);
            // Even bouts begin near the front galley and odd ones in the aisle at Z = -8, so the
            // moves meet different obstacles.
            new Attendant(Game).WalkTo(0, bout % 2 == 0 ? 0.6f : -8);
        }
        FinishService();
    }

    void Fumble(Random dice)
    {
        Key[] keys = [GameKeys.Forward, GameKeys.Left, GameKeys.Back, GameKeys.Right, GameKeys.Take];
        for (var deed = 0; deed < 12; deed++)
        {
            var key = keys[dice.Next(keys.Length)];
            Game.Look(new(dice.Next(-700, 700), dice.Next(-60, 60)));
            // A key is held for 0.1 up to just under 0.5 seconds. Whatever it does, the player
            // must stay at the height of the floor.
            Game.Hold(key, seconds: 0.1f + dice.NextSingle() * 0.4f);
            Assert.Equal(Floor.Origin, flight.Player.Object.Position.Y, 0.01f);
        }
    }

    void FinishService()
    {
        // The steps follow the order of the flow: the trolley is parked after the last delivery,
        // and the trash trolley is fetched only then. Awaiting the flow shows that no task is left
        // open.
        round.Orders.ForEach(round.Serve);
        round.Park<CartPushableReleaseArea>();
        round.FetchTrashTrolley();
        round.CollectTrash();
        Game.Await(flow);
    }

    [Fact]
    public void WhatWasBoughtIsWhatIsUnpackedAndServed()
    {
        Begin(meals: 1, waters: 0, napkins: 0, bought: ["SupplyGourmetSteak", "SupplyBlanket"]);
        // After unpacking no delivery box may be left, and the blanket has to lie in its own place
        // at full size.
        Assert.Empty(World.All<DeliveryBoxObject>());
        var blanket = Assert.Single(ObjectManager.Instance.GetObjectsOfType<BlanketObject>()).Object;
        Assert.Equal(0, Vector3.Distance(World.First<BlanketRelease>()!.Object.Position, blanket.Position), 0.001f);
        Assert.Equal(1, blanket.LocalScale.X, 0.001f);
        var onTheTrolley = ServiceBox.For(OrderType.Meal)!.Object.GetInChildren<TierLook>()!.Object;
        // The supply that was bought decides which look is switched on. Exactly one may be active,
        // and the meal taken into the hands has to show the same one.
        Assert.Equal("Finest", Assert.Single(onTheTrolley.Children, look => look.IsActiveSelf).Name);

        round.TakeStock(OrderType.Meal);
        Assert.Equal("Finest", Hands.GetHeldObject()!.Object.GetInChildren<Model>()!.Object.Name);
    }
}

/*
 * Plays through what a seated guest does with things handed to them: meals, water, napkins,
 * special requests, the phone, cards and a sleep kit. Each test works on a flight of two guests,
 * acts on the first and uses the second, where needed, to show that a neighbour is left alone.
 * Orders and servings go through the Flight helpers, then game time is advanced and pose, held
 * props and scene objects are compared. Time moves only when a test runs or steps the game, so the
 * waits between action and check are part of what is tested.
 */
using Engine.Bodies;
using Engine.Figures;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.Service;
using Item = Sunmerra.Core.SpecialRequestItemType;

namespace Tests.Passengers;

public sealed class ServingTests : IDisposable
{
    readonly Flight flight = Flight.Seated(2);

    /// <summary>
    /// xUnit creates the class anew for each test case, so each starts with a fresh flight that has
    /// already run for one second.
    /// </summary>
    public ServingTests() => Game.Run(seconds: 1);

    GameHost Game => flight.Game;

    NpcPassenger Guest => flight.Passengers[0];

    string? Pose => Guest.Anim.Animator.Current().Id.Name;

    /// <summary>
    /// The pose alone isn't enough: a guest counts as idle only when they have also stopped
    /// consuming and hold nothing.
    /// </summary>
    bool IsIdle => Pose!.StartsWith("Idle") && !Guest.IsConsuming && Guest.Props.IsEmpty;

    public void Dispose() => flight.Dispose();

    static void Buy(string supply) => ContentManager.Instance.ForceGrant(Content.Asset<ContentSubCategorySo>(supply));

    void Order(OrderType order) => Flight.Order(Guest, order);

    SceneObject Serve(string template, OrderType order, ReleaseAreaGrid area) =>
        Flight.Serve(Guest, template, order, area);

    /// <summary>
    /// Announces the delivery first and then starts the enjoyment, since the guest's call takes no
    /// item of its own.
    /// </summary>
    void Deliver(Item item)
    {
        EventManager.Trigger(new SpecialRequestDelivered(item, Guest));
        Guest.BeginDeliveredConsume();
    }

    [Fact]
    public void OnlyTheAreasOfCurrentOrdersAreOpenAndTheyLieOnTheTray()
    {
        ReleaseAreaGrid[] areas = [Guest.NapkinServe, Guest.WaterServe, Guest.FoodServe];
        // An area counts as open only if it is active and also registered with the ObjectManager
        // under its own type, so one without the other reads as closed.
        bool[] Open() => [.. areas.Select(area =>
            area.IsActive && ObjectManager.Instance.GetObjectsOfType(area.GetType()).Contains(area))];

        // Order types are flags and can be combined. The results follow the array: napkin, water,
        // food.
        Order(OrderType.Meal | OrderType.Serving);
        Assert.Equal([false, true, true], Open());
        Assert.Equal([nameof(WaterBottleObject)], Guest.WaterServe.AllowedObjectTypeNames);
        Assert.Equal(PassengerPosture.Tray.Height, Guest.FoodServe.Object.Position.Y, 0.01f);

        // A new order replaces the former one, so water and food close again.
        Order(OrderType.Napkin);
        Assert.Equal([true, false, false], Open());
    }

    [Fact]
    public void AnOrderShowsBubbleAndGestureOnlyIfItWasAssignedAndEndsWithoutSpoilingADrink()
    {
        // Only Serving is assigned here, so the request for coffee must show nothing.
        Order(OrderType.Serving);
        Guest.RequestOrder(OrderType.Coffee);
        Assert.Equal((false, false), (Guest.BubbleController.IsShown, Guest.IsOrderActive));

        Guest.RequestOrder(OrderType.Serving);
        Game.Run(1);
        Assert.Equal(("Order", true, true), (Pose, Guest.BubbleController.Icon is not null, Guest.IsOrderActive));

        Serve("Water", OrderType.Serving, Guest.WaterServe);
        // Ending the order takes away the bubble but must leave the drinking that the serving
        // began, which is still going on four seconds later.
        Guest.ReturnToIdle();
        Game.Run(4);
        Assert.Equal(("Drink", false, false), (Pose, Guest.BubbleController.IsShown, Guest.IsOrderActive));
    }

    /// <summary>
    /// At speed 1 the bottle is taken 1.3 seconds after serving. At speed 0 the animation stands
    /// still and never reaches the grab, so the hand-over has to come by time, at 1.333 seconds.
    /// The two differ by 0.033, which is why the tolerance below is 0.03.
    /// </summary>
    [Theory]
    [InlineData(1, 1.3f)]
    [InlineData(0, 4f / 3)]
    public void TheBottleChangesHandsAtTheGrabOrElseSoonAfterAndGoesBackAtTheEnd(float animatorSpeed, float moment)
    {
        Buy("SupplyGlacialWater");
        Guest.Anim.Animator.Speed = animatorSpeed;
        var bottle = Serve("Water", OrderType.Serving, Guest.WaterServe);
        var served = Clock.Time;
        Game.RunUntil(() => Guest.Props.IsShown(Prop.WaterTier3));
        Assert.Equal(moment, Clock.Time - served, 0.03f);
        // The served bottle is hidden while its likeness is in the hand, so it is never seen
        // twice, and the neighbour doesn't start drinking.
        Assert.Equal((false, true, false), (bottle.IsActive, Guest.IsConsuming, flight.Passengers[1].IsConsuming));

        Guest.Anim.Animator.Speed = 1;
        Game.Run(20);
        // The end of the food must not end a drink.
        NpcSpawner.Instance.EndFood();
        Game.Run(1);
        Assert.Equal("Drink", Pose);
        NpcSpawner.Instance.EndDrink();
        // No time passes between the call and this check: the bottle is back at once, while the
        // pose gets up to a second to return to idle.
        Assert.True(bottle.IsActive);
        Game.RunUntil(() => IsIdle, 1);
    }

    [Fact]
    public void NobodyRaisesABottleBesideThePlayerAndElseItsWaterRunsToTheMouth()
    {
        Buy("SupplyGlacialWater");
        // False too while no bottle is in hand, because the pattern doesn't match null.
        bool IsTipped() => Guest.Props.Find(Prop.WaterTier3)?.FindDeep("tipped") is { IsActive: true };

        flight.PutPlayerAt(0, Guest.Object.Position.Z + 0.3f);
        Game.Run(1);
        Serve("Water", OrderType.Serving, Guest.WaterServe);
        // Looks at each of the 1200 frames, since a short tilt between two coarser checks would go
        // unnoticed.
        for (var frame = 0; frame < 20 * 60; frame++)
        {
            Game.Step();
            Assert.False(IsTipped());
        }

        // With the player further off the bottle may be raised. An up axis with Y below -0.2
        // points downwards, so the opening is lower than the bottom.
        flight.PutPlayerAt(0, Guest.Object.Position.Z + 4);
        Game.RunUntil(() => IsTipped() && Guest.Props.Find(Prop.WaterTier3)!.Up.Y < -0.2f, 15);
    }

    [Theory]
    [InlineData("SupplyBudgetMeal", "EatingFromHand", Prop.Hamburger)]
    [InlineData("SupplyHotMeal", "EatingFromPlate", Prop.Fork)]
    public void AMealIsEatenWithTheBeltOpenUntilTheServiceEnds(string supply, string pose, Prop held)
    {
        Buy(supply);
        var belt = Guest.SeatBelt!.Require<SeatBeltBehavior>();
        var meal = Serve("Meal", OrderType.Meal, Guest.FoodServe);
        Game.Run(12);
        // A weight of 100 is the open belt and 0 the closed one, as the check after the meal
        // shows.
        Assert.Equal((pose, true, 100), (Pose, Guest.Props.IsShown(held), belt.Weight));
        // The hamburger moves from the tray to the hand, so the sandwich on the tray is hidden.
        // The hot meal is eaten with a fork and leaves it visible.
        Assert.Equal(held != Prop.Hamburger, meal.FindDeep("sandwich")!.IsActiveSelf);

        var otherBelt = flight.Passengers[1].SeatBelt!.Require<SeatBeltBehavior>();
        // Opened for another reason than a meal, this belt must stay at 100 when the service ends.
        // Only the belt of the guest who ate closes again.
        otherBelt.AutoUnfasten();
        NpcSpawner.Instance.EndFood();
        Game.RunUntil(() => IsIdle, 1);
        Assert.Equal((false, 0, 100), (meal.IsAlive(), belt.Weight, otherBelt.Weight));
    }

    [Fact]
    public void WhoeverIsInterruptedWhileEatingGoesOnAfterwards()
    {
        Buy("SupplyHotMeal");
        Serve("Meal", OrderType.Meal, Guest.FoodServe);
        (string What, Action Begin, Action End)[] interruptions =
        [
            ("card", Guest.Payment.StartPayment, Guest.Payment.FinishPayment),
            ("cash", Guest.Payment.StartCashPayment, Guest.Payment.ExitCashPayment),
            ("injury", Guest.Emergency.PlayTurbulence, Guest.Emergency.RecoverFromFirstAid),
            ("panic", Guest.Emergency.StartPanic, Guest.Emergency.CalmDown),
            ("sickness", FeelSick, Guest.Emergency.VomitGoodEnd),
            ("call", Guest.Phone.StartPhoneAnim, Guest.Phone.EndPhoneAnim),
            ("search", Guest.Anim.PlayLostItemIdle, Guest.Serve.ReturnToIdle),
            ("seat", Guest.SeatBack!.LayDown, Guest.SeatBack.Interact),
            ("question", Guest.Serve.BeginProductRequest, Guest.Serve.ReturnToIdle),
        ];
        // One meal lasts through all the interruptions, so each has to hand back to eating before
        // the next begins. The three seconds at the top give the fork time to be in the hand
        // again.
        foreach (var (what, begin, end) in interruptions)
        {
            Game.Run(3);
            Assert.Equal((what, "EatingFromPlate", true), (what, Pose, Guest.Props.IsShown(Prop.Fork)));
            begin();
            Game.Run(1);
            Assert.Equal((what, false, false), (what, Pose == "EatingFromPlate", Guest.Props.IsShown(Prop.Fork)));
            end();
            // The endings differ in length, so this waits for the pose instead of a fixed time.
            Game.RunUntil(() => Pose == "EatingFromPlate", 15);
        }

        void FeelSick()
        {
            // The behavior is put into the profile before the sickness is started, as this guest
            // was not given it by the flight.
            Guest.RuntimeProfile = Guest.RuntimeProfile.With(NpcBehavior.Vomit);
            Guest.Emergency.StartVomiting();
        }
    }

    [Fact]
    public void TheEndOfTheServiceLetsAnInjuredGuestGoOnHurting()
    {
        Guest.Emergency.PlayTurbulence();
        Game.Run(2);
        // The pose is remembered instead of named: what matters is that ending the special
        // requests doesn't change it and doesn't make the guest idle.
        var hurting = Pose;
        NpcSpawner.Instance.EndSpecialRequests();
        Game.Run(2);
        Assert.Equal((hurting, false), (Pose, IsIdle));
    }

    /// <summary>
    /// The meal ends either in the middle of paying (false) or just after the payment was told to
    /// finish, while its last movement still plays (true). In both cases paying goes on and leads
    /// to idle, not back to the hamburger.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMealThatEndsWhileItsGuestPaysIsNotTakenUpAgain(bool isAlmostDone)
    {
        Buy("SupplyBudgetMeal");
        Serve("Meal", OrderType.Meal, Guest.FoodServe);
        Game.Run(0.5f);
        Guest.Payment.StartCashPayment();
        Game.Run(3);
        Assert.Equal((true, false), (Pose!.StartsWith("CashPayment"), Guest.Props.IsShown(Prop.Hamburger)));

        if (isAlmostDone) Guest.Payment.ExitCashPayment();
        NpcSpawner.Instance.EndFood();
        Game.Run(0.1f);
        Assert.StartsWith("CashPayment", Pose);
        if (!isAlmostDone) Guest.Payment.ExitCashPayment();
        Game.RunUntil(() => IsIdle, 5);
    }

    [Fact]
    public void AfterAMealAGuestSettlesWhereTheySitAndNotOnTheSeatPoint()
    {
        // The seat point is at 0, so a guest who settles at 0.1 has kept their own offset.
        Guest.Object.Require<PassengerSeating>().SitOffset = 0.1f;
        Serve("Meal", OrderType.Meal, Guest.FoodServe);
        Guest.EndEating();
        Game.Run(1.1f);
        Assert.Equal(0.1f, Guest.Object.LocalPosition.Z, 0.001f);
    }

    [Fact]
    public void OneNapkinOfThePileGoesToTheMouthAndBackWithoutAnybodyEndingIt()
    {
        var pile = Serve("Napkin", OrderType.Napkin, Guest.NapkinServe);
        // The place is noted before time runs, because the pile must stay put while its single
        // napkin travels to the head and back.
        var (place, napkin) = (pile.Position, pile.FindDeep("single")!);
        Game.Run(2);
        Assert.True(napkin.IsActive);
        Assert.InRange(Vector3.Distance(napkin.Position, Guest.Object.Require<Figure>().PlaceOf(Bone.Head)), 0, 0.25f);
        Assert.Equal((Guest.NapkinServe.Object, place), (pile.Parent, pile.Position));

        Game.RunUntil(() => IsIdle, 3);
        Assert.Equal((false, place), (napkin.IsActive, napkin.Position));

        // A guest with a nosebleed who gets a napkin doesn't begin the usual wiping, so nothing is
        // being consumed.
        Guest.RuntimeProfile = Guest.RuntimeProfile.With(NpcBehavior.Nosebleed);
        Serve("Napkin", OrderType.Napkin, Guest.NapkinServe);
        Assert.False(Guest.IsConsuming);
    }

    [Fact]
    public void EachSpecialRequestIsEnjoyedInItsOwnWayAndPutAwayAtTheEnd()
    {
        (Item Item, string Pose, Prop Prop)[] ways =
        [
            (Item.Coffee, "Drink", Prop.CoffeeCup), (Item.Beer, "Drink", Prop.Beer), (Item.Wine, "Drink", Prop.Wine),
            (Item.Nuts, "EatingFromBowl", Prop.Nuts), (Item.Popcorn, "EatingFromBowl", Prop.Popcorn),
            (Item.Chocolate, "EatingFromHand", Prop.Chocolate), (Item.Pillow, "PillowRest", Prop.Pillow),
            (Item.Headphones, "Listen", Prop.Headphones),
        ];
        // All of these last until they are ended, and each must return to idle within a second so
        // that the next starts with empty hands.
        foreach (var (item, pose, prop) in ways)
        {
            Deliver(item);
            Game.Run(6);
            Assert.Equal((item, pose, true, true), (item, Pose, Guest.Props.IsShown(prop), Guest.IsConsuming));
            Guest.EndSpecialRequests();
            Game.RunUntil(() => IsIdle, 1);
        }

        // The painkiller ends by itself, without a call to end it.
        Deliver(Item.Painkiller);
        Game.Run(2);
        Assert.True(Guest.Props.IsShown(Prop.Painkiller));
        Game.RunUntil(() => IsIdle, 3);

        Deliver(Item.Blanket);
        // The blanket is shown but isn't consumed, so it doesn't keep the guest busy.
        Assert.Equal((true, false), (Guest.Props.IsShown(Prop.Blanket), Guest.IsConsuming));
    }

    [Fact]
    public void TheCrosshairFindsASleeperWhereTheHeadLies()
    {
        var (shape, figure) = (Guest.Object.Require<CapsuleShape>(), Guest.Object.Require<Figure>());
        // The centre of the shape is local to the guest and has to be brought into world space
        // before it is compared with the neck. It must stay within 0.2 both sitting and asleep.
        float FromNeck() => Vector3.Distance(Guest.Object.ToWorld(shape.Center), figure.PlaceOf(Bone.Neck));

        figure.Body = Content.File<ModelFile>("people/greta");
        Game.Run(1);
        Assert.InRange(FromNeck(), 0, 0.2f);
        Guest.Sleep.FallAsleep(playSleep: true);
        Game.Run(4);
        Assert.InRange(FromNeck(), 0, 0.2f);
    }

    [Fact]
    public void TheHeadFollowsThePlayerUpTo95DegreesAndWhileAnyReasonHolds()
    {
        var (figure, seat) = (Guest.Object.Require<Figure>(), Guest.Object.Position);
        float WeightWithPlayerAt(float degrees)
        {
            // Puts the player in the aisle where the line to them makes the given angle with
            // straight ahead. For a seat 1 from the middle, 30 degrees is 1.73 ahead, 93 is 0.05
            // behind and 97 is 0.12 behind, since the tangent turns negative past 90.
            flight.PutPlayerAt(0, seat.Z + MathF.Abs(seat.X) / MathF.Tan(float.DegreesToRadians(degrees)));
            Game.Run(0.45f);
            return figure.LookWeight;
        }

        Guest.Object.Require<PassengerAttention>().Enabled = false; // They would look up by themselves too.
        Guest.HeadAim.BeginOrderPresentation();
        // The angles are tried in this order on one guest, so the weight must also come back after
        // 97. The last one leaves the player at 60 degrees for the check of the head's direction.
        Assert.Equal([1, 1, 0, 1], new[] { 30f, 93, 97, 60 }.Select(WeightWithPlayerAt));
        // The sign of the seat's side makes a turn towards the aisle positive on either side. The
        // head covers only part of the 60 degrees.
        Assert.InRange(figure.Socket(Bone.Head).Forward.Yaw() * -MathF.Sign(seat.X), 35, 55);

        // The second reason begins before the first ends. The head must keep following until both
        // are over.
        Guest.HeadAim.BeginCalmDownHeadAim();
        Guest.HeadAim.EndOrderPresentation();
        Assert.Equal(1, WeightWithPlayerAt(60));
        Guest.HeadAim.EndCalmDownHeadAim();
        Assert.Equal(0, WeightWithPlayerAt(15)); // From closer by, they would stay open to her.
    }

    [Fact]
    public void PhoneCardAndKitPlayThrough()
    {
        Guest.StartPhoneAnim();
        Game.Run(1);
        // The phone belongs in the hand next to the aisle: the right one for a guest left of it,
        // the left one otherwise.
        var aisleHand = Guest.Object.Require<Figure>().Socket(Guest.IsLeftSideOfAisle ? Bone.HandR : Bone.HandL);
        Assert.True(aisleHand.Find("Phone")?.IsActive);
        Guest.EndPhoneAnim();
        Game.RunUntil(() => IsIdle && !Guest.IsOnPhoneTask, 4);

        var card = Guest.Object.Require<ScratchCardPresentation>();
        // Set by hand, as no request was started here. The presentation has to clear it when it
        // ends, which the wait below relies on.
        Guest.IsInTask = true;
        card.ArmPendingScratchCard();
        card.BeginScratchCardPresentation(ScratchCardResult.Prize);
        Game.RunUntil(() => Pose!.StartsWith("ScratchCardGood"), 6);
        Assert.Equal((PassengerPoseOwner.ScratchCard, true), (Guest.PoseOwner, Guest.Props.IsShown(Prop.ScratchCard)));
        Game.RunUntil(() => IsIdle && !Guest.IsInTask, 4);

        var kit = Guest.Object.Require<SleepKitPresentation>();
        // Both card and kit are armed before their presentation begins.
        kit.ArmPendingSleepKit();
        kit.BeginTakeSleepKitPresentation();
        Game.RunUntil(() => Pose == "Sleep", 8);
        Assert.Equal((true, true), (Guest.Props.IsShown(Prop.SleepBand), Guest.IsSleeping));

        var wallet = new SceneObject("Wallet");
        // The callback destroys the wallet in the scene, so by the time the prop is in the hand
        // there is only one to be seen.
        Guest.Object.Require<LostItemPresentation>().ArmPendingLostItem(Prop.LostWallet, wallet.Destroy);
        Game.Run(1.6f);
        Assert.Equal((true, false), (Guest.Props.IsShown(Prop.LostWallet), wallet.IsAlive()));
    }

    [Fact]
    public void WhoeverLeavesInTheMiddleOfSomethingLeavesEmptyHanded()
    {
        Buy("SupplyBudgetMeal");
        // Phone and meal are both under way when the guest leaves, so neither may keep a prop or
        // the consuming state alive.
        Guest.StartPhoneAnim();
        Serve("Meal", OrderType.Meal, Guest.FoodServe);
        Game.Run(0.5f);
        Guest.LeftThePlane(isEnd: true);
        Game.Run(2.5f);
        Assert.Equal((true, false), (Guest.Props.IsEmpty, Guest.IsConsuming));
        // After 2.5 seconds the guest may still be getting up or already be walking.
        Assert.Matches("StandUp|Walk", Pose);
    }
}

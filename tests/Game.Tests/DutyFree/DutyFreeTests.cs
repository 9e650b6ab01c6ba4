/*
 * Plays the duty-free sale through both of its halves: serving the product, then taking the money
 * by card terminal or in cash. Most tests call SellToAll, which serves three customers and starts
 * the payment task, and then OpenNumpad, which asks the one who pays by card. From there they type
 * a price, cut the payment short or hide the terminal. AssertAllIsOver checks that no lock, prop
 * or waiting guest is left behind. The products come out of the slot on the table, which tests may
 * move, empty or replace.
 */
using Engine.Figures;
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.DutyFree;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Tests.Requests;

namespace Tests.DutyFree;

public sealed class DutyFreeTests : IDisposable
{
    const DutyFreeProductType Perfume = DutyFreeProductType.Perfume;

    /// <summary>
    /// The test framework creates a new instance for each test case, so flight and tasks are never
    /// shared between them.
    /// </summary>
    readonly RequestFlight flight = new(new() { DutyFreeCustomerCount = 3 });
    readonly DutyFreePaymentTask paying = new();

    /// <summary>Sells nothing but perfume, at the default price of 8.99.</summary>
    readonly DutyFreeServeTask serving = Selling(Perfume);

    GameHost Game => flight.Game;

    /// <summary>
    /// Created at first use, since a field's initializer could not refer to Game.
    /// </summary>
    ScreenDriver Screen => field ??= new(Game);

    /// <summary>
    /// Looked up anew at each use, so it follows the table when a test replaces it.
    /// </summary>
    static DutyFreeProductSlot Slot => DutyFreeTableRoot.Instance!.GetSlot(Perfume)!;

    [Fact]
    public void OfThreeCustomersOnePaysByCardAndTwoInCash()
    {
        float money = Game.Data.CurrentMoney;
        var customers = SellToAll();
        Assert.Equal(0, Slot.AvailableStock);
        Assert.Equal(2, customers.Count(guest => guest.Props.IsShown(Prop.Cash)));

        OpenNumpad();
        // The keys fill the price from its last digit, so 8, 9, 9 makes 8.99.
        foreach (var key in (string[])["Key8", "Key9", "Key9", "KeyEnter"]) Screen.Press(key);
        Game.Run(5.5f);
        // The card payment holds the player in place for more than 5.5 seconds after Enter, and
        // has let go by 6.9.
        Assert.True(InputLocks.IsLocked(Controls.Feet));
        Game.Run(1.4f);
        Assert.False(PosController.Current!.PaymentInProgress);
        // The card payer's point is switched off by now, which leaves the two who hold out cash.
        foreach (var guest in customers.Where(guest => guest.PaymentPoint.Enabled)) Ask(guest);

        // Each price of 8.99 is booked as 9, so three sales make 27.
        Assert.Equal((money + 27, 27), (Game.Data.CurrentMoney, RequestFlight.Earned("Perfume")));
        AssertAllIsOver();
    }

    [Fact]
    public void WhoeverLooksAtTheMoneyThatIsHeldOutCanTakeIt()
    {
        foreach (var guest in SellToAll().Where(guest => guest.Props.IsShown(Prop.Cash)))
        {
            flight.StandBy(guest);
            Game.Run(1);
            ObjectManager.Instance.FirstPersonController!.LookTowards(guest.Props.Find(Prop.Cash)!.Position);
            Game.Step(2);
            // The money in the guest's hand must not get in the way of the payment point when the
            // player looks straight at it.
            Assert.Equal(guest.PaymentPoint, Interactor.Instance.Current);
        }
    }

    [Theory]
    [InlineData(-11.5f, true)]
    [InlineData(0.5f, false)]
    public void CustomersTurnRoundToATableThatComesFromBehind(float playerAt, bool turnsRound)
    {
        ObjectManager.Instance.FirstPersonController!.Object.Position = new(0, 0, playerAt);
        flight.Start(serving);
        Game.Run(1.5f);

        // A guest may turn to either side; which one doesn't matter here.
        StateId[] turned = [PassengerStates.OrderBack.Left, PassengerStates.OrderBack.Right];
        Assert.All(flight.Asking, guest => Assert.Equal(turnsRound, turned.Any(guest.Anim.IsBoundFor)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void SunglassesGoFromHandToHandAndOnToTheFaceWhereverTheTableIs(float ahead)
    {
        flight.Start(Selling(DutyFreeProductType.Sunglasses));
        var guest = flight.Asking[0];
        flight.StandBy(guest);
        var (table, player) = (DutyFreeTableRoot.Instance!, ObjectManager.Instance.FirstPersonController!.Object);
        table.Object.Position = player.Position + new Vector3(0, 0, ahead);
        // Listed before the sale, because the sold pair leaves the slot for the guest's hand and
        // would be missing afterwards.
        var pairs = table.GetSlot(DutyFreeProductType.Sunglasses)!.Object.Children.ToList();

        flight.Press(GameKeys.Take, guest.Interactable);
        var sold = pairs.Single(pair => pair.Parent == guest.AisleHand);
        bool isBrought = false;
        Game.RunUntil(() =>
        {
            // Remembers whether any active crew hand came close to the pair in some frame, as the
            // hand is gone again by the end.
            isBrought |= World.All<CrewHand>().Any(hand => hand.IsActive && AreClose(hand.Object, sold));
            return guest.Props.IsShown(Prop.Glasses);
        }, seconds: 1.2f);

        // Checked in the very frame in which the worn glasses appear: the hand has to be at the
        // face by then, or the pair would seem to jump.
        Assert.True(isBrought && AreClose(guest.AisleHand, guest.Props.Find(Prop.Glasses)!));

        static bool AreClose(SceneObject one, SceneObject other) =>
            Vector3.Distance(one.Position, other.Position) < 0.25f;
    }

    [Fact]
    public void TheTerminalTakesOnlyTheListedPriceAndTrainingAddsToIt()
    {
        // An effect above 0.1 is needed to show after rounding: 8.99 alone is booked as 9, while
        // with a tenth more it is 9.89 and booked as 10.
        var skill = Content.AssetsIn<SkillSo>().OfType<EffectSkillSo>()
            .First(skill => skill is { EffectType: SkillEffectType.DutyFreeEarningPercent, EffectValue: > 0.1f });
        SaveGameBridge.Data!.OwnedSkills.Add(skill.SkillID);
        SellToAll();
        OpenNumpad();
        Legibility.AssertHolds(Screen);

        // One cent too little is refused, and so is the rounded 9.00. The last entry has eight
        // digits, of which only the first six are kept: 899000, shown as 8990.00.
        foreach (var (typed, shown) in ((string, string)[])
                 [("8", "0.08$"), ("89", "0.89$"), ("898", "8.98$"), ("9.00", "9.00$"), ("89900000", "8990.00$")])
        {
            Screen.Press("KeyCancel");
            Type(typed);
            Game.Tap(Key.Enter);
            Game.Run(0.7f);
            var display = Screen.Find<Label>("DisplayText");
            Assert.Equal((shown, Color.Hex(0xFF0000)), (display.Text, display.Color));
        }
        Assert.Equal(0, RequestFlight.Earned("Perfume"));

        // A refused entry stays editable. Taking three digits off 899000 leaves 899, which is the
        // listed price.
        for (int digit = 0; digit < 3; digit++) Game.Tap(Key.Backspace);
        Game.Tap(Key.Enter);

        var booked = Maths.RoundToInt(8.99f * (1 + skill.EffectValue));
        Assert.Equal((booked, false), (RequestFlight.Earned("Perfume"), Screen.IsShown("Numpad")));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void APaymentThatIsCutShortSetsEverybodyFree(bool isCharged, bool isForced)
    {
        SellToAll();
        OpenNumpad();
        Type("899");
        if (isCharged) Game.Tap(Key.Enter);
        // One second is well within the time a card payment takes, so the charged cases are
        // interrupted midway.
        Game.Run(1);

        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        else TaskRunner.Instance.AbandonRunningTasks();

        AssertAllIsOver();
        // The sale is booked if Enter was pressed with the right price, however the task ends.
        // Digits that were only typed earn nothing.
        Assert.Equal(isCharged ? 9 : 0, RequestFlight.Earned("Perfume"));
    }

    [Fact]
    public void ATerminalThatIsHiddenInMidPaymentStillCompletesIt()
    {
        SellToAll();
        var payer = OpenNumpad();
        Type("899");
        Game.Tap(Key.Enter);

        PosController.Current!.Object.SetActive(false);

        // No time passes between hiding and checking, so the payment has to be completed, and the
        // locks released, by the hiding itself.
        Assert.Equal((false, Controls.None), (payer.PaymentPoint.Purchase!.NeedsPayment, InputLocks.Locked));
    }

    [Fact]
    public void ATerminalThatIsHiddenBeforeThePriceIsInLetsTheCustomerBeAskedAgain()
    {
        SellToAll();
        var payer = OpenNumpad();

        PosController.Current!.Object.SetActive(false);
        // Nothing was charged yet, so the guest is marked again and the whole payment can start
        // over.
        Assert.Equal((true, Controls.None), (payer.PaymentPoint.IsMarked, InputLocks.Locked));
        OpenNumpad();
        Type("899");
        Game.Tap(Key.Enter);

        Assert.Equal(9, RequestFlight.Earned("Perfume"));
    }

    [Fact]
    public void NeitherALostProductNorAnEmptySlotHoldsTheSaleUp()
    {
        flight.Start(serving);
        var (customers, units) = (flight.Asking, Slot.Object.Children.ToList());

        flight.Attend(customers[0]);
        // This destroys the unit that was just sold to the first customer as well as those still
        // in the slot. The other two customers then find it empty.
        units.ForEach(unit => unit.Destroy());
        Game.Step(2);
        customers.Skip(1).ToList().ForEach(flight.Attend);

        // Only the first sale counts, and the two that could not be served are not held against
        // the player.
        Assert.Equal((1, 0), RequestFlight.Tally(SatisfactionType.DutyFree));
        AssertAllIsOver();
    }

    [Fact]
    public void ASceneWithoutATableGetsAPlainOneWithEightOfEach()
    {
        DutyFreeTableRoot.Instance!.Object.Destroy();
        // The old table has to be gone before the bootstrap looks for one.
        Game.Step();
        new SceneObject("Shop").Add<DutyFreeStationBootstrap>();

        // Counts the units that reach their goal, not those taken; the second after each gives it
        // time to arrive. The loop ends when the slot has nothing more to give.
        int arrived = 0;
        while (DutyFreeTableRoot.Instance!.TryConsumeForCustomer(Perfume, Slot.Object, () => arrived++)) Game.Run(1);

        Assert.Equal(8, arrived);
        Assert.DoesNotContain(Slot.Object.Children, child => child.IsActiveSelf);
    }

    public void Dispose() => flight.Dispose();

    /// <summary>
    /// A catalogue with one product makes sure that all customers want the same thing, and leaves
    /// its price at the default.
    /// </summary>
    static DutyFreeServeTask Selling(DutyFreeProductType type) => new()
    {
        ProductCatalog = new()
        {
            Products = [new() { ProductType = type, ManifestSubKey = $"{type}", BubbleIcon = Sprite.Named("gem") }],
        },
    };

    /// <summary>
    /// Serves the three customers and starts the payment. The wait of zero length runs in between
    /// to reset the payment, so it has to come before the paying task. The customers are returned
    /// because they are no longer asking by then.
    /// </summary>
    List<NpcPassenger> SellToAll()
    {
        flight.Start(serving);
        var customers = flight.Asking;
        customers.ForEach(flight.Attend);
        Game.RunUntil(() => flight.HasEnded(serving), seconds: 1);
        Assert.Equal((3, 0), RequestFlight.Tally(SatisfactionType.DutyFree));
        flight.Start(new WaitTask { ResetDutyFreePayment = true, WaitDuration = 0 });
        flight.Start(paying);
        return customers;
    }

    /// <summary>
    /// Needs SellToAll to have run, and fails unless exactly one passenger pays by card. The half
    /// second lets the numpad open before keys are pressed.
    /// </summary>
    NpcPassenger OpenNumpad()
    {
        var payer = Assert.Single(flight.Passengers, guest => guest.PaymentPoint.Purchase is { PaysByCard: true });
        Ask(payer);
        Game.Run(0.5f);
        return payer;
    }

    /// <summary>
    /// Feeds characters as from a keyboard, unlike the buttons on the screen; the step is needed
    /// for them to be read.
    /// </summary>
    void Type(string text)
    {
        Game.Feed.Type(text);
        Game.Step();
    }

    /// <summary>
    /// The same key serves card and cash: it opens the numpad for the one and takes the money from
    /// the other.
    /// </summary>
    void Ask(NpcPassenger guest)
    {
        flight.StandBy(guest);
        flight.Press(GameKeys.Take, guest.PaymentPoint);
    }

    /// <summary>
    /// Holds as well where the payment was never started, since a task that isn't running counts as
    /// ended. The four seconds give the guests time to settle and put their props away.
    /// </summary>
    void AssertAllIsOver()
    {
        Game.Run(4);
        Assert.True(flight.HasEnded(serving) && flight.HasEnded(paying));
        Assert.Equal((Controls.None, false), (InputLocks.Locked, Screen.IsShown("Numpad")));
        Assert.Empty(flight.Asking);
        Assert.All(flight.Passengers, guest => Assert.True(guest.IsFreeForTask && guest.Interactable.Enabled));
        Assert.DoesNotContain(flight.Passengers,
            guest => guest.Props.IsShown(Prop.Cash) || guest.Props.IsShown(Prop.CreditCard));
    }
}

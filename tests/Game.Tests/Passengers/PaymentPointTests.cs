/*
 * Checks how guests pay and how the traveller at the desk reacts: cash, a card terminal that
 * refuses once, and points that must ignore a second press. Owe() gives the guest something to pay
 * for and opens the payment point; the tests then press the key or call Interact and read the
 * money, the bookings and the counters. Purchase and Terminal are small components that take the
 * place of the goods and the card reader.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.DutyFree;
using Sunmerra.Flow;
using Sunmerra.Gate;
using Sunmerra.Passengers;
using Tests.Requests;

namespace Tests.Passengers;

public sealed class PaymentPointTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so every test has a flight of its own
    /// and Dispose closes it.
    /// </summary>
    readonly RequestFlight flight = new(new());

    NpcPassenger Guest => flight.Passengers[0];

    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    public void CashIsPaidWithOnePressAndBookedRoundedToEven(float price, int booked)
    {
        var money = flight.Game.Data.CurrentMoney;
        Owe(price, paysByCard: false);
        Guest.Payment.StartCashPayment();

        flight.Press(GameKeys.Take, Guest.PaymentPoint);
        // The second tap must not pay again, or the money below would be too high by one price.
        flight.Game.Tap(GameKeys.Take);

        // Rounding goes to the even neighbour at a half: 2.5 is booked as 2 and 3.5 as 4.
        Assert.Equal(MathF.Round(money + price), flight.Game.Data.CurrentMoney);
        Assert.Equal(booked, RequestFlight.Earned("Perfume"));
        flight.Game.RunUntil(() => Guest.Props.IsEmpty, seconds: 1);
    }

    [Fact]
    public void ACardPaymentStartsOnceAndCanBeTriedAgainIfTheTerminalRefuses()
    {
        // The cabin's own terminal has to go first, so that the payment point finds the one that
        // counts attempts.
        PosController.Current!.Object.Destroy();
        var terminal = new SceneObject("Terminal").Add<Terminal>();
        var paid = 0;
        Guest.PaymentPoint.PaymentCompleted += () => paid++;
        Owe(9, paysByCard: true);

        flight.Press(GameKeys.Take, Guest.PaymentPoint);
        flight.Press(GameKeys.Take, Guest.PaymentPoint);
        Guest.PaymentPoint.Interact();
        // The first press is refused, the second is accepted, and Interact during the running
        // payment adds no third attempt. Nothing is paid until the terminal reports the end.
        Assert.Equal((2, 0), (terminal.Attempts, paid));

        terminal.Complete!();
        // Closing after the payment must not report it a second time, and it hands the guest's
        // ordinary point back.
        Guest.PaymentPoint.Close();
        Assert.Equal((1, true), (paid, Guest.Interactable.Enabled));
    }

    [Fact]
    public void OnlyTheTravellerAtTheDeskReactsAndOnlyOnce()
    {
        var point = Guest.Object.Add<NPCAirport>();
        var (uses, checks) = (0, 0);
        point.OnInteract += _ => uses++;
        point.TicketChecked += _ => checks++;
        // An active type alone is not enough: the point stays unmarked and ignores Interact until
        // EnableInteract is called.
        TaskManager.Instance.RegisterActiveTaskType(typeof(NPCAirport));
        point.Interact();
        Assert.Equal((0, false), (uses, point.IsMarked));

        point.EnableInteract();
        flight.StandBy(Guest);
        flight.Press(GameKeys.Take, point);
        flight.Game.Tap(GameKeys.Take);

        Assert.Equal((1, 1, true), (uses, checks, Guest.Props.IsShown(Prop.Ticket)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATaskThatOnlyPlacesBoxesLeavesAPaymentPointAsking(bool placesBoxes)
    {
        Guest.Object.Add<Purchase>();
        Guest.PaymentPoint.Open();
        var task = new InteractObjectTask { PlaceServiceBox = placesBoxes, Delay = 0 };
        task.SetRuntimeParameters(nameof(NPCObject), count: 1);
        flight.Start(task);

        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        flight.Game.Step(2);

        // Completing the task normally clears the mark. A task that places boxes must leave it,
        // because the guest still has to pay.
        Assert.Equal(placesBoxes, Guest.PaymentPoint.IsMarked);
        Assert.False(TaskManager.Instance.IsObjectTypeActive(typeof(NPCObject)));
    }

    public void Dispose() => flight.Dispose();

    /// <summary>
    /// The price is set before the point opens, and the player is brought to the guest last, when
    /// the point is ready to be aimed at.
    /// </summary>
    void Owe(float price, bool paysByCard)
    {
        var purchase = Guest.Object.Add<Purchase>();
        (purchase.Pricing, purchase.PaysByCard) = (new(price, "Perfume", "Perfume", null), paysByCard);
        Guest.PaymentPoint.Open();
        TaskManager.Instance.RegisterActiveTaskType(typeof(NPCObject));
        flight.StandBy(Guest);
    }

    sealed class Purchase : Component, IPurchase
    {
        public bool NeedsPayment => true;

        public bool PaysByCard { get; set; }

        public PosPaymentPricing? Pricing { get; set; }

        public Sprite? HoldIcon => null;

        public void ResetForSpawn() { }
    }

    /// <summary>Refuses the first attempt.</summary>
    sealed class Terminal : Component, IPaymentTerminal
    {
        public int Attempts { get; private set; }

        public Action? Complete { get; private set; }

        public bool TryStartPayment(NpcPassenger guest, PosPaymentPricing? price, Action onStart, Action<bool> onEnd)
        {
            // Kept even when the attempt is refused; the test calls it later to end the payment
            // successfully.
            Complete = () => onEnd(true);
            // Counts first and compares then: attempt 1 gives false, attempt 2 and later ones
            // true.
            return ++Attempts > 1;
        }
    }
}

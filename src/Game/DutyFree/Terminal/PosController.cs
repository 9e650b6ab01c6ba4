using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

/// <summary>
/// The player's card terminal, whose object is active only during a payment: the player types the price, and the
/// terminal goes out to the card and comes back with a receipt.
/// </summary>
public sealed class PosController : Component, IPaymentTerminal
{
    const float ReachSeconds = 1, ReadSeconds = 2, ReturnSeconds = 2.5f, StowSeconds = 1, LastLookSeconds = 0.5f;

    /// <summary>Seconds into the way back at which the receipt begins.</summary>
    const float PrintDelay = 0.9f;

    /// <summary>
    /// Metres by which the player stands ahead of the payer. From an aisle seat the card comes right out into the
    /// aisle, where it would lie under her chin; further in, the row ahead would hide it.
    /// </summary>
    const float AheadOfAisleSeat = 0.95f, AheadOfOthers = 0.35f;

    /// <summary>Degrees below the horizon at which the view is held.</summary>
    [Authored] float paymentCameraPitch = 45;

    /// <summary>Seconds in which it gets there.</summary>
    [Authored(Min = 0)] float paymentCameraAlignDuration = 0.4f;

    /// <summary>Dollars of a payment that names no price.</summary>
    [Authored(Min = 0)] float basePrice = 8.99f;

    /// <summary>Where it reads a card, from the card and as the player faces it: to the right, up and ahead.</summary>
    [Authored] Vector3 payOffset = new(0, -0.09f, -0.13f);

    /// <summary>How it is turned there, in degrees.</summary>
    [Authored] Vector3 payRotation = new(-15, 0, 0);

    [Child] PosDevice device = null!;

    Scope? payment;

    /// <summary>The terminal of the player.</summary>
    public static PosController? Current => World.First<PosController>(includeInactive: true);

    public bool PaymentInProgress => payment is not null;

    bool IPaymentTerminal.TryStartPayment(
        NpcPassenger passenger, PosPaymentPricing? pricing, Action onStarted, Action<bool> onEnded) =>
        BeginPayment(passenger, pricing, onStarted, onEnded);

    /// <inheritdoc cref="IPaymentTerminal.TryStartPayment"/>
    public bool BeginPayment(NpcPassenger passenger, PosPaymentPricing? pricing, Action onStarted, Action<bool> onEnded)
    {
        if (PaymentInProgress || ObjectManager.Instance.FirstPersonController is not { } player) return false;
        if (World.First<PosNumpad>(includeInactive: true) is not { } numpad) return false;

        var scope = payment = new Scope();
        scope.Add(() => payment = null);
        Object.SetActive(true);
        scope.Add(() => this.IfAlive()?.Object.SetActive(false));
        device.Raise();
        IPlayerDisplay.Current?.SetFlightInfoVisible(false);
        scope.Add(() => IPlayerDisplay.Current?.SetFlightInfoVisible(true));

        var price = pricing ?? new(basePrice, "", CardSale.Coffee, null);
        var sale = new Sale(player, passenger, price, onStarted, HoldStill(player, scope));
        HostessPassengerAlign.Play(player, passenger, z: PlaceBefore(passenger));
        passenger.HeadAim.Glance(float.PositiveInfinity);
        scope.Add(() =>
        {
            if (!passenger.IsAlive()) return;
            passenger.HeadAim.LookAwayIn(LastLookSeconds);
            if (sale.IsBooked) passenger.Payment.FinishPayment();
            onEnded(sale.IsBooked);
        });
        OpenNumpad(numpad, sale, scope);
        return true;
    }

    /// <summary>Ends a payment where it is. One whose money has been taken is reported as complete.</summary>
    public void PutAway() => payment?.Dispose();

    protected override void OnEnable() => EventManager.Subscribe<SceneLoadedEvent>(_ => PutAway(), WhileEnabled);

    protected override void OnDisable() => PutAway();

    /// <summary>Takes the player over, and answers the scope whose end sets her free.</summary>
    Scope HoldStill(FirstPersonController player, Scope atLatest)
    {
        var stillness = new Scope();
        atLatest.Add(stillness.Dispose);
        InputLocks.Hold(stillness, Controls.Body);
        player.BeginForcedCameraPitch(paymentCameraPitch, paymentCameraAlignDuration);
        stillness.Add(player.EndForcedCameraPitch);
        return stillness;
    }

    void OpenNumpad(PosNumpad numpad, Sale sale, Scope scope)
    {
        var typing = new Scope();
        scope.Add(typing.Dispose);
        numpad.Object.SetActive(true);
        numpad.Setup(sale.Price.BasePrice, sale.Price.DisplayName, sale.Price.ProductIcon);
        numpad.OnAccepted += Accept;
        numpad.KeyPressed += Echo;
        typing.Add(() =>
        {
            numpad.OnAccepted -= Accept;
            numpad.KeyPressed -= Echo;
            numpad.IfAlive()?.Object.SetActive(false);
        });

        void Echo(string key) => device.Press(key, numpad.Entry);

        void Accept(float amount)
        {
            typing.Dispose();
            SubmitPayment(amount, sale, scope);
        }
    }

    void SubmitPayment(float amount, Sale sale, Scope scope)
    {
        CardSale.Book(amount, sale.Price.ManifestSubKey, sale.Payer);
        sale.IsBooked = true;
        device.Show($"{amount:F2}$", "Tap card");
        sale.OnStarted();
        sale.Payer.ShowGoodEmoji();
        var rest = new Pose(Object.LocalPosition, Object.LocalRotation);
        var sequence = BuildPaySequence(sale, rest).OnComplete(PutAway);
        scope.Add(() =>
        {
            sequence.Kill();
            (Object.LocalPosition, Object.LocalRotation) = rest;
        });
    }

    Sequence BuildPaySequence(Sale sale, Pose rest)
    {
        var sequence = new Sequence(this);
        HostessPassengerAlign.Kill();
        HostessPassengerAlign.AppendMove(
            sequence, sale.Player, sale.Payer, HostessPassengerAlign.DefaultDuration, z: PlaceBefore(sale.Payer));

        var (eyes, watched) = (sale.Player.CameraFollowTarget, Vector3.Zero);
        sequence.Call(() => watched = eyes.Position + eyes.Forward)
            .Append(Tween.Progress(this, ReachSeconds, share => HoldOut(sale, rest, watched, share))
                .Eased(Ease.InOutSine));

        float arrival = sequence.Duration, departure = arrival + ReadSeconds;
        device.AppendReading(sequence, ReadSeconds);
        return sequence
            .Insert(arrival, Tween.Progress(this, ReadSeconds, _ => HoldOut(sale, rest, watched, 1)))
            .Insert(departure, Object.TweenLocalMove(rest.Position, ReturnSeconds).Eased(Ease.InOutSine))
            .Insert(departure, Object.TweenLocalRotation(rest.Rotation, ReturnSeconds).Eased(Ease.InOutSine))
            .CallAt(departure + PrintDelay, device.ReceiptStarted)
            .Call(sale.Stillness.Dispose)
            .Append(device.Lower(StowSeconds));
    }

    /// <summary>Where along the aisle somebody stands who sees both the payer's face and the card.</summary>
    static float PlaceBefore(NpcPassenger payer) =>
        payer.Object.Position.Z + (payer.IsNextToAisle ? AheadOfAisleSeat : AheadOfOthers);

    /// <summary>The card is on the move, so eyes and terminal make for where it is in each frame.</summary>
    void HoldOut(Sale sale, Pose rest, Vector3 watchedBefore, float share)
    {
        var face = sale.Payer.Object.Require<Figure>().PlaceOf(Bone.Head);
        var card = sale.Payer.Payment.Card?.Position ?? face;
        sale.Player.LookTowards(Vector3.Lerp(watchedBefore, (card + face) / 2, share));

        var (hand, facing) = (Object.Parent!, sale.Player.Object.Rotation);
        Object.SetPose(
            Vector3.Lerp(hand.ToWorld(rest.Position), card + facing.Turn(payOffset), share),
            Quaternion.Slerp(hand.Rotation * rest.Rotation, facing * Rotations.Euler(payRotation), share));
    }

    readonly record struct Pose(Vector3 Position, Quaternion Rotation);

    sealed record Sale(
        FirstPersonController Player, NpcPassenger Payer, PosPaymentPricing Price, Action OnStarted, Scope Stillness)
    {
        public bool IsBooked { get; set; }
    }
}

using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Passengers;

/// <summary>
/// A passenger's payment point. It shares shape, marker and outline with their <see cref="NPCInteractable"/>, and is
/// enabled in its place while they owe money.
/// </summary>
public sealed class NPCObject : InteractableObject, IPaymentPoint
{
    bool paymentInProgress;

    /// <summary>Raised when the money is in, by card or in cash.</summary>
    public event Action? PaymentCompleted;

    /// <summary>The passenger whom it belongs to.</summary>
    public NpcPassenger Passenger => field ??= Object.Require<NpcPassenger>();

    /// <summary>What they have bought, if anything.</summary>
    public IPurchase? Purchase => Object.Get<IPurchase>();

    protected override ESoundType DefaultPrimarySound => ESoundType.TakePaper;

    /// <summary>Takes over from the passenger's usual point, if they have something to pay for.</summary>
    public void Open()
    {
        if (Purchase is not { NeedsPayment: true }) return;
        (Passenger.Interactable.Enabled, Enabled) = (false, true);
        (IsInteractionAvailable, paymentInProgress, InteractionText) = (true, false, EInteractionText.GetPayment);
        SetInteractionColliderEnabled(false);
        Object.Layer = Layer.Interactable;
        ObjectManager.Instance.RegisterObject(this);
    }

    /// <summary>Hands back to the usual point.</summary>
    public void Close()
    {
        if (!Enabled) return;
        (Passenger.Interactable.Enabled, Enabled) = (true, false);
        DisableIndicator();
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
    }

    /// <summary>The price of their product, paid or not.</summary>
    public bool TryGetDutyFreePaymentBaseAmount(out float amount)
    {
        var pricing = Purchase?.Pricing;
        amount = pricing?.BasePrice ?? 0;
        return pricing is not null;
    }

    public override void Initialize()
    {
        base.Initialize();
        Marker.HasBubble = false;
        EnableIndicator();
        Passenger.Serve.EndDrinking();
    }

    public override Sprite? GetInteractionHoldIconOverride() =>
        Purchase?.HoldIcon ?? IconLibrarySo.Get(GameIconId.DutyFree, IconVariant.White);

    public override void Interact()
    {
        if (paymentInProgress) return;
        var pricing = Purchase is { NeedsPayment: true } owed ? owed.Pricing : null;
        if (Purchase is { NeedsPayment: true, PaysByCard: false }) CompleteCashPayment(pricing);
        else if (World.First<IPaymentTerminal>(includeInactive: true) is { } terminal) PayByCard(terminal, pricing);
        else Log.Error("[NPCObject] PosController not found; payment cannot start.");
    }

    // Only open points are registered, so that a task which lights the class lights nobody who owes nothing.
    protected override void OnCreate() => Enabled = false;

    void PayByCard(IPaymentTerminal terminal, PosPaymentPricing? pricing)
    {
        paymentInProgress = true;
        Dispose();
        if (!terminal.TryStartPayment(Passenger, pricing, Passenger.Payment.StartPayment, OnEnded)) AskAgain();

        void OnEnded(bool isPaid)
        {
            if (isPaid) OnPaymentCompleted();
            else AskAgain();
        }
    }

    void AskAgain()
    {
        paymentInProgress = false;
        SetInteractionColliderEnabled(true);
        EnableIndicator();
    }

    void CompleteCashPayment(PosPaymentPricing? pricing)
    {
        Passenger.Payment.ExitCashPayment();
        if (pricing is var (price, key, _, _))
        {
            DataManager.Instance.MoneyUpdated(price);
            if (key.Length > 0)
                FlightEndSummaryTracker.Instance.RecordEarningEvent(
                    EarningType.DutyFreeSales, key, Maths.RoundToInt(price), EarningRowHighlightType.SpecialRequest);
        }
        OnPaymentCompleted();
    }

    void OnPaymentCompleted()
    {
        paymentInProgress = false;
        if (TryGetDutyFreePaymentBaseAmount(out float amount)) Passenger.CashEffect.Play(amount);
        PaymentCompleted?.Invoke();
        Interact(playFeedback: true);
    }
}

using Engine.Bodies;
using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Holding out a card or banknotes, with the hand that is nearer to the aisle.</summary>
public sealed class PaymentPresentation : Presentation
{
    /// <summary>The side on which the cash is held out, so that it is let go of on the same.</summary>
    bool? cashPaymentRightHand;

    /// <summary>The card, from when it is first held out. A terminal goes to it.</summary>
    public SceneObject? Card { get; private set; }

    /// <summary>Holds the card out.</summary>
    public void StartPayment()
    {
        bool rightHand = Owner.UsesRightHandPaymentCard;
        Owner.Anim.PlayPayment(rightHand);
        Card = Props.Show(Prop.CreditCard, mirrored: !rightHand);
    }

    /// <summary>Called by the clip as the card touches the terminal.</summary>
    public void PayMoment() => ESoundType.CreditCardBeep.Play();

    /// <summary>Puts the card away.</summary>
    public void FinishPayment()
    {
        Props.Hide(Prop.CreditCard);
        Rest();
    }

    /// <summary>Holds the banknotes out.</summary>
    public void StartCashPayment()
    {
        Halt();
        bool rightHand = Owner.UsesRightHandPaymentCard;
        cashPaymentRightHand = rightHand;
        Owner.Anim.PlayCashPayment(rightHand);
        var cash = Props.Show(Prop.Cash, mirrored: !rightHand);

        // The player looks at what she takes, and not at whose it is.
        cash.Layer = Layer.Interactable;
        if (cash.Get<SphereShape>() is null) cash.Add<SphereShape>(shape => shape.Radius = 0.09f);
    }

    /// <summary>Lets the player have them, and sits back.</summary>
    public void ExitCashPayment()
    {
        bool rightHand = cashPaymentRightHand ?? Owner.UsesRightHandPaymentCard;
        Owner.Anim.PlayCashPaymentExit(rightHand);
        if (IsActive) Play(SitBack(PassengerStates.CashPaymentExit.For(rightHand)));
        else Cancel();
    }

    /// <summary>Called by the clip as the hand opens.</summary>
    public void LetGoOfCash()
    {
        if (Props.Find(Prop.Cash) is { } cash) PlayerHands.Instance.Receive(cash);
        Props.Hide(Prop.Cash);
    }

    protected override void CleanUp()
    {
        cashPaymentRightHand = null;
        Props.Hide(Prop.CreditCard, Prop.Cash);
    }

    IEnumerator<Wait> SitBack(StateId exit)
    {
        bool isFree = Owner is { IsSitting: true, PoseOwner: PassengerPoseOwner.None };
        yield return Wait.For(isFree ? Owner.Anim.CrossFadeToRandomIdleFromState(exit) : Owner.Anim.OneCycleOf(exit));
        if (!isFree) Rest();
        CleanUp();
    }

    /// <summary>A pose that another activity owns stays.</summary>
    void Rest()
    {
        if (!Owner.HoldsExclusivePose) ReturnToRest();
    }

    // Nothing here calls what follows.

    /// <summary>Pockets them and sits back at once.</summary>
    public void FinishCashPayment()
    {
        Cancel();
        Rest();
    }
}

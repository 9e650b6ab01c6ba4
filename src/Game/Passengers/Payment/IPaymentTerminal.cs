namespace Sunmerra.Passengers;

/// <summary>The player's card reader.</summary>
public interface IPaymentTerminal
{
    /// <summary>Begins a card payment; false when it cannot now.</summary>
    /// <param name="passenger">Who pays.</param>
    /// <param name="pricing">For what; without one the terminal charges its standard price.</param>
    /// <param name="onStarted">Called when the passenger is to hold out the card.</param>
    /// <param name="onEnded">Called once, however the payment ends, with whether the money is in.</param>
    bool TryStartPayment(NpcPassenger passenger, PosPaymentPricing? pricing, Action onStarted, Action<bool> onEnded);
}

namespace Sunmerra.Passengers;

public sealed partial class NpcPassenger
{
    /// <summary>Whether the bag is in the hand.</summary>
    public bool IsHoldingSuitcase => false; // JOIN(figures): suitcase.IsHoldingSuitcase

    /// <summary>Whether the phone is out.</summary>
    public bool IsOnPhoneTask => false; // JOIN(figures): presentations.IsOnPhoneTask

    /// <summary>Whether the passenger is asking for something right now.</summary>
    public bool IsOrderActive => false; // JOIN(figures): headAim.IsOrderActive

    /// <summary>Whether the passenger is busy with something that was served.</summary>
    public bool IsConsuming => false; // JOIN(figures): serve.IsConsuming

    /// <summary>Gets the phone out.</summary>
    public void StartPhoneAnim() { } // JOIN(figures): presentations.StartPhoneAnim()

    /// <summary>Puts the phone away.</summary>
    public void EndPhoneAnim() { } // JOIN(figures): presentations.EndPhoneAnim()

    /// <summary>Asks for something.</summary>
    public void RequestOrder(OrderType order) { } // JOIN(figures): serve.RequestOrder(order)

    /// <summary>Stops asking, served or not.</summary>
    public void ReturnToIdle(bool serve) { } // JOIN(figures): serve.ReturnToIdle(serve)

    /// <summary>Stops drinking.</summary>
    public void EndDrinking() { } // JOIN(figures): serve.EndDrinking()

    /// <summary>Stops eating.</summary>
    public void EndEating() { } // JOIN(figures): serve.EndEating()

    /// <summary>Puts away what was brought on request.</summary>
    public void EndSpecialRequests() { } // JOIN(figures): serve.EndSpecialRequests()
}

namespace Sunmerra.Cabin;

/// <summary>Where somebody pays. A task that only places boxes lights such points and leaves them asking.</summary>
public interface IPaymentPoint;

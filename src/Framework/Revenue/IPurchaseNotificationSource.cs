namespace Tervani.Revenue;

public enum PurchaseKind
{
    /// <summary>Something that is bought once, and was bought just now.</summary>
    NewItem,

    Renewal,

    /// <summary>A restored purchase, a subscription that begins or ends.</summary>
    Other,
}

/// <param name="Revenue">The base cost in US dollars, as the store writes it.</param>
/// <param name="Price">What was paid, in <paramref name="Currency"/>.</param>
public sealed record PurchaseNotification(
    PurchaseKind Kind, bool HasSucceeded, string ItemId, string? Revenue, double Price, string Currency);

/// <summary>A store that takes real money. This game has none.</summary>
[ServiceIdentifyingType]
public interface IPurchaseNotificationSource : ICoreService
{
    event Action<PurchaseNotification>? PurchaseUpdated;
    event Action<PurchaseNotification>? SubscriptionUpdated;
}

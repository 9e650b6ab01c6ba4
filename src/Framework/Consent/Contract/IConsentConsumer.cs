namespace Tervani.Consent;

/// <summary>Something whose work hangs on one yes or no.</summary>
public interface IConsentConsumer
{
    /// <summary>Raised at the first decision, and whenever it changes.</summary>
    event Action<bool>? HasConsentChanged;

    bool HasConsent { get; }

    /// <summary>Whether there is a decision at all.</summary>
    bool HasAskedForConsent { get; }
}

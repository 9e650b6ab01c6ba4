namespace Tervani.Consent;

/// <summary>One source of decisions. The configuration names it, and a new one is made for every ask.</summary>
public interface IConsentView
{
    ConsentType SupportedConsentTypes { get; }

    /// <summary>Called before <see cref="Show"/> if the age has been decided.</summary>
    void SetUserUnderChildProtection(bool isUnderChildProtection);

    /// <summary>Gets its decisions, with a dialog only if it needs one.</summary>
    Task<ConsentViewResult> Show();

    /// <summary>Lets the player change the legal decisions. Only a view of those can.</summary>
    Task<ConsentViewResult> ShowLegalConsentManagement() =>
        throw new NotImplementedException($"{GetType().Name} decides nothing legal.");
}

namespace Tervani.Consent;

/// <summary>
/// The player's decisions. None is known right after a start: whoever needs one reads it, and while it is unknown waits
/// for <see cref="ConsentChanged"/>.
/// </summary>
[ServiceIdentifyingType]
public interface IConsentService : ICoreService
{
    /// <summary>Raised once for each single type of a result, when all of that result has been applied.</summary>
    event Action<ConsentType>? ConsentChanged;

    /// <summary>Raised with type, service id and status of each decision but the age, changed or not.</summary>
    event Action<ConsentType, string?, ConsentStatus>? ConsentStatusChanged;

    /// <summary>Raised for each failure of an ask. <see cref="DidAskForConsent"/> says whether to wait on.</summary>
    event Action<string>? AskForConsentFailed;

    /// <summary>The decisions of one type: one for each service if it is legal, else exactly one.</summary>
    IReadOnlyCollection<Consent> GetConsents(ConsentType consentType);

    ConsentStatus GetConsentStatus(string serviceIdentifier);

    /// <summary>Whether each of these types has been decided in this run, or its view has reported an error.</summary>
    bool DidAskForConsent(ConsentType consentType);

    /// <summary>Asks the views of these types: age first, then legal, then the advertising identifier.</summary>
    Task<ConsentViewResult> AskForConsentAsync(ConsentType consentType);

    /// <summary>Opens the screen on which the legal decisions can be changed.</summary>
    Task<ConsentViewResult> OpenConsentManagementAsync();
}

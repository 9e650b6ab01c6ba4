namespace Tervani.Consent;

/// <summary>The consent platform's answer as it comes over the bridge.</summary>
public sealed class UsercentricsConsentResult
{
    public List<UsercentricsConsent?>? consents = [];

    /// <summary>Whether the platform still needs the player's decision.</summary>
    public bool shouldCollectConsent;

    public ConsentViewResult ToConsentViewResult() => new(
    [
        .. (consents ?? []).OfType<UsercentricsConsent>().Select(consent => new Consent(
            ConsentType.Legal, consent.templateId, consent.status ? ConsentStatus.Granted : ConsentStatus.Denied)),
    ]);
}

public sealed class UsercentricsConsent
{
    /// <summary>The id of a service.</summary>
    public string? templateId;

    public bool status;
}

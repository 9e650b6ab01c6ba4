namespace Tervani.Consent;

/// <summary>The app's identifier, and its legal texts in the device's language.</summary>
[ServiceIdentifyingType]
public interface IApplicationMetadataService : ICoreService
{
    string StoreApplicationIdentifier { get; }

    string? GetPrivacyPolicyUrl(bool shouldGetMobileView = false);

    string? GetTermsOfServiceUrl(bool shouldGetMobileView = false);
}

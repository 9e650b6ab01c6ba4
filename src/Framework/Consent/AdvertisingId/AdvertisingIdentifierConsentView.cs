/*
 * Answers a consent request for the advertising identifier by awaiting the advertising service and
 * passing its status on, unless the child flag, which must be set before Show, decides it.
 */
namespace Tervani.Consent;

/// <summary>Decides without a dialog: as the device says, and always against for a child.</summary>
public sealed class AdvertisingIdentifierConsentView : IConsentView
{
    bool underChildProtection;

    public ConsentType SupportedConsentTypes => ConsentType.AdvertisingIdentifier;

    public void SetUserUnderChildProtection(bool isUnderChildProtection) =>
        underChildProtection = isUnderChildProtection;

    public async Task<ConsentViewResult> Show()
    {
        // Returns before the service is looked up, so for a child no identifier is requested here.
        if (underChildProtection) return new(new Consent(SupportedConsentTypes, ConsentStatus.Denied));

        var service = Core.GetService<IAdvertisingIdService>()
            ?? throw new InvalidOperationException($"There is no {nameof(IAdvertisingIdService)}.");
        var info = await service.GetAdvertisingIdInfoAsync();
        return new(new Consent(SupportedConsentTypes, info.ConsentStatus));
    }
}

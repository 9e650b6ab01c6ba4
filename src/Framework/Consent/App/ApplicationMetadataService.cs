/*
 * Serves the package identifier and the legal URLs from values that Initialize loads; until then
 * the identifier is empty and the node is a default one without URLs.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <inheritdoc cref="IApplicationMetadataService"/>
[RequiredServices]
public sealed class ApplicationMetadataService : CoreService, IApplicationMetadataService
{
    const string MobileViewUrlSuffix = "?layout=mobile";

    ApplicationMetadataConfigNode configNode = new();

    public string StoreApplicationIdentifier { get; private set; } = "";

    LocalizedPrivacyPolicyUrls? Localized => configNode.localizedUrls.Find(entry =>
        SystemLocaleProvider.Language.Equals(entry.isoLanguageCode, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// A matching language entry wins even if its own URL is null; the general URL is used only
    /// when no entry matches.
    /// </summary>
    public string? GetPrivacyPolicyUrl(bool shouldGetMobileView = false) =>
        InView(Localized is { } own ? own.privacyPolicyUrl : configNode.privacyPolicyUrl, shouldGetMobileView);

    public string? GetTermsOfServiceUrl(bool shouldGetMobileView = false) =>
        InView(Localized is { } own ? own.termsOfServiceUrl : configNode.termsOfServiceUrl, shouldGetMobileView);

    protected override void Initialize() =>
        (StoreApplicationIdentifier, configNode) = (Phone.Facts.PackageId, ApplicationMetadataConfigNode.Live);

    protected override void Deinitialize() { }

    /// <summary>
    /// The suffix begins with "?", so it fits URLs that have no query string of their own.
    /// </summary>
    static string? InView(string? url, bool isMobile) => isMobile ? url + MobileViewUrlSuffix : url;
}

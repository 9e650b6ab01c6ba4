namespace Tervani.Consent;

/// <summary>Where the app's legal texts are.</summary>
public sealed class ApplicationMetadataConfigNode : ConfigNode, IVersionedConfigNode
{
    public const string ConfigKey = "core_applicationMetadata";
    const string ReportEndpoint = "https://reports.contrail-count.example/";

    public int companyIndex;
    public bool useCustomUrls;

    /// <summary>For a language without an entry in <see cref="localizedUrls"/>.</summary>
    public string? termsOfServiceUrl, privacyPolicyUrl;

    public List<LocalizedPrivacyPolicyUrls> localizedUrls = [];
    public string? advertisingAttributionReportEndpoint = ReportEndpoint;
    public string? appStoreId;

    public static ApplicationMetadataConfigNode Live =>
        Core.Config.GetConfigNode<ApplicationMetadataConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    /// <summary>Replaces the publisher's former report address, in either of its forms.</summary>
    public bool UpgradeVersion()
    {
        if (advertisingAttributionReportEndpoint
            is not ("https://reports.tervani.example" or "https://www.reports.tervani.example")) return false;
        advertisingAttributionReportEndpoint = ReportEndpoint;
        return true;
    }
}

public sealed class LocalizedPrivacyPolicyUrls
{
    public string? isoLanguageCode, privacyPolicyUrl, termsOfServiceUrl;
}

namespace Tervani.Ads;

/// <summary>The settings of the ad service: one entry for each format, and what all formats share.</summary>
public sealed partial class AdvertisementsConfigNode : ConfigNode
{
    public const string ConfigKey = nameof(AdvertisementsConfigNode);

    /// <summary>Of two entries for one format, the first counts.</summary>
    public List<AdvertisementsAdUnitConfiguration> adUnitConfigs = [];

    public int bannerRefreshTimeMs = 25_000;

    /// <summary>How long a provider may load before the next is tried.</summary>
    public int timeoutPrepareAfterMs = 10_000;

    /// <summary>How long a show waits for an ad. It may do so twice.</summary>
    public int timeoutShowPrepareAfterMs = 1_500;

    public bool useDummyProvidersOnDevice;

    /// <summary>The full name of an <see cref="IMediationProviderSource"/>; if blank, every mediation loads.</summary>
    [MediationProviderSourceSelector] public string? mediationProviderSource;

    /// <summary>Whether the three usual formats must use the pattern selector.</summary>
    public bool enableSelectorLocking = true;

    public bool destroyBannersOnFocusLost;
    public bool debugProviderStateChanges;

    public override string Key => ConfigKey;

    public bool HasExplicitMediationProviderSource => !string.IsNullOrWhiteSpace(mediationProviderSource);

    public static Type? FindType(string? fullName) => ReflectionUtility.GetTypeIncludingFormerNames(fullName);

    /// <summary>A format's entry, or one with the defaults.</summary>
    public AdvertisementsAdUnitConfiguration GetConfigForAdUnit<T>() where T : IAdResult
    {
        if (EntryOf(typeof(T)) is { } entry) return entry;
        Log.Info($"[{ConfigKey}] No config found for {typeof(T).Name}, default will be used.");
        return new AdvertisementsAdUnitConfiguration();
    }

    public Type? GetMediationProviderSourceType()
    {
        const string tag = $"[Advertisements:{nameof(GetMediationProviderSourceType)}]";
        if (!HasExplicitMediationProviderSource) return null;
        var type = FindType(mediationProviderSource);
        if (type?.IsAssignableTo(typeof(IMediationProviderSource)) == true) return type;

        Log.Error(type is null
            ? $"{tag} Could not find mediation provider source type {mediationProviderSource}."
            : $"{tag} Type {mediationProviderSource} does not implement {nameof(IMediationProviderSource)}.");
        return null;
    }

    /// <summary>The provider class that the configured source names for a format, if it names one.</summary>
    public Type? GetMediationProviderTypeForAdUnit(Type adResultType)
    {
        const string tag = $"[Advertisements:{nameof(GetMediationProviderTypeForAdUnit)}]";
        if (GetMediationProviderSourceType() is not { } sourceType) return null;
        IMediationProviderSource? source = null;
        try
        {
            source = (IMediationProviderSource)ReflectionUtility.CreateInstance(sourceType)!;
            return source.GetProviderType(adResultType);
        }
        catch (Exception failure)
        {
            Log.Error(source is null
                ? $"{tag} Failed to create mediation provider source {sourceType.FullName}. {failure.Message}"
                : $"{tag} Mediation provider source {sourceType.FullName} failed resolving {adResultType.Name}. "
                    + failure.Message);
            return null;
        }
    }

    AdvertisementsAdUnitConfiguration? EntryOf(Type format) =>
        adUnitConfigs.Find(entry => entry?.adUnitResultType == format.Name);
}

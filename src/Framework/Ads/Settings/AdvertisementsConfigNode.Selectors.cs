/*
 * Keeps adUnitConfigs usable and turns a format's selector name into a class. InitializeTypes adds
 * missing entries, updates old names and applies the lock; Validate calls it and then goes over
 * the entries again, because they can change after that single run. GetSelectorTypeForAdUnit
 * initializes nothing itself, so it throws for a format that has no entry yet. Much depends on
 * whether the pattern selector's class can be found: without it no selector is locked or migrated
 * to it.
 */
namespace Tervani.Ads;

// The rules that leave every format with an entry and a selector that can be used.
public sealed partial class AdvertisementsConfigNode
{
    static readonly string[] SelectorLockedAdUnits =
        [nameof(IBannerAdResult), nameof(IInterstitialAdResult), nameof(IRewardedAdResult)];

    bool initializeTypesRun;

    static bool PatternSelectorAvailable => FindType(SelectorNames.Pattern) is not null;

    /// <summary>
    /// Without the pattern selector's class there is no lock, so no entry is forced to a name that
    /// cannot be resolved.
    /// </summary>
    bool LocksSelectors => enableSelectorLocking && PatternSelectorAvailable;

    public static bool IsAppOpenAdUnit(string? resultTypeName) => resultTypeName == "IAppOpenAdResult";

    public static bool IsMoreGamesAdUnit(string? resultTypeName) => resultTypeName == "IMoreGamesAdResult";

    /// <summary>
    /// Any other name, null included, gets the pattern selector.
    /// </summary>
    public static string GetDefaultSelectorTypeNameFor(string? resultTypeName) =>
        IsAppOpenAdUnit(resultTypeName) ? SelectorNames.FirstReady
        : IsMoreGamesAdUnit(resultTypeName) ? SelectorNames.CrossPromoFirst
        : SelectorNames.Pattern;

    public bool IsSelectorLocked(string? resultTypeName) =>
        LocksSelectors && SelectorLockedAdUnits.Contains(resultTypeName);

    public override bool Validate()
    {
        InitializeTypes();
        foreach (var entry in adUnitConfigs.Where(entry => entry is not null))
        {
            ForcePatternSelectorWhenLocked(entry);
            // Locked formats have just been reset, so this warning reaches those that want the
            // pattern selector without being locked; their setting is left alone.
            if (LocksSelectors && WantsPattern(entry.adUnitResultType) && entry.selectorType != SelectorNames.Pattern)
                Log.Warning($"[{ConfigKey}] Selector for {entry.DisplayName} is set to '{entry.selectorType}'. "
                    + $"PatternSelector is required; please switch to {SelectorNames.Pattern}.");
        }

        return base.Validate();
    }

    /// <summary>Gives every format an entry, and brings old selector names up to date. It runs once.</summary>
    public void InitializeTypes()
    {
        if (initializeTypesRun) return;
        initializeTypesRun = true;
        if (!PatternSelectorAvailable)
            Log.Warning($"[{ConfigKey}] Could not find default selector type {SelectorNames.Pattern}. "
                + "Please make sure Pattern Selector module is included.");

        foreach (var format in AdvertisementsService.GetAdResultTypes())
        {
            var entry = EntryOf(format) ?? AddEntry(format);
            // Goes before the lock, and also over a new entry, whose pattern default becomes empty
            // when that class is absent.
            entry.selectorType = Migrated(entry.selectorType, format.Name);
            ForcePatternSelectorWhenLocked(entry);
        }
    }

    /// <inheritdoc cref="GetSelectorTypeForAdUnit(Type)"/>
    public Type? GetSelectorTypeForAdUnit<T>() where T : IAdResult => GetSelectorTypeForAdUnit(typeof(T));

    /// <summary>The open generic class of a format's selector; an unknown name falls back to the usual one.</summary>
    /// <exception cref="InvalidOperationException">The format has no entry, or its entry names nothing.</exception>
    public Type? GetSelectorTypeForAdUnit(Type adResultType)
    {
        var where = $"for type {adResultType.FullName} in {ConfigKey}";
        var entry = EntryOf(adResultType) ?? throw new InvalidOperationException($"No config found {where}");
        // An empty name is what Migrated leaves in place of the pattern selector when its class is
        // absent.
        if (string.IsNullOrEmpty(entry.selectorType))
            throw new InvalidOperationException(PatternSelectorAvailable
                ? $"No selector type set. PatternSelector ({SelectorNames.Pattern}) is the default. {where}"
                : $"PatternSelector not available and no selector type set {where}");
        if (FindType(entry.selectorType) is { } named) return named;

        // The format's own default comes first: for IAppOpenAdResult FirstReady is tried, then
        // Pattern; for a banner both names are the same.
        string[] fallbacks = [GetDefaultSelectorTypeNameFor(entry.adUnitResultType), SelectorNames.Pattern];
        var fallback = fallbacks.FirstOrDefault(name => FindType(name) is not null);
        Log.Error($"[Advertisements:{nameof(GetSelectorTypeForAdUnit)}] Could not find selector type "
            + entry.selectorType + (fallback is null
                ? " and PatternSelector is not available. Please set a valid selector."
                : $", returning default {fallback}"));
        return FindType(fallback);
    }

    static bool WantsPattern(string? resultTypeName) =>
        GetDefaultSelectorTypeNameFor(resultTypeName) == SelectorNames.Pattern;

    /// <summary>
    /// On a banner, a name containing FirstReadySelector becomes Pattern if that class exists; on
    /// IAppOpenAdResult it goes through SelectorNames.Modernized instead, since FirstReady is the
    /// default there. Pattern without its class becomes empty, so GetSelectorTypeForAdUnit throws
    /// rather than searching for a fallback.
    /// </summary>
    static string? Migrated(string? selector, string resultTypeName)
    {
        if (!PatternSelectorAvailable && selector == SelectorNames.Pattern) return "";
        var isOutdated = selector?.Contains("FirstReadySelector") == true && WantsPattern(resultTypeName);
        return PatternSelectorAvailable && isOutdated ? SelectorNames.Pattern : SelectorNames.Modernized(selector);
    }

    AdvertisementsAdUnitConfiguration AddEntry(Type format)
    {
        adUnitConfigs.Add(new AdvertisementsAdUnitConfiguration
        {
            adUnitName = format.GetAdUnitName(),
            adUnitResultType = format.Name,
            selectorType = GetDefaultSelectorTypeNameFor(format.Name),
        });
        return adUnitConfigs[^1];
    }

    /// <summary>
    /// Changes the entry in place; one that already has the right name is passed over without a
    /// warning.
    /// </summary>
    void ForcePatternSelectorWhenLocked(AdvertisementsAdUnitConfiguration entry)
    {
        if (!IsSelectorLocked(entry.adUnitResultType) || entry.selectorType == SelectorNames.Pattern) return;
        Log.Warning($"[{ConfigKey}] Selector for {entry.DisplayName} is locked to PatternSelector. "
            + $"Resetting to default {SelectorNames.Pattern}.");
        entry.selectorType = SelectorNames.Pattern;
    }
}

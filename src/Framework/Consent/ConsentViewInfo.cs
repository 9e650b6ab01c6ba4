namespace Tervani.Consent;

/// <summary>A configured view, and all the types that it is to decide.</summary>
sealed record ConsentViewInfo(Type ConsentViewType, ConsentType ConsentType)
{
    /// <summary>The age comes first, because it changes what the others may ask.</summary>
    public static readonly ConsentType[] ConsentPriority =
        [ConsentType.AgeCompliance, ConsentType.Legal, ConsentType.AdvertisingIdentifier];

    public string Name => ConsentViewType.Name;

    /// <summary>The views of a configuration in the order of asking. Entries that name one view share it.</summary>
    public static List<ConsentViewInfo> CreateViewsInfos(IEnumerable<ConsentTypeViewConfiguration> entries)
    {
        var views = new OrderedDictionary<Type, ConsentType>();
        foreach (var entry in entries)
            if (Resolve(entry) is { } type) views[type] = views.GetValueOrDefault(type) | entry.consentType;

        return [.. views.Select(view => new ConsentViewInfo(view.Key, view.Value)).OrderBy(view => view.Priority())];
    }

    public IConsentView CreateInstance() => (IConsentView)ReflectionUtility.CreateInstance(ConsentViewType)!;

    public override string ToString() => $"{ConsentType}:{Name}";

    static Type? Resolve(ConsentTypeViewConfiguration entry)
    {
        if (!entry.HasView)
        {
            Log.Info($"ConsentService CreateViewsInfos consent type '{entry.consentType}' has no configured view and "
                + "will not be supported by 'AskForConsentAsync'.");
            return null;
        }
        var type = ReflectionUtility.GetTypeIncludingFormerNames(entry.consentViewTypeName);
        if (type is null)
        {
            Log.Error($"ConsentService consent view type '{entry.consentViewTypeName}' not found. "
                + "Check 'ConsentConfigNode'.");
        }
        return type;
    }

    int Priority() => ConsentPriority.TakeWhile(type => !ConsentType.HasFlag(type)).Count();
}

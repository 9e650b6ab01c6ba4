/*
 * Builds the provider list that AdUnitControllerBase takes at Initialize. GetProviders gets its
 * types from FilterProviderTypes, which finds them by reflection, narrows the mediation providers
 * to the configured one and leaves out dummies unless the configuration allows them. Each
 * remaining type is created and initialised; errors are logged, and the list may come back empty.
 */
namespace Tervani.Ads;

/// <summary>Finds and starts the providers of one format. One that fails never stops the others.</summary>
static class ProviderDiscovery<T> where T : IAdResult
{
    const string Tag = "[Advertisements:GetProviders]";
    const string OnlyOthers = "Only non-mediation providers will be loaded.";

    public static List<IAdUnitProvider<T>> GetProviders(AdvertisementsConfigNode config, string controllerName)
    {
        List<IAdUnitProvider<T>> providers = [];
        // A type without a public constructor that takes no arguments is left out without a log
        // line.
        foreach (var type in FilterProviderTypes(config).Where(type => type.GetConstructor([]) is not null))
        {
            try
            {
                var provider = (IAdUnitProvider<T>)ReflectionUtility.CreateInstance(type)!;
                provider.Initialize();
                // Added only after Initialize has returned, so one that throws is not in the list.
                providers.Add(provider);
            }
            catch (Exception failure)
            {
                Log.Error($"[{controllerName}] Exception when initializing provider {type.Name} {failure}");
            }
        }

        return providers;
    }

    static List<Type> FilterProviderTypes(AdvertisementsConfigNode config)
    {
        var types = ReflectionUtility.GetInheritingTypes(typeof(IAdUnitProvider<T>)).ToList();
        if (config.HasExplicitMediationProviderSource && types.Exists(IsMediationProviderType))
        {
            var selected = SelectedMediation(config);
            // The selected type and those derived from it stay. When selected is null,
            // IsAssignableTo gives false, so the mediation providers all go and the others remain.
            types.RemoveAll(type => IsMediationProviderType(type) && !type.IsAssignableTo(selected));
        }
        else if (types.Exists(IsMediationProviderType))
        {
            Log.Info($"{Tag} No mediation provider source configured for {typeof(T).Name}; "
                + "using legacy implicit mediation provider loading.");
        }

        // Applied last, so with the switch off even a dummy that passed as mediation is removed.
        return config.useDummyProvidersOnDevice ? types : types.FindAll(type => !Is<IDummyProvider>(type));
    }

    /// <summary>
    /// Each failure is logged and gives null, which the caller reads as no mediation at all.
    /// </summary>
    static Type? SelectedMediation(AdvertisementsConfigNode config)
    {
        if (config.GetMediationProviderSourceType() is not { } source)
        {
            Log.Error($"{Tag} Mediation provider source '{config.mediationProviderSource}' could not be resolved for "
                + $"{typeof(T).Name}. {OnlyOthers}");
            return null;
        }

        var selected = config.GetMediationProviderTypeForAdUnit(typeof(T));
        if (selected is null)
            Log.Warning($"{Tag} Mediation provider source '{source.FullName}' does not provide a mediation provider "
                + $"for {typeof(T).Name}. {OnlyOthers}");
        else if (Is<IAdUnitProvider<T>>(selected))
            return selected;
        else
            Log.Error($"{Tag} Provider type '{selected.FullName}' returned by mediation source '{source.FullName}' "
                + $"is not assignable to {typeof(IAdUnitProvider<T>).FullName}. {OnlyOthers}");
        return null;
    }

    /// <summary>A dummy that plays no other part stands in for the mediation.</summary>
    static bool IsMediationProviderType(Type type) => Is<IMediationProvider>(type)
        || (Is<IDummyProvider>(type) && !Is<ICrossPromoProvider>(type) && !Is<IBiddingProvider>(type));

    static bool Is<TMarker>(Type type) => type.IsAssignableTo(typeof(TMarker));
}

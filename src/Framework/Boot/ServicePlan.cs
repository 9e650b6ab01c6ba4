/*
 * Collects the services to start and sorts them so that a service comes after those it depends on.
 * The constructor finds the types by reflection and lets the configuration choose the type behind
 * a contract that has a type key. InStartOrder then sorts the records by DependenciesOf, which
 * also checks requirements and sets hasUnmetRequirement on the way.
 */
using System.Reflection;

namespace Tervani;

/// <summary>Finds the services, and works out from their declarations in which order they start.</summary>
sealed class ServicePlan
{
    readonly List<CoreServiceInitializer> records;
    /// <summary>
    /// Full names of the contracts with a type key: what a service waits for if it declares neither
    /// list.
    /// </summary>
    readonly List<string> defaultRequirements;
    bool hasUnmetRequirement;

    public ServicePlan(Config config)
    {
        var candidates = ReflectionUtility
            .GetInheritingTypes(typeof(ICoreService), includeAbstract: true, includeInterfaces: true).ToList();
        var keyed = candidates.FindAll(type => type.IsDefined(typeof(ServiceTypeKeyAttribute), inherit: false));
        defaultRequirements = keyed.ConvertAll(type => type.FullName!);
        // A concrete type under a keyed contract is left out of the scan and comes in only through
        // Configured, or it would be listed twice. ActivityService, for instance, enters as the
        // default of IActivityService.
        records =
        [
            .. candidates.Where(type => !type.IsAbstract && !keyed.Exists(type.IsAssignableTo))
                .Select(type => new CoreServiceInitializer(type, IdentifyingTypeOf(type))),
            .. keyed.Select(type => Configured(type, config)).OfType<CoreServiceInitializer>(),
        ];
    }

    /// <summary>Null if a required service is missing or there twice; the log then says which.</summary>
    /// <exception cref="InvalidOperationException">The services wait for each other in a circle.</exception>
    public List<CoreServiceInitializer>? InStartOrder()
    {
        try
        {
            var ordered = records.TopologicalSort(DependenciesOf);
            // The flag is set while the sort asks for dependencies, so it must be read afterwards.
            // It is not reset: later calls give null too.
            return hasUnmetRequirement ? null : ordered;
        }
        catch (InvalidOperationException cycle)
        {
            throw new InvalidOperationException(
                "Core initialization failed. Cyclic dependency between services found. "
                + $"Details can be found in inner exception:\n'{cycle}'", cycle);
        }
    }

    /// <summary>
    /// Falls back to the class itself if no interface is marked. GetInterfaces promises no order,
    /// so with two marked interfaces either could win.
    /// </summary>
    static Type IdentifyingTypeOf(Type service) => service.GetInterfaces()
        .FirstOrDefault(type => type.IsDefined(typeof(ServiceIdentifyingTypeAttribute), inherit: false)) ?? service;

    static CoreServiceInitializer? Configured(Type contract, Config config)
    {
        var key = contract.GetCustomAttribute<ServiceTypeKeyAttribute>(inherit: false)!;
        var chosen = config.ContainsPropertyKey(key.TypeKey) ? config.GetProperty(key.TypeKey)!.Value : null;
        var isChosen = chosen is not (null or "" or JsonProperty.NullText);
        var type = ReflectionUtility.GetTypeIncludingFormerNames(isChosen ? chosen : key.DefaultType);
        // A chosen name that is not found is logged and does not fall back to the default. A
        // default that is not found passes in silence, since a service such as IStateService may
        // be absent.
        if (type is null && isChosen)
            Log.ErrorFormat("The reflected type {0} was not found in Assembly. This might have happened because of "
                + "namespace change. Please verify your 'Services Facade Config'", chosen);
        return type is null ? null : new CoreServiceInitializer(type, contract);
    }

    IEnumerable<CoreServiceInitializer> Matching(IReadOnlyList<string> typeNames) =>
        records.Where(record => typeNames.Any(record.Matches));

    void CheckRequirements(CoreServiceInitializer service, IReadOnlyList<string> required)
    {
        // Names are matched one at a time so that each count belongs to one name: 0 is missing, 1
        // is right, 2 or more are rivals.
        var matches = required.Select(name => (Name: name, Records: Matching([name]).ToList())).ToList();
        var missing = matches.FindAll(match => match.Records.Count == 0);
        var redundant = matches.FindAll(match => match.Records.Count > 1);
        if (missing.Count + redundant.Count == 0) return;

        // Setting a flag instead of throwing lets the sort go on, so the log can also name what
        // other services lack.
        hasUnmetRequirement = true;
        var text = $"Cannot Initialize Core. Services required by '{service.ServiceType}' are not set up correctly.";
        if (missing.Count > 0)
            text += $"\nMissing required services: {string.Join(", ", missing.Select(match => $"'{match.Name}'"))}.";
        if (redundant.Count > 0) text += "\nRedundant implementations found of required service types:";
        foreach (var (name, rivals) in redundant)
            text += $"\n'{name}': {string.Concat(rivals.Select(rival => $"'{rival.ServiceType}', "))}";
        Log.Error(text + "\nCheck Service Facade Config Node, install missing services or remove redundant "
            + "implementations of services.");
    }

    IEnumerable<CoreServiceInitializer> DependenciesOf(CoreServiceInitializer service)
    {
        var (after, required) = (service.InitializeAfterServices, service.RequiredServices);
        // A null list is not the same as an empty one: only null skips the check and brings in the
        // default requirements.
        if (required is null) return Matching(after ?? defaultRequirements);
        CheckRequirements(service, required);
        // A name to start after may match nothing and then adds no dependency; only the required
        // names are checked.
        return Matching(after ?? []).Concat(Matching(required));
    }
}

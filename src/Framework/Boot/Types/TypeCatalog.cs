using System.Reflection;

namespace Tervani;

/// <summary>The engine's registry as the framework sees it. It never changes, so worlds and threads share it.</summary>
sealed class TypeCatalog
{
    /// <summary>Their types can be named, but are not discovered: the probes of one test would start in all.</summary>
    static readonly string[] IgnoredAssemblies = ["Engine", "Tests"];

    static readonly Memo<TypeRegistry, TypeCatalog> Known = new(registry => new TypeCatalog(registry,
        registry.All.GroupBy(type => type.Assembly)
            .Where(assembly => !IgnoredAssemblies.Contains(assembly.Key.GetName().Name)).SelectMany(types => types)));

    readonly Memo<Type, Type[]> heirs;

    TypeCatalog(TypeRegistry registry, IEnumerable<Type> discovered)
    {
        Registry = registry;
        Discovered = [.. DiscoveryOrder.Sort(discovered.Distinct())];
        heirs = new(basis => [.. Discovered.Where(type => ReflectionUtility.InheritsOrImplements(type, basis))]);
        FormerNames = Discovered
            .Where(type => type.IsDefined(typeof(FormerlyKnownAsAttribute), inherit: false))
            .SelectMany(type => type.GetCustomAttributes<FormerlyKnownAsAttribute>(inherit: false)
                .Select(former => (former.PreviousName, type)))
            .ToDictionary();
    }

    public TypeRegistry Registry { get; }

    public IReadOnlyList<Type> Discovered { get; }

    public IReadOnlyDictionary<string, Type> FormerNames { get; }

    public static TypeCatalog Of(TypeRegistry registry) => Known[registry];

    /// <summary>A catalog with the same names that discovers other types.</summary>
    public TypeCatalog Discovering(IEnumerable<Type> types) => new(Registry, types);

    /// <summary>The discovered types that are, derive from or implement a type.</summary>
    public Type[] HeirsOf(Type basis) => heirs[basis];
}

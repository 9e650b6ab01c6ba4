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
    readonly (string Name, Type Type)[] addedNames;

    TypeCatalog(TypeRegistry registry, IEnumerable<Type> discovered, params (string, Type)[] addedNames)
    {
        (Registry, this.addedNames) = (registry, addedNames);
        Discovered = [.. DiscoveryOrder.Sort(discovered.Distinct())];
        heirs = new(basis => [.. Discovered.Where(type => ReflectionUtility.InheritsOrImplements(type, basis))]);
        FormerNames = Discovered
            .Where(type => type.IsDefined(typeof(FormerlyKnownAsAttribute), inherit: false))
            .SelectMany(type => type.GetCustomAttributes<FormerlyKnownAsAttribute>(inherit: false)
                .Select(former => (former.PreviousName, type)))
            .Concat(addedNames).ToDictionary();
    }

    public TypeRegistry Registry { get; }

    public IReadOnlyList<Type> Discovered { get; }

    public IReadOnlyDictionary<string, Type> FormerNames { get; }

    public static TypeCatalog Of(TypeRegistry registry) => Known[registry];

    /// <summary>A catalog with the same names that discovers other types.</summary>
    public TypeCatalog Discovering(IEnumerable<Type> types) => new(Registry, types, addedNames);

    /// <summary>This one, or if there are any such assemblies, one that does not discover their types.</summary>
    public TypeCatalog Without(IReadOnlySet<string> assemblies) => assemblies.Count == 0
        ? this
        : Discovering(Discovered.Where(type => !assemblies.Contains(type.Assembly.GetName().Name!)));

    public TypeCatalog WithFormerName(string name, Type type) =>
        new(Registry, Discovered, [.. addedNames, (name, type)]);

    /// <summary>The discovered types that are, derive from or implement a type.</summary>
    public Type[] HeirsOf(Type basis) => heirs[basis];
}

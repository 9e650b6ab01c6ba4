using System.Reflection;

namespace Engine;

/// <summary>
/// The classes that content and code may ask for by name. Their order is fixed: by assembly, then by name.
/// </summary>
public sealed class TypeRegistry
{
    readonly List<Type> types;
    readonly ILookup<string, Type> byName;

    /// <summary>Knows the engine's classes and those of the given assemblies.</summary>
    public TypeRegistry(params Assembly[] assemblies)
    {
        types =
        [
            .. assemblies.Prepend(typeof(World).Assembly).Distinct().SelectMany(assembly => assembly.GetTypes()
                .Where(type => !type.Name.Contains('<'))
                .OrderBy(type => type.FullName, StringComparer.Ordinal)),
        ];
        byName = types.Select(type => (type.Name, type)).Concat(types.Select(type => (Name: type.FullName!, type)))
            .ToLookup(entry => entry.Name, entry => entry.type, StringComparer.Ordinal);
    }

    public IReadOnlyList<Type> All => types;

    /// <summary>
    /// The class of this name, with or without its namespace; if a base is given, only one deriving from it.
    /// </summary>
    public Type? Named(string name, Type? basis = null) =>
        byName[name].FirstOrDefault(type => basis is null || type.IsAssignableTo(basis));

    /// <summary>Every class that can be made and is, derives from or implements a type.</summary>
    public IEnumerable<Type> Implementing<T>() =>
        types.Where(type => !type.IsAbstract && !type.ContainsGenericParameters && type.IsAssignableTo(typeof(T)));
}

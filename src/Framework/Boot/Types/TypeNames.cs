/*
 * Resolve first tries the whole name in the registry, then parses it and builds the type from its
 * parts. Simple names go to Present and, if allowed, to Former; Close joins a generic definition
 * with its arguments. Failure gives null, and some failures that involve generics are logged too.
 */
using System.Reflection.Metadata;

namespace Tervani;

/// <summary>Turns a type's name into the type: with or without assembly, array or generic, present or former.</summary>
static class TypeNames
{
    public static Type? Resolve(string? name, TypeCatalog catalog, bool includeFormerNames)
    {
        if (string.IsNullOrEmpty(name)) return null;
        if (catalog.Registry.Named(name) is { } own && own.FullName == name) return own;
        if (TypeName.TryParse(name, out var parsed))
        {
            var type = Build(parsed);
            if (type is null && name.EndsWith("]]", StringComparison.Ordinal))
                Log.ErrorFormat("Invalid type name exception for type '{0}'. Generic types names are required to have "
                    + "assembly name specified", name);
            return type;
        }
        if (name.Contains('`')) Log.ErrorFormat("'{0}' is not a valid generic arguments format.", name);
        return null;

        // Recurses from the outside in: System.Collections.Generic.List`1[[System.Int32]][] is an
        // array, then a generic, then two simple names. Pointers, references and multidimensional
        // arrays give null.
        Type? Build(TypeName part) => part switch
        {
            { IsSimple: true } => Present(part, catalog) ?? (includeFormerNames ? Former(part, catalog) : null),
            { IsSZArray: true } => Build(part.GetElementType())?.MakeArrayType(),
            { IsConstructedGenericType: true } =>
                Close(Build(part.GetGenericTypeDefinition()), [.. part.GetGenericArguments().Select(Argument)]),
            _ => null,
        };

        // Every argument is built even after one has failed, so the log names each unknown one.
        Type? Argument(TypeName part)
        {
            var type = Build(part);
            if (type is null) Log.ErrorFormat("Unknown type '{0}' while resolving generic type.", part.FullName);
            return type;
        }
    }

    /// <summary>Looks among the program's own types and the basic ones. A name never makes an assembly load.</summary>
    static Type? Present(TypeName name, TypeCatalog catalog)
    {
        // Only the assembly's simple name is compared; version, culture and key are ignored.
        var type = catalog.Registry.Named(name.FullName) ?? typeof(object).Assembly.GetType(name.FullName);
        var isInAssembly = name.AssemblyName is null || name.AssemblyName.Name == type?.Assembly.GetName().Name;
        return type?.FullName == name.FullName && isInAssembly ? type : null;
    }

    static Type? Former(TypeName name, TypeCatalog catalog)
    {
        // Former names are looked up without arity, so Old`1 becomes Old. The key with the
        // assembly wins over the bare one, which matches whatever assembly was given.
        var bareName = name.FullName.Split('`')[0];
        return catalog.FormerNames.GetValueOrDefault($"{bareName}, {name.AssemblyName?.Name}")
            ?? catalog.FormerNames.GetValueOrDefault(bareName);
    }

    static Type? Close(Type? definition, Type?[] arguments)
    {
        if (definition is not { IsGenericTypeDefinition: true } || arguments.Contains(null)) return null;
        // Throws on a wrong number of arguments or a broken constraint.
        try { return definition.MakeGenericType(arguments!); }
        catch (ArgumentException) { return null; }
    }
}

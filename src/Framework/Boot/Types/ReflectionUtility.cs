using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tervani;

/// <summary>Finds the program's types by name or by base, always in the same order, and makes them.</summary>
public static partial class ReflectionUtility
{
    const BindingFlags OwnInstanceFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Lazy<TypeRegistry> FrameworkAlone = new(() => new TypeRegistry(typeof(Core).Assembly));

    static TypeCatalog Catalog => Surroundings.CurrentOrNone?.Types ?? TypeCatalog.Of(FrameworkAlone.Value);

    /// <summary>The type of this full name, or null.</summary>
    public static Type? GetType(string? fullName) => TypeNames.Resolve(fullName, Catalog, includeFormerNames: false);

    /// <summary>The type that has or once had this name, or null.</summary>
    public static Type? GetTypeIncludingFormerNames(string? name) =>
        TypeNames.Resolve(name, Catalog, includeFormerNames: true);

    public static IReadOnlyList<Type> GetAllTypes() => Catalog.Discovered;

    /// <summary>Keeps an assembly's types from being discovered; false if that is known or comes too late.</summary>
    public static bool TryRegisterIgnoredAssembly(string assemblyName)
    {
        if (!Surroundings.Current.HasTypes) return Surroundings.Current.IgnoredAssemblies.Add(assemblyName);
        Log.WarningFormat("Failed to register assembly '{0}' to be ignored because type cache is already loaded. Make "
            + "sure you call '{1}' before Core is initialized", assemblyName, nameof(TryRegisterIgnoredAssembly));
        return false;
    }

    /// <summary>Does for a type that cannot be marked what <see cref="FormerlyKnownAsAttribute"/> does.</summary>
    /// <exception cref="ArgumentException">The former name is taken.</exception>
    public static void AddFormerTypeName(string formerName, Type type) =>
        Surroundings.Current.Types = Catalog.WithFormerName(formerName, type);

    /// <exception cref="ArgumentException">The former name is taken, or no type has the current one.</exception>
    public static void AddFormerTypeName(string formerName, string currentName) => AddFormerTypeName(
        formerName, GetType(currentName) ?? throw new ArgumentException($"Unknown type '{currentName}'."));

    /// <summary>
    /// The types that derive from or implement a base. An interface is abstract, so it needs both flags.
    /// </summary>
    public static IEnumerable<Type> GetInheritingTypes(
        Type baseType, bool includeAbstract = false, bool includeInterfaces = false, Assembly? assembly = null,
        Type[]? excludingTypes = null, bool includeBaseType = false) =>
        Catalog.HeirsOf(baseType).Where(type =>
            (includeAbstract || !type.IsAbstract) && (includeInterfaces || !type.IsInterface)
            && (includeBaseType || type != baseType) && (assembly is null || type.Assembly == assembly)
            && excludingTypes?.Any(excluded => InheritsOrImplements(type, excluded)) != true);

    /// <summary>
    /// Whether a type is assignable to a base; an open generic class stands for all its closed forms.
    /// </summary>
    public static bool InheritsOrImplements(Type checkedType, Type baseType)
    {
        if (baseType.IsInterface || !baseType.IsGenericTypeDefinition) return checkedType.IsAssignableTo(baseType);
        for (var type = checkedType; type is not null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == baseType) return true;
        return false;
    }

    /// <summary>Null for no type. What the constructor throws reaches the caller as it is.</summary>
    /// <exception cref="MissingMethodException">No public constructor takes these arguments.</exception>
    public static object? CreateInstance(Type? type, params object?[] arguments) => type is null
        ? null
        : Activator.CreateInstance(type,
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions, null, arguments, null);

    /// <inheritdoc cref="CreateInstance(Type, object[])"/>
    public static object? CreateInstance(string? typeName, params object?[] arguments) =>
        CreateInstance(GetTypeIncludingFormerNames(typeName), arguments);

    /// <inheritdoc cref="CreateInstance(Type, object[])"/>
    public static T CreateInstance<T>(params object?[] arguments) => (T)CreateInstance(typeof(T), arguments)!;

    /// <summary>
    /// Makes the type of a name only if it is a <typeparamref name="T"/>: the form for names from a configuration,
    /// which a server can change.
    /// </summary>
    public static T? CreateAs<T>(string? typeName, params object?[] arguments) where T : class =>
        GetTypeIncludingFormerNames(typeName) is { IsAbstract: false } type && type.IsAssignableTo(typeof(T))
            ? (T?)CreateInstance(type, arguments)
            : null;

    /// <summary>
    /// One instance of every class that derives from or implements a type, in the order of discovery.
    /// </summary>
    public static List<T> CreateAll<T>() => [.. GetInheritingTypes(typeof(T)).Select(type => (T)CreateInstance(type)!)];

    /// <summary>Null unless it is a value type.</summary>
    /// <exception cref="ArgumentException">It is an open generic one, or a structure that is not public.</exception>
    public static object? GetDefaultValue(Type? type)
    {
        if (type is not { IsValueType: true }) return null;
        var flaw = type.ContainsGenericParameters ? "contains generic parameters"
            : type is { IsVisible: false, IsEnum: false } ? "is not a publicly-visible type"
            : null;
        if (flaw is null) return Activator.CreateInstance(type);
        throw new ArgumentException(
            $"The supplied value type <{type}> {flaw}, so the default value cannot be retrieved");
    }

    public static bool IsListOrArray(Type type) =>
        type.IsArray || (type.IsGenericType && type.IsAssignableTo(typeof(IList)));

    public static bool IsDictionary(Type type) => type.IsGenericType && type.IsAssignableTo(typeof(IDictionary));

    /// <summary>The type of the elements of an array or a list.</summary>
    public static Type GetArrayTypeElementType(Type type) => IsListOrArray(type)
        ? type.GetElementType() ?? type.GenericTypeArguments[0]
        : throw new ArgumentException("Give type is not an array type");

    /// <summary>A type's own instance fields as they are declared, then those of its bases.</summary>
    public static IEnumerable<FieldInfo> GetAllFieldsForType(Type? type) => type is null
        ? []
        : type.GetFields(OwnInstanceFields).OrderBy(field => field.MetadataToken)
            .Concat(GetAllFieldsForType(type.BaseType));

    /// <summary>An assembly-qualified name without versions, cultures and keys.</summary>
    public static string StripAssemblyFullyQualifiedTypeName(string name) => AssemblyDetails().Replace(name, "");

    [GeneratedRegex(@", ((Culture|PublicKeyToken)=\w*)|(, Version=\d+.\d+.\d+.\d+)")]
    private static partial Regex AssemblyDetails();

    // Nothing here calls what follows.

    public static bool TryGetType(string? fullName, out Type? type) => (type = GetType(fullName)) is not null;

    public static IEnumerable<Type> GetAllTypesAsEnumerable() => GetAllTypes();
}

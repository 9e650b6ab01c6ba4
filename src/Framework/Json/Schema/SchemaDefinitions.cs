using System.Reflection;

namespace Tervani;

/// <summary>The kinds of <see cref="SchemaTypeDefinition"/>.</summary>
public static class SchemaTypes
{
    public const string Object = "object", Array = "array", Enum = "enum";
    public const string String = "string", Decimal = "decimal", Boolean = "boolean", Integer = "integer";
}

/// <summary>One type in a <see cref="Schema"/>.</summary>
public class SchemaTypeDefinition(string kind, Type described)
{
    /// <summary>One of <see cref="SchemaTypes"/>.</summary>
    public readonly string type = kind;

    public readonly string assemblyType = described.FullName!;
}

public sealed class ComplexSchemaTypeDefinition(Type described) : SchemaTypeDefinition(SchemaTypes.Object, described)
{
    public readonly Dictionary<string, SchemaFieldDefinition> properties = [];
}

public sealed class ArraySchemaTypeDefinition(Type described, SchemaFieldDefinition item)
    : SchemaTypeDefinition(SchemaTypes.Array, described)
{
    public readonly SchemaFieldDefinition element = item;
}

public sealed class EnumSchemaTypeDefinition(Type described) : SchemaTypeDefinition(SchemaTypes.Enum, described)
{
    /// <summary>The kind of value that an editor writes for a choice.</summary>
    public readonly string insertType = SchemaTypes.Integer;

    /// <summary>That value for each name.</summary>
    public readonly Dictionary<string, string> values =
        Enum.GetNames(described).ToDictionary(name => name, name => ((Enum)Enum.Parse(described, name)).ToString("D"));
}

/// <summary>A field, the element of a list, or an entry of a <see cref="Schema"/>.</summary>
/// <param name="title">Its name; empty for an element.</param>
/// <param name="possibleTypes">The types that its value may have.</param>
/// <param name="fieldInfo">None for an entry.</param>
/// <param name="isGeneric">Whether its value is written with its type.</param>
public sealed record SchemaFieldDefinition(string title, Type[] possibleTypes, FieldInfo? fieldInfo, bool isGeneric)
{
    // Nothing here calls what follows.

    public IEnumerable<string> possibleTypesId => possibleTypes.Select(JsonSchemaGenerator.GetTypeRefForType);

    public bool hideInInspector => fieldInfo.Has<HideInInspectorAttribute>();
}

namespace Tervani;

/// <summary>Describes types to an editor outside the program, exactly as far as the serializer writes them.</summary>
public sealed class Schema
{
    /// <summary>The entries that it was made for.</summary>
    public readonly Dictionary<string, SchemaFieldDefinition> fields = [];

    /// <summary>Every type that they lead to, by its reference.</summary>
    public readonly Dictionary<string, SchemaTypeDefinition> types = [];

    public SchemaTypeDefinition? GetTypeDefinitionForRef(string? typeRef) => types.GetValueOrDefault(typeRef ?? "");

    public SchemaTypeDefinition? GetTypeDefinition(Type type) =>
        GetTypeDefinitionForRef(JsonSchemaGenerator.GetTypeRefForType(type));

    /// <summary>A field of a type, the element of a list, or without an owner one of the entries.</summary>
    public SchemaFieldDefinition? GetFieldDefinition(string fieldName, Type? ownerType = null) => ownerType is null
        ? fields.GetValueOrDefault(fieldName)
        : GetTypeDefinition(ownerType) switch
        {
            ArraySchemaTypeDefinition list => list.element,
            ComplexSchemaTypeDefinition complex => complex.properties.GetValueOrDefault(fieldName),
            _ => null,
        };
}

/*
 * Turns runtime types into a schema by walking their serializable fields depth first. Each named
 * type becomes an entry, and DefineTypesOf follows the entries through list elements and members,
 * with Define choosing the form of a type and Describe the types a value may have. The schema's
 * type table is both the result and the record of what was visited, which is what ends the
 * recursion.
 */
using System.Reflection;

namespace Tervani;

/// <summary>Builds a <see cref="Schema"/>.</summary>
public static class JsonSchemaGenerator
{
    /// <summary>
    /// A type listed here is a leaf: it goes by its nickname, and its own fields are not followed.
    /// </summary>
    static readonly IReadOnlyDictionary<Type, (string Nickname, string Kind)> Scalars =
        new Dictionary<Type, (string, string)>
        {
            [typeof(int)] = ("int", SchemaTypes.Integer),
            [typeof(uint)] = ("uint", SchemaTypes.Integer),
            [typeof(long)] = ("long", SchemaTypes.Integer),
            [typeof(ulong)] = ("ulong", SchemaTypes.Integer),
            [typeof(short)] = ("short", SchemaTypes.Integer),
            [typeof(ushort)] = ("ushort", SchemaTypes.Integer),
            [typeof(float)] = ("float", SchemaTypes.Decimal),
            [typeof(double)] = ("double", SchemaTypes.Decimal),
            [typeof(decimal)] = ("decimal", SchemaTypes.Decimal),
            [typeof(bool)] = ("bool", SchemaTypes.Boolean),
            [typeof(string)] = ("string", SchemaTypes.String),
            [typeof(char)] = ("char", SchemaTypes.String),
        };

    public static Schema Generate(Type type) => Generate(new Dictionary<string, Type> { [type.FullName!] = type });

    /// <param name="types">The schema's entries, by name.</param>
    public static Schema Generate(IReadOnlyDictionary<string, Type> types)
    {
        var schema = new Schema();
        foreach (var (name, type) in types) schema.fields[name] = new(type.Name, [type], null, isGeneric: false);
        // The walk adds to the types alone, so the entries can be enumerated meanwhile.
        foreach (var entry in schema.fields.Values) DefineTypesOf(entry, schema);
        return schema;
    }

    /// <summary>The name under which a schema lists a type.</summary>
    public static string GetTypeRefForType(Type type)
    {
        if (Scalars.TryGetValue(type, out var scalar)) return scalar.Nickname;
        if (!ReflectionUtility.IsListOrArray(type)) return type.FullName!;
        var element = ReflectionUtility.GetArrayTypeElementType(type);
        // The element appears by its runtime name, not its nickname: int[] gives "System.Int32[]",
        // and a list of int gives "List<System.Int32>".
        return type.IsArray ? $"{element}[]" : $"List<{element}>";
    }

    static void DefineTypesOf(SchemaFieldDefinition field, Schema schema)
    {
        // The filter is lazy and asks just before each turn, so a type already defined through an
        // earlier one's fields is skipped.
        foreach (var type in field.possibleTypes.Where(type => schema.GetTypeDefinition(type) is null))
        {
            // Entered before its fields are followed, so that a type that contains itself is defined once.
            var definition = schema.types[GetTypeRefForType(type)] = Define(type, field.fieldInfo);
            if (definition is ArraySchemaTypeDefinition list) DefineTypesOf(list.element, schema);
            if (definition is not ComplexSchemaTypeDefinition complex) continue;
            // Where a type hides a base's field of the same name, TryAdd keeps the one with the
            // lower token.
            foreach (var member in JsonUtility.GetSerializableFields(type).OrderBy(member => member.MetadataToken))
                complex.properties.TryAdd(member.Name, Describe(member.Name, member, member.FieldType));
            foreach (var property in complex.properties.Values) DefineTypesOf(property, schema);
        }
    }

    static SchemaTypeDefinition Define(Type type, FieldInfo? field)
    {
        if (Scalars.TryGetValue(type, out var scalar)) return new SchemaTypeDefinition(scalar.Kind, type);
        // The element is described with the field that holds the list, so a GenericObjectAttribute
        // there counts for the elements.
        if (ReflectionUtility.IsListOrArray(type))
            return new ArraySchemaTypeDefinition(
                type, Describe("", field, ReflectionUtility.GetArrayTypeElementType(type)));
        return type.IsEnum ? new EnumSchemaTypeDefinition(type) : new ComplexSchemaTypeDefinition(type);
    }

    static SchemaFieldDefinition Describe(string title, FieldInfo? field, Type type)
    {
        var isGeneric = type.IsAbstract || field.Has<GenericObjectAttribute>();
        Type[] heirs = isGeneric && !ReflectionUtility.IsListOrArray(type)
            ? [.. ReflectionUtility.GetInheritingTypes(type, includeBaseType: true)]
            : [];
        // A marked concrete type without heirs falls back to itself, as does a marked list; an
        // abstract type without heirs is left with no possible types.
        return new SchemaFieldDefinition(title, heirs.Length > 0 || type.IsAbstract ? heirs : [type], field, isGeneric);
    }
}

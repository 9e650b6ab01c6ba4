/*
 * Writes an object graph into one JsonWriter. Write picks the form for a value; WriteObject,
 * WriteList, WriteGrid and WriteDictionary call back into it for what they contain. WriteObject
 * and WriteList also push each field name or index onto path and pop it afterwards, so that
 * WriteField can ask the provider for the generic data at that place. A value that cannot be
 * written is logged and becomes null.
 */
using System.Collections;
using System.Reflection;

namespace Tervani;

/// <summary>Writes objects as JSON, field by field.</summary>
/// <param name="provider">The object being written, if it keeps generic data.</param>
sealed class JsonSerializer(IGenericDataProvider? provider)
{
    /// <summary>
    /// The readers and the generic data look for these exact keys, so another spelling would leave
    /// stored texts unrecognized.
    /// </summary>
    public const string EncodedTypeKey = "core_InstanceType";
    public const string EncodedValueKey = "core_InstanceValue";

    readonly JsonWriter output = new();

    /// <summary>The field names and indexes that lead to the value being written.</summary>
    readonly List<string> path = [];

    public static string Serialize(object? value)
    {
        // Only the outermost object is asked for generic data, and the paths start from it.
        var serializer = new JsonSerializer(value as IGenericDataProvider);
        serializer.Write(value, field: null);
        return serializer.output.ToString();
    }

    /// <summary>Whether a reader could not tell from the field alone which class to make.</summary>
    public static bool NeedsTypeEntry(Type type, FieldInfo? field) =>
        type.Has<EncodeInstanceTypeToJsonAttribute>() || field.Has<EncodeInstanceTypeToJsonAttribute>()
        || field.Has<GenericObjectAttribute>()
        || (field?.FieldType is { } declared && (ReflectionUtility.IsListOrArray(declared)
            ? ReflectionUtility.GetArrayTypeElementType(declared)
            : declared).IsAbstract);

    /// <summary>
    /// Also called by GenericDataWriter, so that both sources give the same text.
    /// </summary>
    public static void WriteScalar(JsonWriter output, object value, FieldInfo? field)
    {
        var isQuoted = value is string or DateTime or TimeSpan
            || field.Has<SerializeToJsonAsStringAttribute>() || value.GetType().Has<SerializeToJsonAsStringAttribute>();
        // An enumeration shows the difference: DayOfWeek.Friday is "Friday" when quoted and 5 when
        // not. JsonScalars reads both.
        if (isQuoted) output.Quoted(JsonScalars.TextOf(value));
        else output.Raw(value is Enum choice ? choice.ToString("D") : JsonScalars.TextOf(value));
    }

    /// <param name="field">Where the value is held; for an item of a list, the list's field.</param>
    void Write(object? value, FieldInfo? field, bool isItem = false)
    {
        // The order of the cases matters. A string is also an IEnumerable and a dictionary also a
        // list of pairs, so the narrower cases must come first.
        switch (value)
        {
            case null: output.Raw(JsonProperty.NullText); break;
            case var _ when JsonScalars.IsScalar(value.GetType()):
                // An item gets no field here, so a marker on a list's field that asks for quotes
                // does not reach its scalars.
                WriteScalar(output, value, isItem ? null : field);
                break;
            case PropertyTree tree: output.Tree(tree); break;
            case ICustomJsonSerialization custom: output.Tree(custom.Serialize()); break;
            case IDictionary map: WriteDictionary(map); break;
            // An empty grid has no rows to walk and falls through to the list case, which writes
            // [].
            case Array { Rank: > 1, Length: > 0 } grid: WriteGrid(grid, []); break;
            case IEnumerable items when !value.GetType().Has<SerializeToJsonDirectlyAttribute>():
                // Objects in the list still get its field, from which NeedsTypeEntry sees whether
                // the element type is abstract.
                WriteList(items.Cast<object?>(), item => Write(item, field, isItem: true));
                break;
            // Catches primitives that JsonScalars does not know, such as IntPtr, before they are
            // taken for objects with fields.
            case var _ when value.GetType().IsPrimitive:
                Refuse($"Unable to parse object {value} of type {value.GetType()} with key {field?.Name}");
                break;
            default: WriteObject(value, field); break;
        }
    }

    void WriteObject(object value, FieldInfo? field)
    {
        (value as ConfigNode)?.OnWillSerialize();
        var type = value.GetType();
        output.Raw("{");
        if (NeedsTypeEntry(type, field)) output.Entry(EncodedTypeKey).Quoted(JsonUtility.StoredNameOf(type));
        foreach (var member in JsonUtility.GetSerializableFields(type))
        {
            // The key may be an alias, but the path takes the field's own name, because generic
            // data are stored under that.
            output.Entry(JsonUtility.KeyOf(member));
            path.Add(member.Name);
            WriteField(member, member.GetValue(value));
            path.RemoveAt(path.Count - 1);
        }
        output.Raw("}");
    }

    /// <summary>Generic data stand in for a field that is marked so, and for one that is empty.</summary>
    void WriteField(FieldInfo field, object? value)
    {
        var isGeneric = field.Has<GenericObjectAttribute>();
        // The path is joined as in items/2/target. A field that is unmarked and has a value is not
        // looked up.
        var data = isGeneric || value is null ? provider?.GetGenericData(string.Join('/', path)) : null;
        // A marked field never falls back to its own value: without data it still goes to
        // GenericDataWriter, and without a provider it is refused.
        if (!isGeneric && data is null) Write(value, field);
        else if (provider is null) Refuse($"Could not serialize generic data of the {field.FieldType}");
        else new GenericDataWriter(output).Write(field.FieldType, data, field, namesType: true);
    }

    /// <summary>
    /// Serves both lists and the rows of a grid; the index on the path lets fields inside an item
    /// find their data.
    /// </summary>
    void WriteList<T>(IEnumerable<T> items, Action<T> write)
    {
        output.Raw("[");
        foreach (var (index, item) in items.Index())
        {
            output.Entry();
            path.Add(index.ToString());
            write(item);
            path.RemoveAt(path.Count - 1);
        }
        output.Raw("]");
    }

    /// <summary>
    /// Adds one index per level until there is one for each dimension, so a 2 by 3 grid becomes two
    /// lists of three. JsonDeserializer.ReadArray expects that nesting.
    /// </summary>
    void WriteGrid(Array grid, int[] indexes)
    {
        if (indexes.Length == grid.Rank) Write(grid.GetValue(indexes), field: null);
        else WriteList(
            Enumerable.Range(0, grid.GetLength(indexes.Length)), index => WriteGrid(grid, [.. indexes, index]));
    }

    void WriteDictionary(IDictionary map)
    {
        // Checked before the brace is written, so a refused dictionary leaves a plain null. A
        // class that derives from a generic dictionary but has no type arguments itself lands in
        // the empty case.
        switch (map.GetType().GenericTypeArguments)
        {
            case []: Refuse("Can't serialize non-generic dictionary"); return;
            case { Length: not 2 }: Refuse("Can't serialize dictionary of different number of args than 2!"); return;
            case [var keyType, _] when !JsonUtility.IsKeyType(keyType):
                Refuse($"Type {keyType} can't be used as a key in serialized dictionary!");
                return;
        }
        output.Raw("{");
        foreach (DictionaryEntry entry in map)
        {
            output.Entry(JsonScalars.TextOf(entry.Key));
            Write(entry.Value, field: null);
        }
        output.Raw("}");
    }

    /// <summary>
    /// The null keeps the JSON well formed, since a key may already have been written that needs a
    /// value.
    /// </summary>
    void Refuse(string reason)
    {
        Log.Error(reason);
        output.Raw(JsonProperty.NullText);
    }
}

/*
 * Builds an object of a wanted type by walking a PropertyTree. Read settles the actual type,
 * creates the instance and hands it to the filler for its shape: array, list, dictionary or plain
 * fields. The fillers give scalars to JsonScalars and sub-trees to ReadInner, which calls Read
 * again, so the recursion follows the nesting of the tree. The null treatment is the only state,
 * and only FillFields consults it.
 */
using System.Collections;
using System.Runtime.Serialization;

namespace Tervani;

/// <summary>Builds objects from a tree. Keys that no field has are passed over.</summary>
sealed class JsonDeserializer(StringNullTreatment nulls)
{
    public object Read(Type type, PropertyTree propertyTree)
    {
        if (propertyTree is null) throw new ArgumentException("Property tree cannot be null", nameof(propertyTree));
        if (type == typeof(PropertyTree)) return propertyTree;
        type = NamedType(propertyTree, type) ?? type
            ?? throw new ArgumentException("Type cannot be null when deserializing object", nameof(type));
        // With no better type known, the layout decides: [1,2] becomes an object[], {"a":1} a
        // Dictionary<string, object>.
        if (type == typeof(object))
            type = propertyTree.HasSequentialLayout ? typeof(object[]) : typeof(Dictionary<string, object>);
        if (type.IsArray) return ReadArray(type, propertyTree);

        // The instance stays boxed as an object, so the fields that reflection sets on a struct
        // are still there when it is returned.
        var value = ReflectionUtility.CreateInstance(Nullable.GetUnderlyingType(type) ?? type)!;
        switch (value)
        {
            // This case comes first so that a collection that reads itself is not filled as a
            // collection. It and the list case return at once, without the deserialization
            // callback.
            case ICustomJsonSerialization custom: custom.Deserialize(propertyTree); return value;
            case IList list when type.IsGenericType: FillList(list, propertyTree); return value;
            case IDictionary map when type.IsGenericType: FillDictionary(map, propertyTree); break;
            default: FillFields(value, propertyTree); break;
        }
        (value as IDeserializationCallback)?.OnDeserialization(null);
        return value;
    }

    /// <summary>The text may come from a server, so it can only choose among the heirs of what was asked for.</summary>
    static Type? NamedType(PropertyTree tree, Type? asked)
    {
        var name = tree.Properties.GetValueOrDefault(JsonSerializer.EncodedTypeKey)?.Value;
        if (ReflectionUtility.GetTypeIncludingFormerNames(name) is not { } named) return null;
        // Where anything would do, the named type must carry the marker; otherwise it must fit the
        // type asked for. A refused name is logged and reading goes on with the asked type.
        var isAllowed = asked is null || asked == typeof(object)
            ? named.Has<EncodeInstanceTypeToJsonAttribute>()
            : named.IsAssignableTo(asked);
        if (!isAllowed) Misfits.Error("The type '{0}' cannot stand where a '{1}' is read.", named, asked);
        return isAllowed ? named : null;
    }

    void FillFields(object target, PropertyTree tree)
    {
        var type = target.GetType();
        foreach (var (key, cell) in tree.Properties)
        {
            if (JsonUtility.SerializableField(type, key) is not { } field) continue;
            // The comparison looks at the text and not at its kind, so a quoted "null" also
            // empties the field.
            var isAbsent = nulls == StringNullTreatment.Default && cell.Value == JsonProperty.NullText;
            field.SetValue(target, isAbsent ? null : JsonScalars.Read(field.FieldType, cell, field.Name));
        }
        foreach (var (key, inner) in tree.PropertyTrees)
            if (JsonUtility.SerializableField(type, key) is { } field)
                field.SetValue(target, ReadInner(field.FieldType, inner));
    }

    /// <summary>
    /// Scalars are added before containers, whatever their indexes: [{},5] gives 5 first and then
    /// the object.
    /// </summary>
    void FillList(IList list, PropertyTree tree)
    {
        var type = list.GetType().GenericTypeArguments[0];
        foreach (var (key, cell) in tree.Properties) list.Add(JsonScalars.Read(type, cell, $"array[{key}]"));
        foreach (var inner in tree.PropertyTrees.Values) list.Add(ReadInner(type, inner));
    }

    /// <summary>
    /// Keys are parsed before they are added, so the texts "1" and "01" are the same int key and
    /// the second Add throws.
    /// </summary>
    void FillDictionary(IDictionary map, PropertyTree tree)
    {
        var (keyType, valueType) = (map.GetType().GenericTypeArguments[0], map.GetType().GenericTypeArguments[1]);
        foreach (var (key, cell) in tree.Properties) map.Add(KeyFrom(key), JsonScalars.Read(valueType, cell, "value"));
        foreach (var (key, inner) in tree.PropertyTrees) map.Add(KeyFrom(key), ReadInner(valueType, inner));

        object KeyFrom(string text) => JsonScalars.Read(keyType, text, "key")!;
    }

    Array ReadArray(Type type, PropertyTree tree)
    {
        // Each length is the count of the first sub-tree one level down: [[1,2,3],[4,5,6]] read as
        // int[,] gives 2 and 3. A level that is missing counts as 0.
        var lengths = new int[type.GetArrayRank()];
        var row = tree;
        for (var dimension = 0; dimension < lengths.Length; dimension++)
            (lengths[dimension], row) = (row?.Count ?? 0, row?.PropertyTrees.Values.FirstOrDefault());
        var elementType = type.GetElementType()!;
        var array = Array.CreateInstance(elementType, lengths);
        Fill(tree, []);
        return array;

        void Fill(PropertyTree part, int[] outer)
        {
            var isLast = outer.Length == lengths.Length - 1;
            // Items are looked up by index, so they keep their places. An index without data
            // leaves the element's default, and anything beyond the length taken from the first
            // row is not read.
            for (var index = 0; index < lengths[outer.Length]; index++)
            {
                int[] place = [.. outer, index];
                var inner = part.PropertyTrees.GetValueOrDefault(index.ToString());
                if (inner is not null && !isLast) Fill(inner, place);
                else if (inner is not null) array.SetValue(ReadInner(elementType, inner), place);
                else if (isLast && part.Properties.TryGetValue(index.ToString(), out var cell))
                    array.SetValue(JsonScalars.Read(elementType, cell, ""), place);
            }
        }
    }

    /// <summary>
    /// Stops a container from being read as a scalar, which Read itself does not check.
    /// </summary>
    object ReadInner(Type type, PropertyTree tree) => JsonScalars.IsScalar(type)
        ? throw new ArgumentException($"A container stands where a '{type}' is read.")
        : Read(type, tree);
}

/*
 * Writes an object, with all that it holds, into a property tree. SerializeToGenericObject sorts a
 * value into scalar, dictionary, list or plain object, and Store makes a child tree for each part
 * and calls back into it, down to the scalars. GetSerializationSupportForField decides which
 * fields of a plain object take part. Since the calls follow every reference, the object must not
 * contain itself.
 */
using System.Collections;
using System.Reflection;

namespace Tervani;

/// <summary>Where an editor can store a field's value.</summary>
public enum SerializationSupport
{
    /// <summary>In the asset itself.</summary>
    Orin,

    /// <summary>In generic data.</summary>
    CoreGeneric,

    /// <summary>
    /// Nowhere: fields of this kind are passed over when an object is stored.
    /// </summary>
    None,
}

/// <summary>Turns objects into generic data; for editors.</summary>
public static class GenericDataCapture
{
    /// <summary>
    /// The order of the arms counts. List&lt;int&gt; must meet the collection arm before the one
    /// that refuses generic classes. An int ends as Orin, while an int?, an interface or an
    /// abstract class ends as CoreGeneric.
    /// </summary>
    public static SerializationSupport GetSerializationSupportForField(FieldInfo field) => field.FieldType switch
    {
        var type when type == typeof(object) || type.IsAssignableTo(typeof(Delegate)) => SerializationSupport.None,
        var type when ReflectionUtility.IsListOrArray(type) || ReflectionUtility.IsDictionary(type) =>
            SerializationSupport.CoreGeneric,
        { IsGenericType: true, IsClass: true } => SerializationSupport.None,
        { IsGenericType: false, IsAbstract: false } => SerializationSupport.Orin,
        _ => SerializationSupport.CoreGeneric,
    };

    /// <summary>The fields that can be stored at all.</summary>
    public static IEnumerable<FieldInfo> GetCorePropertySourceFieldsForType(Type type) => JsonUtility
        .GetSerializableFields(type)
        .Where(field => GetSerializationSupportForField(field) != SerializationSupport.None);

    /// <summary>Stores a value in a tree, or else at the top of a provider's data.</summary>
    public static void FillGenericDataForObject(IGenericDataProvider provider, object value, PropertyTree? tree = null)
    {
        SerializeToGenericObject(tree ?? provider.GenericData, value);
        provider.MarkDirty();
    }

    /// <summary>
    /// Adds and updates but removes nothing, so keys that the tree already has and the value lacks
    /// stay. List items are keyed by position: 7, null, 9 gives "0" and "2", with a warning for the
    /// gap.
    /// </summary>
    public static void SerializeToGenericObject(PropertyTree tree, object value)
    {
        if (JsonScalars.IsScalar(value.GetType()))
            tree.AddOrUpdateProperty(JsonSerializer.EncodedValueKey, JsonScalars.TextOf(value));
        else if (value is IDictionary map)
            foreach (DictionaryEntry entry in map) Store(tree, JsonScalars.TextOf(entry.Key), entry.Value);
        else if (value is IList items)
            foreach (var (index, item) in items.Cast<object?>().Index())
                Store(tree, $"{index}", item, "Array element is null");
        else
            foreach (var field in GetCorePropertySourceFieldsForType(value.GetType()))
                Store(tree, field.Name, field.GetValue(value),
                    ReflectionUtility.IsListOrArray(field.FieldType) ? "Array is null" : null);
    }

    /// <summary>The sub-tree at a path; whatever is missing on the way is created.</summary>
    internal static PropertyTree Reach(PropertyTree root, string path) =>
        path.Split(PropertyTree.ConfigTreeSeparatorChar).Aggregate(root, Child);

    /// <summary>
    /// An existing child is reused, which lets Reach walk a path twice without losing what is
    /// there.
    /// </summary>
    static PropertyTree Child(PropertyTree tree, string key)
    {
        if (!tree.PropertyTrees.ContainsKey(key)) tree.AddPropertyTree(key, new PropertyTree());
        return tree.PropertyTrees[key];
    }

    /// <summary>
    /// A null leaves no child behind. It is reported only for list items and for list or array
    /// fields; other fields and dictionary values are passed over silently.
    /// </summary>
    static void Store(PropertyTree parent, string key, object? value, string? warningIfNull = null)
    {
        if (value is null)
        {
            if (warningIfNull is not null) Log.Warning(warningIfNull);
            return;
        }
        var tree = Child(parent, key);
        // Records the type of the value itself, not the declared one, so a field declared as an
        // interface keeps note of what it held. The value passed in at the top gets no such
        // record.
        tree.AddOrUpdateProperty(JsonSerializer.EncodedTypeKey, JsonUtility.StoredNameOf(value.GetType()));
        SerializeToGenericObject(tree, value);
    }
}

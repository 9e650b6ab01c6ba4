using System.Reflection;

namespace Tervani;

/// <summary>Writes generic data as the JSON that the values themselves would have given.</summary>
sealed class GenericDataWriter(JsonWriter output)
{
    /// <param name="type">The declared type of the value.</param>
    /// <param name="data">Its data; without any, a scalar is its default and all else is null.</param>
    /// <param name="field">Where it is held, if in a field.</param>
    /// <param name="namesType">Whether an object is written with its type in any case.</param>
    public void Write(Type type, PropertyTree? data, FieldInfo? field, bool namesType = false)
    {
        if (JsonScalars.IsScalar(type))
            WriteScalar(type, data?.GetProperty(JsonSerializer.EncodedValueKey)?.Value, field);
        else if (data is null) output.Raw(JsonProperty.NullText);
        else if (ReflectionUtility.IsDictionary(type)) WriteEntries(type.GenericTypeArguments[^1], data, isList: false);
        else if (ReflectionUtility.IsListOrArray(type))
            WriteEntries(ReflectionUtility.GetArrayTypeElementType(type), data, isList: true);
        else WriteObject(type, data, namesType || type.IsAbstract || JsonSerializer.NeedsTypeEntry(type, field));
    }

    void WriteScalar(Type type, string? text, FieldInfo? field)
    {
        var value =
            string.IsNullOrEmpty(text) ? ReflectionUtility.GetDefaultValue(type) : JsonScalars.Read(type, text, "");
        if (value is null || type == typeof(char)) output.Quoted(text ?? (value is null ? "" : "0"));
        else JsonSerializer.WriteScalar(output, value, field);
    }

    void WriteEntries(Type valueType, PropertyTree data, bool isList)
    {
        output.Raw(isList ? "[" : "{");
        foreach (var (index, key) in data.PropertyTrees.Keys.Index())
        {
            output.Entry(isList ? null : key);
            Write(valueType, data.PropertyTrees.GetValueOrDefault(isList ? index.ToString() : key), field: null);
        }
        output.Raw(isList ? "]" : "}");
    }

    void WriteObject(Type declaredType, PropertyTree data, bool namesType)
    {
        var typeName = data.GetProperty(JsonSerializer.EncodedTypeKey)?.Value;
        if (namesType && string.IsNullOrEmpty(typeName))
        {
            output.Raw(JsonProperty.NullText);
            return;
        }
        output.Raw("{");
        if (namesType) output.Entry(JsonSerializer.EncodedTypeKey).Quoted(typeName);
        var type = ReflectionUtility.GetTypeIncludingFormerNames(typeName) ?? declaredType;
        foreach (var field in JsonUtility.GetSerializableFields(type))
        {
            if (!data.PropertyTrees.TryGetValue(field.Name, out var inner)) continue;
            output.Entry(JsonUtility.KeyOf(field));
            Write(field.FieldType, inner, field);
        }
        output.Raw("}");
    }
}

namespace Tervani;

/// <summary>What the text null becomes when it is read into a field.</summary>
public enum StringNullTreatment
{
    /// <summary>No value, whether it was quoted or not.</summary>
    Default,

    /// <summary>A text like any other.</summary>
    NullToString,
}

/// <summary>
/// Reads and writes the framework's own dialect of JSON, which its stored files and its servers rely on: scalars are
/// written before containers, numbers keep their text, and a text that breaks off gives what was complete.
/// </summary>
public static partial class Json
{
    /// <summary>An object's public and marked fields as JSON.</summary>
    public static string SerializeToString(object? value, bool prettyPrint = false) =>
        Formatted(JsonSerializer.Serialize(value), prettyPrint);

    public static PropertyTree SerializeToPropertyTree(object? value) =>
        GetPropertyTreeFromJson(SerializeToString(value));

    /// <inheritdoc cref="GetPropertyTreeFromJson"/>
    public static T DeserializeFromString<T>(string? input, StringNullTreatment nulls = StringNullTreatment.Default) =>
        (T)DeserializeFromString(typeof(T), input, nulls);

    /// <inheritdoc cref="GetPropertyTreeFromJson"/>
    public static object DeserializeFromString(
        Type type, string? input, StringNullTreatment nulls = StringNullTreatment.Default) =>
        new JsonDeserializer(nulls).Read(type, GetPropertyTreeFromJson(input));

    public static T DeserializeFromPropertyTree<T>(PropertyTree tree) =>
        (T)DeserializeFromPropertyTree(typeof(T), tree);

    public static object DeserializeFromPropertyTree(Type type, PropertyTree tree) =>
        new JsonDeserializer(StringNullTreatment.Default).Read(type, tree);

    /// <summary>Reads a text; an empty one counts as an empty object.</summary>
    /// <exception cref="InvalidJsonFormatException">The text is malformed.</exception>
    /// <exception cref="ArgumentException">A value is empty or fits no field, or a key comes twice.</exception>
    public static PropertyTree GetPropertyTreeFromJson(string? input) => JsonParser.ParseJsonToPropertyTree(input);

    public static string GetJsonFromPropertyTree(PropertyTree tree, bool prettyPrint = false) =>
        Formatted(new JsonWriter().Tree(tree).ToString(), prettyPrint);

    /// <summary>A text as it must stand between quotes.</summary>
    public static string Escape(string? text) => new JsonWriter().Escaped(text).ToString();

    /// <summary>Puts quotes around a text and changes nothing else.</summary>
    public static string Enquote(string? text) => $"\"{text}\"";

    static string Formatted(string json, bool prettyPrint) => prettyPrint ? JsonUtility.PrettyPrintJson(json) : json;
}

namespace Tervani;

/// <summary>The kinds of JSON values. Objects and arrays become sub-trees, the others properties.</summary>
public enum JsonObjectType { String, Object, Number, Boolean, Array, Null }

/// <summary>A JSON scalar in a tree: its text exactly as it was written, and its kind.</summary>
public sealed class JsonProperty(string? value = "", JsonObjectType objectType = JsonObjectType.String)
    : SmartProperty<string>(value)
{
    public const string NullText = "null";

    public JsonObjectType ObjectType { get; set; } = objectType;

    /// <summary>Whether it is written in quotes.</summary>
    public bool EnquoteValue { get; set; } = objectType == JsonObjectType.String;

    public static JsonProperty Null() => new(NullText, JsonObjectType.Null);
}

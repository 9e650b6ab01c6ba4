using System.Text;

namespace Tervani;

/// <summary>Builds compact JSON text.</summary>
sealed class JsonWriter
{
    readonly StringBuilder text = new();

    public JsonWriter Raw(string? json)
    {
        text.Append(json);
        return this;
    }

    public JsonWriter Quoted(string? value) => Raw("\"").Escaped(value).Raw("\"");

    /// <summary>
    /// Begins an entry of a container: with a comma, unless it is the first, and with its key, if any.
    /// </summary>
    public JsonWriter Entry(string? key = null)
    {
        if (text[^1] is not ('{' or '[')) text.Append(',');
        return key is null ? this : Quoted(key).Raw(":");
    }

    public JsonWriter Tree(PropertyTree tree)
    {
        var isList = tree.HasSequentialLayout;
        Raw(isList ? "[" : "{");
        foreach (var (key, cell) in tree.Properties)
        {
            Entry(isList ? null : key);
            if (cell is JsonProperty { EnquoteValue: false } && IsLiteral(cell.Value)) Raw(cell.Value);
            else Quoted(cell.Value);
        }
        foreach (var (key, inner) in tree.PropertyTrees) Entry(isList ? null : key).Tree(inner);
        return Raw(isList ? "]" : "}");
    }

    public JsonWriter Escaped(string? value)
    {
        foreach (var character in value ?? "")
        {
            if (ShortEscape(character) is { } letter) text.Append('\\').Append(letter);
            else if (IsInvisible(character)) text.Append($"\\u{(int)character:x4}");
            else text.Append(character);
        }
        return this;
    }

    public override string ToString() => text.ToString();

    /// <summary>
    /// A cell keeps its kind when a patch replaces its text, and any text written bare would break the JSON.
    /// </summary>
    static bool IsLiteral(string? value) =>
        value is "true" or "false" or JsonProperty.NullText || JsonUtility.IsValidJsonNumber(value);

    static char? ShortEscape(char character) => character switch
    {
        '"' or '\\' => character,
        '\b' => 'b',
        '\t' => 't',
        '\n' => 'n',
        '\f' => 'f',
        '\r' => 'r',
        _ => null,
    };

    static bool IsInvisible(char character) => (int)character
        is <= 0x1F or (>= 0x7F and <= 0x9F) or 0xAD or (>= 0x600 and <= 0x604) or 0x70F or 0x17B4 or 0x17B5
        or (>= 0x200C and <= 0x200F) or (>= 0x2028 and <= 0x202F) or (>= 0x2060 and <= 0x206F) or 0xFEFF or >= 0xFFF0;
}

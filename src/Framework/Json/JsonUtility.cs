using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;

namespace Tervani;

/// <summary>Rules of the JSON dialect that reading and writing share.</summary>
public static partial class JsonUtility
{
    static readonly Memo<Type, FieldInfo[]> SerializableFields =
        new(type => [.. ReflectionUtility.GetAllFieldsForType(type).Where(IsSerializable)]);

    static readonly Memo<Type, Dictionary<string, FieldInfo>> SerializableByKey =
        new(type => ByKey(SerializableFields[type]));

    static readonly Memo<Type, Dictionary<string, FieldInfo>> AllByKey =
        new(type => ByKey([.. ReflectionUtility.GetAllFieldsForType(type)]));

    public static bool IsValidJsonNumber(string? text) => text is not null && Number().IsMatch(text);

    /// <summary>Compact JSON with each entry on a line of its own, indented by tabs.</summary>
    public static string PrettyPrintJson(string json)
    {
        var pretty = new StringBuilder(json.Length * 2);
        var (level, isInString, isEscaped) = (0, false, false);
        foreach (var character in json)
        {
            if (character == '"' && !isEscaped) isInString = !isInString;
            isEscaped = character == '\\' && !isEscaped;
            if (!isInString && character is '}' or ']') BreakLine(--level);
            pretty.Append(character);
            if (isInString) continue;
            if (character is '{' or '[') BreakLine(++level);
            else if (character == ',') BreakLine(level);
            else if (character == ':') pretty.Append(' ');
        }
        return pretty.ToString();

        void BreakLine(int tabs) => pretty.Append('\n').Append('\t', Math.Max(0, tabs));
    }

    /// <summary>
    /// The fields that are written and read, a type's own before its base's: the public ones, and those marked
    /// <see cref="SerializeToJsonAttribute"/> or <see cref="AuthoredAttribute"/>.
    /// </summary>
    public static IReadOnlyList<FieldInfo> GetSerializableFields(Type type, params Type[] ignoredAttributeTypes)
    {
        var fields = SerializableFields[type];
        return ignoredAttributeTypes.Length == 0
            ? fields
            : Array.FindAll(fields, field =>
                !field.GetCustomAttributes().Any(marker => ignoredAttributeTypes.Contains(marker.GetType())));
    }

    internal static bool Has<T>(this MemberInfo? member) where T : Attribute => member?.IsDefined(typeof(T)) == true;

    internal static string KeyOf(FieldInfo field) =>
        field.GetCustomAttribute<SerializeToJsonAsAttribute>()?.Alias ?? field.Name;

    /// <summary>The field that a key fills when an object is read.</summary>
    internal static FieldInfo? SerializableField(Type type, string key) =>
        SerializableByKey[type].GetValueOrDefault(key);

    /// <summary>The field that a key changes when an object is patched, which may be any.</summary>
    internal static FieldInfo? AnyField(Type type, string key) => AllByKey[type].GetValueOrDefault(key);

    internal static bool IsKeyType(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    /// <summary>The full name, a comma and the assembly.</summary>
    internal static string StoredNameOf(Type type) =>
        ReflectionUtility.StripAssemblyFullyQualifiedTypeName(type.AssemblyQualifiedName!);

    /// <summary>A field's own name wins over another's alias.</summary>
    static Dictionary<string, FieldInfo> ByKey(FieldInfo[] fields) => fields.Select(field => (Key: field.Name, field))
        .Concat(fields.Select(field => (Key: KeyOf(field), field))).DistinctBy(entry => entry.Key).ToDictionary();

    static bool IsSerializable(FieldInfo field) =>
        !field.FieldType.IsAssignableTo(typeof(Delegate)) && !field.Has<DontSerializeToJsonAttribute>()
        && (field.Has<SerializeToJsonAttribute>()
            || (field.IsPublic ? !field.Has<NonSerializedAttribute>() : field.Has<AuthoredAttribute>()));

    [GeneratedRegex(@"\A-?(0|[1-9][0-9]*)(\.[0-9]+)?([eE][+-]?[0-9]+)?\z")]
    private static partial Regex Number();
}

using System.Globalization;

namespace Tervani;

/// <summary>Single values to and from their texts.</summary>
static class JsonScalars
{
    static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    static readonly IReadOnlyDictionary<Type, Parser> Parsers = new Dictionary<Type, Parser>
    {
        [typeof(bool)] = Parse<bool>,
        [typeof(byte)] = Parse<byte>,
        [typeof(sbyte)] = Parse<sbyte>,
        [typeof(short)] = Parse<short>,
        [typeof(ushort)] = Parse<ushort>,
        [typeof(int)] = Parse<int>,
        [typeof(uint)] = Parse<uint>,
        [typeof(long)] = Parse<long>,
        [typeof(ulong)] = Parse<ulong>,
        [typeof(float)] = ParseFraction<float>,
        [typeof(double)] = ParseFraction<double>,
        [typeof(decimal)] = ParseFraction<decimal>,
        [typeof(char)] = text => text.Length == 1 ? text[0] : Parse<ushort>(text) is ushort code ? (char)code : null,
        [typeof(string)] = text => text,
        [typeof(DateTime)] = Parse<DateTime>,
        [typeof(TimeSpan)] = Parse<TimeSpan>,
    };

    /// <summary>Null if the text does not fit.</summary>
    delegate object? Parser(string text);

    public static bool IsScalar(Type type) => type.IsEnum || Parsers.ContainsKey(type);

    /// <summary>The text of a value, without quotes or escapes.</summary>
    public static string TextOf(object value) => value switch
    {
        bool flag => flag ? "true" : "false",
        char character => ((int)character).ToString(Invariant),
        float number => number.ToString("G7", Invariant),
        double number => number.ToString("G15", Invariant),
        DateTime moment => moment.ToString("s", Invariant),
        _ => Convert.ToString(value, Invariant) ?? "",
    };

    /// <summary>Like the other form; a JSON null read as something that is no scalar gives null.</summary>
    public static object? Read(Type type, SmartProperty<string> cell, string name) =>
        cell.Value is null || (cell is JsonProperty { ObjectType: JsonObjectType.Null } && !IsScalar(type))
            ? null
            : Read(type, cell.Value, name);

    /// <summary>
    /// The value of a text. If it does not fit, that is logged and the type's default given; where there is no fitting
    /// default the text itself comes back, and assigning it fails.
    /// </summary>
    public static object? Read(Type declaredType, string text, string name)
    {
        var type = Nullable.GetUnderlyingType(declaredType) ?? declaredType;
        if (!IsScalar(type)) return text;
        if ((type.IsEnum ? ParseEnum(type, text) : Parsers[type](text)) is { } value) return value;
        Misfits.Error("Can't parse and match type for field: {0} with value '{1}'", name, text);
        return type.IsEnum ? text : ReflectionUtility.GetDefaultValue(type);
    }

    static object? Parse<T>(string text) where T : IParsable<T> =>
        T.TryParse(text, Invariant, out var value) ? value : null;

    static object? ParseFraction<T>(string text) where T : INumberBase<T> =>
        T.TryParse(text, NumberStyles.Any, Invariant, out var value) ? value : null;

    static object? ParseEnum(Type type, string text) => Parse<int>(text) is int number
        ? Enum.ToObject(type, number)
        : Enum.IsDefined(type, text) ? Enum.Parse(type, text) : null;
}

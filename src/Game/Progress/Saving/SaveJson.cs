using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Sunmerra.Progress;

/// <summary>The JSON of saved records. What a text leaves out, or gives as null, keeps its default.</summary>
public static class SaveJson
{
    static readonly JsonSerializerOptions Options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        // One number gone wrong must not keep everything else from being saved.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { SkipNulls } },
    };

    /// <summary>A record as compact text.</summary>
    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    /// <summary>The record in a text, or null when it holds none: not even one of its members.</summary>
    public static T? Read<T>(string json) where T : class
    {
        try
        {
            using var document = JsonDocument.Parse(json);
            var isRecord = document.RootElement is { ValueKind: JsonValueKind.Object } root
                && Options.GetTypeInfo(typeof(T)).Properties.Any(member => root.TryGetProperty(member.Name, out _));
            return isRecord ? document.Deserialize<T>(Options) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Reads without forgiving: a text that is no such JSON throws a <see cref="JsonException"/>.</summary>
    public static T? Parse<T>(string json) where T : class => JsonSerializer.Deserialize<T>(json, Options);

    static void SkipNulls(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property.Set is not { } set)
                continue;

            property.Set = (record, value) =>
            {
                while (value is IList list && list.Contains(null))
                    list.Remove(null);
                if (value is not null)
                    set(record, value);
            };
        }
    }
}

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

    /// <summary>
    /// Whether a text of this version lacks a member and has an unknown one instead. One flipped bit does that to a
    /// name, and what stood under it would silently start anew.
    /// </summary>
    public static bool HasStrangeName<T>(string json, T record, int version) where T : BaseSaveData
    {
        using var given = JsonDocument.Parse(json);
        using var expected = JsonSerializer.SerializeToDocument(record, Options);
        var isOfAnotherVersion = record.Version != version && given.RootElement.TryGetProperty("version", out _);
        return !isOfAnotherVersion && HasStrangeName(given.RootElement, expected.RootElement);
    }

    static bool HasStrangeName(JsonElement given, JsonElement expected)
    {
        if (given.ValueKind != expected.ValueKind) return false;
        if (given.ValueKind == JsonValueKind.Array)
            return given.EnumerateArray().Zip(expected.EnumerateArray(), HasStrangeName).Contains(true);
        if (given.ValueKind != JsonValueKind.Object) return false;

        var known = expected.EnumerateObject().ToList();
        return known.Exists(member => !given.TryGetProperty(member.Name, out _))
            && given.EnumerateObject().Any(member => !expected.TryGetProperty(member.Name, out _))
            || known.Exists(member => given.TryGetProperty(member.Name, out var inner)
                && HasStrangeName(inner, member.Value));
    }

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

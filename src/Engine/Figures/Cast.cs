using System.Text.Json;
using Engine.Picture;

namespace Engine.Figures;

/// <summary>What the model workshop says about its people beyond their meshes.</summary>
public sealed class Cast : IContentFile<Cast>
{
    Cast(JsonElement file) => People = file.GetProperty("people").EnumerateObject()
        .ToDictionary(person => person.Name, person => ReadPerson(person.Value));

    public static string Folder => "models";

    public static string Extension => ".json";

    /// <summary>The list beside the bodies.</summary>
    public static Cast OfGame => Content.File<Cast>("people/people");

    /// <summary>By the name of their file, without its folder.</summary>
    public IReadOnlyDictionary<string, Person> People { get; }

    /// <summary>Whose body a model is, if it is one of theirs.</summary>
    public static Person? Find(ModelFile body) => OfGame.People.GetValueOrDefault(Path.GetFileName(body.Name));

    public static Cast Read(string name, string path)
    {
        using var file = JsonDocument.Parse(File.ReadAllBytes(path));
        return new Cast(file.RootElement);
    }

    static Person ReadPerson(JsonElement person)
    {
        var cloth = Color.Parse(person.GetProperty("cloth").GetString()!);
        var hair = person.GetProperty("hair").EnumerateObject()
            .ToDictionary(shape => shape.Name, shape => Color.Parse(shape.Value.GetString()!));
        var hidesShoulders = person.GetProperty("hidesShoulders").GetBoolean();
        if (person.GetProperty("pattern") is not { ValueKind: JsonValueKind.Array } row)
            return new Person(hair, cloth, Vector4.Zero, Color.White, hidesShoulders);
        var pattern = new Vector4(row[0].GetSingle(), row[1].GetSingle(), row[2].GetSingle(), row[3].GetSingle());
        return new Person(hair, cloth, pattern, Color.Parse(row[4].GetString()!), hidesShoulders);
    }
}

/// <summary>One of the <see cref="Cast"/>.</summary>
/// <param name="Hair">The shapes of hair and beard, as they look from the front, and their colours.</param>
/// <param name="Cloth">The colour of the top.</param>
/// <param name="Pattern">Of the clothes: kind, size, share and height.</param>
/// <param name="PatternColor">The pattern's second colour.</param>
/// <param name="HidesShoulders">Whether hair or headscarf falls over whatever lies round the neck.</param>
public sealed record Person(
    IReadOnlyDictionary<string, Color> Hair, Color Cloth, Vector4 Pattern, Color PatternColor, bool HidesShoulders)
{
    /// <summary>Whether what is tied round the neck would lie below a headscarf, with only its ends in sight.</summary>
    public bool HidesNeck => Hair.ContainsKey("headscarf");
}

/*
 * Turns the workshop's JSON into the clips, expressions and rest places that figures use. Read
 * parses the shared file and every table in the folder beside it, and the constructor builds
 * everything from them at once. Each clip's sparse keys are resampled into evenly spaced frames,
 * so that playing it needs no search for keys. Positions and channel values change handedness on
 * the way in, through Place and Pose.Reflected. A missing property, an unknown bone or a name used
 * twice throws while loading.
 */
using System.Text.Json;

namespace Engine.Figures;

/// <summary>
/// The clips and expressions that the model workshop writes, mirrored into the game's frame. The file holds what all
/// clips share; the clips lie in the folder of its name, a file for each of the workshop's tables.
/// </summary>
public sealed class ClipFile : IContentFile<ClipFile>
{
    const float FramesPerSecond = 20;

    ClipFile(JsonElement file, IEnumerable<JsonElement> tables)
    {
        Seat = Place(file.GetProperty("seat"));
        Flesh = Place(file.GetProperty("flesh"));
        RestPlaces = file.GetProperty("rest").EnumerateObject()
            .ToDictionary(bone => BoneCalled(bone.Name), bone => Place(bone.Value));
        // Must come before manners and clips, since both look their expressions up here by name.
        Expressions = file.GetProperty("expressions").EnumerateObject()
            .ToDictionary(face => face.Name, ReadExpression);
        Manners = file.GetProperty("manners").EnumerateObject().ToDictionary(manner => manner.Name, ReadManner);
        // Clip names share one dictionary across all tables, so the same name in two tables
        // throws.
        Clips = tables.SelectMany(table => table.EnumerateObject()).ToDictionary(clip => clip.Name, ReadClip);
    }

    public static string Folder => "models";

    public static string Extension => ".json";

    /// <summary>By name.</summary>
    public IReadOnlyDictionary<string, Clip> Clips { get; }

    /// <summary>By name.</summary>
    public IReadOnlyDictionary<string, Expression> Expressions { get; }

    /// <summary>People's own ways to wear a look, by name: what they show in place of some expressions.</summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<Expression, Expression>> Manners { get; }

    /// <summary>Where a seat's cushion meets its back.</summary>
    internal Vector3 Seat { get; }

    /// <summary>From there to the hips of the adult for whom the clips are made.</summary>
    internal Vector3 Flesh { get; }

    /// <summary>Where that adult's joints rest.</summary>
    internal Dictionary<Bone, Vector3> RestPlaces { get; }

    public static ClipFile Read(string name, string path)
    {
        var tables = Directory.GetFiles(Path.ChangeExtension(path, null), $"*{Extension}");
        return new ClipFile(Parse(path), tables.Order(StringComparer.Ordinal).Select(Parse));
    }

    static JsonElement Parse(string path) => JsonElement.Parse(File.ReadAllBytes(path));

    static Bone BoneCalled(string name) => Enum.Parse<Bone>(name, ignoreCase: true);

    /// <summary>
    /// Negating x mirrors the place, as Pose.Reflected does with the hips' offset.
    /// </summary>
    static Vector3 Place(JsonElement row) => new(-row[0].GetSingle(), row[1].GetSingle(), row[2].GetSingle());

    static Expression ReadExpression(JsonProperty entry)
    {
        var face = entry.Value;
        return new Expression(
            entry.Name, face.GetProperty("browTurn").GetSingle(), face.GetProperty("browLift").GetSingle(),
            face.GetProperty("upperLid").GetSingle(), face.GetProperty("lowerLid").GetSingle(),
            BoneCalled(face.GetProperty("mouth").GetString()!));
    }

    IReadOnlyDictionary<Expression, Expression> ReadManner(JsonProperty manner) => manner.Value.EnumerateObject()
        .ToDictionary(look => Expressions[look.Name], look => Expressions[look.Value.GetString()!]);

    Clip ReadClip(JsonProperty entry)
    {
        var clip = entry.Value;
        var length = clip.GetProperty("length").GetSingle();
        var tracks = ReadTracks(clip);
        // The steps are stretched to fit the length exactly: 1.23 seconds give 24.6, so 25 steps
        // and 26 frames 0.0492 seconds apart. At least one step is needed because Clip.LayOver
        // blends two neighbouring frames.
        var steps = Math.Max(1, Maths.RoundToInt(length * FramesPerSecond));
        var frames = new Vector4[(steps + 1) * tracks.Count];
        for (var i = 0; i < tracks.Count; i++)
        {
            var (channel, keys) = tracks[i];
            // The key index carries over from frame to frame, which works because the times only
            // rise; each track starts again at 0.
            for (int frame = 0, key = 0; frame <= steps; frame++)
                frames[frame * tracks.Count + i] = Pose.Reflected(channel, At(keys, length * frame / steps, ref key));
        }

        // Rows stay in the file's order, and Clip looks for the latest face or mouth from the
        // back, so the file must list them by rising time. A null mouth leaves the mouth to the
        // expression.
        return new Clip([.. tracks.Select(track => track.Channel)], frames)
        {
            Name = entry.Name,
            Length = length,
            Loops = clip.GetProperty("loop").GetBoolean(),
            Speed = clip.GetProperty("speed").GetSingle(),
            Events = [.. Rows(clip, "events", ReadEvent).Select(row => row.Value with { Time = row.Time })],
            Faces = Rows(clip, "faces", row => Expressions[row[1].GetString()!]),
            Mouths = Rows(clip, "mouth", row => row[1].GetString() is { } name ? BoneCalled(name) : (Bone?)null),
        };
    }

    /// <summary>
    /// The time of 0 is replaced by the row's own in ReadClip.
    /// </summary>
    static ClipEvent ReadEvent(JsonElement row) =>
        new(0, row[1].GetString()!, row.GetArrayLength() > 2 ? row[2].GetInt32() : null);

    static List<(int Channel, (float Time, Vector4 Value)[] Keys)> ReadTracks(JsonElement clip)
    {
        var bones = clip.GetProperty("bones");
        var tracks = bones.EnumerateObject()
            .Select(bone => (Channel: (int)BoneCalled(bone.Name), Keys: Rows(bones, bone.Name, Four))).ToList();
        // A track without keys would make At fail, so hips that have none get no channel and the
        // clip leaves them alone.
        if (Rows(clip, "hips", Four) is { Length: > 0 } hips) tracks.Add((Pose.Hips, hips));
        for (var side = 0; side < 2; side++)
        {
            // A clip that doesn't move a hand leaves its pin alone too.
            if (!tracks.Exists(track => track.Channel == (int)Bone.HandL + side)) continue;
            var pins = Rows(clip, "pins", row => ReadPin(row, 1 + side));
            tracks.Add((Pose.PinL + side, pins));
        }

        return tracks;
    }

    /// <summary>
    /// After the time, left and right values alternate: the left hand takes columns 1, 3, 5 and 7,
    /// the right one 2, 4, 6 and 8.
    /// </summary>
    static Vector4 ReadPin(JsonElement row, int first) => new(
        row[first].GetSingle(), row[first + 2].GetSingle(), row[first + 4].GetSingle(), row[first + 6].GetSingle());

    static Vector4 Four(JsonElement row) =>
        new(row[1].GetSingle(), row[2].GetSingle(), row[3].GetSingle(), row[4].GetSingle());

    static (float Time, T Value)[] Rows<T>(JsonElement owner, string name, Func<JsonElement, T> read) =>
        [.. owner.GetProperty(name).EnumerateArray().Select(row => (row[0].GetSingle(), read(row)))];

    /// <summary>The value on the straight line between two keys; the search goes on where it last ended.</summary>
    static Vector4 At((float Time, Vector4 Value)[] keys, float time, ref int key)
    {
        while (key + 1 < keys.Length && keys[key + 1].Time <= time) key++;
        if (key + 1 == keys.Length) return keys[key].Value;
        var (from, to) = (keys[key], keys[key + 1]);
        // Before the first key the share is held at 0, so its value applies. Between keys at 0 and
        // 0.5, a time of 0.2 gives 0.4.
        return Vector4.Lerp(from.Value, to.Value, Math.Max(0, time - from.Time) / (to.Time - from.Time));
    }
}

/*
 * Indexes the files below a folder by relative path and parses those called name.kind.json into
 * scenes, templates and assets. The constructor does this in a fixed order: it copies the entries
 * of the library it lies over, reads its own files, and attaches the additions last, as they need
 * the complete list of paths. ContentStore and ContentCheck build objects from the resulting
 * sources. Other kinds of file are only located here, and FindFile decodes them on demand into a
 * cache that all libraries share.
 */
using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>The files of a content folder, found and parsed once. It never changes, so worlds can share it.</summary>
public sealed class ContentLibrary
{
    /// <summary>
    /// The key holds the path on disk, so a file that replaces another library's gets an entry of
    /// its own. Lazy makes threads that ask at once wait for a single decoding. It also keeps an
    /// exception from Read and throws it again at later requests.
    /// </summary>
    static readonly ConcurrentDictionary<(Type, string), Lazy<object>> Decoded = new();

    static readonly JsonDocumentOptions Lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    readonly SortedDictionary<string, string> paths;

    /// <summary>Reads a folder. With a library to lie over, its names replace that one's.</summary>
    public ContentLibrary(string folder, ContentLibrary? over = null)
    {
        paths = new(over?.paths ?? [], StringComparer.Ordinal);
        (Scenes, Templates, Assets) = (new(over?.Scenes ?? []), new(over?.Templates ?? []), new(over?.Assets ?? []));
        // Notes only the names of this folder. An entry may therefore replace the lower library's,
        // while a second one in the same folder is reported and the first stays.
        var seen = new Dictionary<(string Kind, string Name), string>();
        foreach (var path in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var file = Path.GetRelativePath(folder, path).Replace('\\', '/');
            paths[file] = path;
            // Hall.scene.json gives the name Hall and the kind scene. A name with fewer or more
            // dots, or another ending, only gets its path entered.
            if (Path.GetFileName(file).Split('.') is [var name, var kind, "json"]) Read(name, kind, file, seen);
        }
        FindAdditions(Scenes);
        FindAdditions(Templates);
    }

    internal OrderedDictionary<string, Source> Scenes { get; }

    internal OrderedDictionary<string, Source> Templates { get; }

    internal OrderedDictionary<string, Source> Assets { get; }

    /// <summary>Files that could not be parsed, and names that are taken twice.</summary>
    internal List<Problem> Problems { get; } = [];

    /// <summary>The content/ folder beside the program, or above it in a checkout.</summary>
    public static string FindFolder()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content", "scenes")))
                return Path.Combine(at.FullName, "content");
        throw new DirectoryNotFoundException("There is no content folder beside or above the program.");
    }

    /// <summary>Where a file such as "shaders/scene.frag" is on disk, if the content has it.</summary>
    public string? Locate(string file) => paths.GetValueOrDefault(file);

    /// <summary>The files in a folder and below, in ordinal order.</summary>
    public IEnumerable<string> FilesIn(string folder) => paths.Keys.Where(file => IsIn(file, folder));

    internal T? FindFile<T>(string name) where T : class, IContentFile<T> =>
        Locate($"{T.Folder}/{name}{T.Extension}") is { } path
            ? (T)Decoded.GetOrAdd((typeof(T), path), _ => new Lazy<object>(() => T.Read(name, path))).Value
            : null;

    /// <summary>
    /// The slash ends the folder's name: "ui" becomes "ui/", which keeps "ui2/a.png" out.
    /// </summary>
    internal static bool IsIn(string file, string folder) =>
        folder == "" || file.StartsWith(folder.TrimEnd('/') + "/", StringComparison.Ordinal);

    void Read(string name, string kind, string file, Dictionary<(string, string), string> seen)
    {
        if (Parse(file) is not { } json) return;
        switch (kind)
        {
            case "scene": Enter(Scenes, name, json); break;
            case "template": Enter(Templates, name, json); break;
            case "assets":
                foreach (var asset in json.EnumerateObject()) Enter(Assets, asset.Name, asset.Value);
                break;
            default:
                Problems.Add(new Problem(file, "", "", "must end in .scene.json, .template.json or .assets.json"));
                break;
        }

        void Enter(OrderedDictionary<string, Source> sources, string entry, JsonElement text)
        {
            // The kind belongs to the key, so a scene and a template may share a name.
            if (seen.TryAdd((kind, entry), file)) sources[entry] = new Source(entry, file, text);
            else Problems.Add(new Problem(file, entry, "", $"the name is taken by {seen[(kind, entry)]}"));
        }
    }

    /// <summary>Gives "scenes/Hall.scene.json" the plain files in "scenes/Hall/", ordered by name.</summary>
    void FindAdditions(OrderedDictionary<string, Source> sources)
    {
        var plainFiles = paths.Keys.Where(file => Path.GetFileName(file).Split('.') is [_, "json"])
            .ToLookup(Path.GetDirectoryName);
        // Walks a copy because the loop replaces entries. Since the lower library's paths and
        // entries were copied, a file in this folder can also add to a scene that only the lower
        // one has.
        foreach (var (name, source) in sources.ToList())
        {
            var additions = new List<Source>();
            foreach (var file in plainFiles[Path.Join(Path.GetDirectoryName(source.File), name)])
                if (Parse(file) is { } json) additions.Add(new Source(name, file, json));
            // Entering a new Source leaves the lower library's own entry as it was.
            if (additions.Count > 0)
                sources[name] = new Source(name, source.File, source.Json) { Additions = additions };
        }
    }

    /// <summary>
    /// Null means that the fault is already in Problems, so callers just skip the file.
    /// </summary>
    JsonElement? Parse(string file)
    {
        try
        {
            var json = JsonElement.Parse(File.ReadAllText(paths[file]), Lenient);
            return json.ValueKind == JsonValueKind.Object ? json : throw new JsonException("must be one { … }");
        }
        catch (JsonException failure)
        {
            var line = failure.LineNumber is { } number ? $"line {number + 1}" : "";
            Problems.Add(new Problem(file, line, "", failure.Message.Split(" LineNumber")[0]));
            return null;
        }
    }
}

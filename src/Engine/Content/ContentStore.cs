using System.Text.Json;

namespace Engine;

/// <summary>The assets and templates of one world, each read when it is first asked for.</summary>
sealed class ContentStore(ContentLibrary library)
{
    readonly Dictionary<string, Asset?> assets = [];
    readonly Dictionary<string, Template?> templates = [];

    /// <summary>Where faults go: into the log, unless a check is collecting them.</summary>
    public Problems Problems { get; set; } = Problems.Logged;

    /// <summary>Every asset read so far, those written in place too, with the place to blame.</summary>
    public List<(Asset Asset, Problems Place)> ReadAssets { get; } = [];

    /// <summary>The templates that other content starts from. What they leave open may be filled in there.</summary>
    public HashSet<string> ExtendedTemplates { get; } = [];

    /// <summary>Kept only while content is being checked.</summary>
    public Authorship? Authorship { get; set; }

    public Asset? Asset(string name)
    {
        if (assets.TryGetValue(name, out var known)) return known;
        if (!library.Assets.TryGetValue(name, out var source)) return null;
        var place = Problems.At(source.File, name);
        var reader = new ValueReader(place, null);

        // Entered before its fields are read, so that assets may refer to each other in a circle.
        var asset = assets[name] = reader.Make(source.Json, typeof(Asset), "") as Asset;
        if (asset is null) return null;
        asset.Name = name;
        reader.Fill(asset, source.Json, "");
        ReadAssets.Add((asset, place));
        return asset;
    }

    public List<T> AssetsIn<T>(string folder) where T : Asset =>
    [
        .. library.Assets.Values.Where(source => ContentLibrary.IsIn(source.File, folder) && MayBe<T>(source.Json))
            .OrderBy(source => source.File, StringComparer.Ordinal).Select(source => Asset(source.Name)).OfType<T>(),
    ];

    public Template? Template(string name)
    {
        if (templates.TryGetValue(name, out var known)) return known;
        if (!library.Templates.TryGetValue(name, out var source)) return null;

        // Missing while its objects are built, so that it cannot contain itself; there while its fields are read.
        templates[name] = null;
        var reader = new ObjectReader(source, Problems);
        var template = templates[name] = new Template(name, reader.ReadTemplate());
        reader.ReadFields(template.Root);
        return template;
    }

    static bool MayBe<T>(JsonElement json) => json.ValueKind == JsonValueKind.Object
        && json.TryGetProperty("type", out var type)
        && World.Current.Types.Named(type.ToString(), typeof(T)) is not null;
}

namespace Engine;

/// <summary>What is authored, by name. The plain forms throw if it is missing, the Find forms return null.</summary>
public static class Content
{
    static ContentStore Store => World.Current.Content;

    static ContentLibrary Library => World.Current.Options.Content;

    public static T Asset<T>(string name) where T : Asset => FindAsset<T>(name) ?? throw Missing<T>(name);

    /// <summary>Folders in front of the name make no difference: names are unique.</summary>
    public static T? FindAsset<T>(string name) where T : Asset => Store.Asset(name[(name.LastIndexOf('/') + 1)..]) as T;

    /// <summary>
    /// The assets of a type in a folder of content/ and its subfolders, by path and then by place in the file.
    /// </summary>
    public static List<T> AssetsIn<T>(string folder = "") where T : Asset => Store.AssetsIn<T>(folder);

    public static Template Template(string name) => FindTemplate(name) ?? throw Missing<Template>(name);

    public static Template? FindTemplate(string name) => Store.Template(name);

    public static T File<T>(string name) where T : class, IContentFile<T> =>
        FindFile<T>(name) ?? throw Missing<T>(name);

    public static T? FindFile<T>(string name) where T : class, IContentFile<T> => Library.FindFile<T>(name);

    /// <summary>Decodes a file on a worker, so that asking for it afterwards costs the frame nothing.</summary>
    public static Task Preload<T>(string name) where T : class, IContentFile<T>
    {
        var library = Library;
        return Jobs.Run(() => library.FindFile<T>(name));
    }

    /// <summary>Where a file such as "shaders/scene.frag" is on disk.</summary>
    /// <exception cref="InvalidDataException">The program was copied without it.</exception>
    public static string PathOf(string file) =>
        Library.Locate(file) ?? throw new InvalidDataException($"The file '{file}' is missing from the content.");

    static KeyNotFoundException Missing<T>(string name) => new($"The content has no {typeof(T).Name} called '{name}'.");
}

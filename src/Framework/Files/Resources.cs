namespace Tervani;

/// <summary>The framework's authored files, in content/services, by their path without its ending.</summary>
public static class Resources
{
    public const string Folder = "services";

    internal const string PackagedFolder = Folder + "/packaged";

    static readonly string[] Endings = [".json", ".txt", ".bytes"];

    static ContentLibrary Library => Surroundings.Current.Options.Content;

    /// <summary>
    /// Null if there is no such file. In JSON, lines that begin with // are the author's and left out.
    /// </summary>
    public static string? LoadText(string name) => Locate(name) switch
    {
        null => null,
        var path when Path.GetExtension(path) == ".json" =>
            string.Join('\n', File.ReadLines(path).Where(line => !line.TrimStart().StartsWith("//"))),
        var path => File.ReadAllText(path),
    };

    /// <summary>Null if there is no such file.</summary>
    public static byte[]? LoadBytes(string name) => Locate(name) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>The names of the files in a folder and below, in ordinal order.</summary>
    public static IEnumerable<string> NamesIn(string folder) =>
        Library.FilesIn($"{Folder}/{folder}").Select(file => Path.ChangeExtension(file[(Folder.Length + 1)..], null));

    /// <summary>Where a packaged file is on disk. An empty one counts as missing.</summary>
    internal static string? LocatePackaged(string file) =>
        Library.Locate($"{PackagedFolder}/{file}") is { } path && new FileInfo(path).Length > 0 ? path : null;

    static string? Locate(string name) =>
        Endings.Select(ending => Library.Locate($"{Folder}/{name}{ending}")).FirstOrDefault(path => path is not null);
}

namespace Engine;

/// <summary>
/// Knows what in the data folder is the program's own. A player may name any folder, so nothing else there is ever
/// deleted.
/// </summary>
public static class OwnFiles
{
    /// <summary>Lies in every folder that the program made itself.</summary>
    const string FolderMark = ".made-by-the-game";

    /// <summary>Raised before <see cref="Erase"/> deletes anything: open files must be closed, and stay so.</summary>
    public static event Action? Erasing
    {
        add => World.Local<State>().Erasing += value;
        remove => World.Local<State>().Erasing -= value;
    }

    /// <summary>Whether <see cref="Erase"/> was called in this run: a last save on quitting would undo it.</summary>
    public static bool WereErased => World.Local<State>().WereErased;

    static string Root => World.Current.DataFolder;

    /// <summary>Where a file of the program lies in the data folder.</summary>
    public static string PathOf(string name)
    {
        Claim(name);
        return Path.Combine(Root, name);
    }

    /// <summary>Declares all files of a pattern, with ? and *, the program's own.</summary>
    public static void Claim(string pattern) => World.Local<State>().Patterns.Add(pattern);

    /// <summary>A folder of the program in the data folder, made if need be and if that can be done.</summary>
    public static string Folder(string name)
    {
        var path = Path.Combine(Root, name);
        try
        {
            if (!Directory.Exists(path))
                File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(path).FullName, FolderMark), []);
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            EngineLog.Warning($"The folder {path} could not be made: {failure.Message}");
        }
        return path;
    }

    /// <summary>
    /// Deletes the program's files and empties its folders; the stored settings stay. Answers whether all went.
    /// </summary>
    public static bool Erase()
    {
        var state = World.Local<State>();
        state.WereErased = true;
        state.Erasing?.Invoke();
        Jobs.FinishAll();
        var root = new DirectoryInfo(Root);
        var files = state.Patterns.SelectMany(SafeFile.WithLeftovers).SelectMany(root.EnumerateFiles);
        var inFolders = root.EnumerateDirectories()
            .Where(folder => File.Exists(Path.Combine(folder.FullName, FolderMark)))
            .SelectMany(folder => folder.EnumerateFileSystemInfos())
            .Where(entry => entry.Name != FolderMark);
        return !inFolders.Concat(files).ToList().ConvertAll(TryDelete).Contains(false);
    }

    static bool TryDelete(FileSystemInfo entry)
    {
        try
        {
            if (entry is DirectoryInfo folder) folder.Delete(recursive: true);
            else entry.Delete();
            return true;
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            EngineLog.Warning($"{entry.FullName} could not be deleted: {failure.Message}");
            return false;
        }
    }

    sealed class State
    {
        public readonly HashSet<string> Patterns = [];
        public Action? Erasing;
        public bool WereErased;
    }
}

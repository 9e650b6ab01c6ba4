namespace Tervani;

/// <summary>The program's folders, readable from any thread.</summary>
public static class Application
{
    public static string DataPath => AppContext.BaseDirectory;

    public static string PersistentDataPath => Surroundings.Current.DataFolder;

    public static string TemporaryCachePath => Path.Combine(PersistentDataPath, World.TemporaryFolderName);

    public static string StreamingAssetsPath => Path.Combine(ContentLibrary.FindFolder(), Resources.PackagedFolder);

    // Nothing here calls what follows.

    /// <summary>Whether nobody plays: a test or a script sets the pace.</summary>
    public static bool IsBatchMode => Surroundings.Current.Options.IsStepped;
}

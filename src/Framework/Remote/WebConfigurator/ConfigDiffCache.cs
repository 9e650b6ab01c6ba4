namespace Tervani.Remote;

/// <summary>The file that holds the last diff that was downloaded.</summary>
public static class ConfigDiffCache
{
    const string FileName = "WebConfiguratorDiffCache";
    const TargetDirectory Folder = TargetDirectory.PersistentDataPath;

    public static string? GetCachedConfigDiff() =>
        FileUtility.FileExists(FileName, Folder) ? FileUtility.ReadTextFile(FileName, Folder) : null;

    /// <summary>Most starts bring the same diff again, and then cost the frame no write.</summary>
    public static void SaveConfigDiffCache(string diff)
    {
        if (diff != GetCachedConfigDiff()) FileUtility.WriteTextFile(FileName, diff, Folder);
    }

    // Nothing here calls what follows.

    public static void ClearCache() => FileUtility.DeleteFile(FileName, Folder);
}

namespace Sunmerra.Progress;

/// <summary>Removes saves from the disk. The records in memory stay as they are.</summary>
public static class SaveSystemUtility
{
    /// <summary>Deletes all four save files.</summary>
    public static void ClearAllSaveData()
    {
        DeleteIfExists(SaveFilePaths.Main);
        DeleteIfExists(SaveFilePaths.Backup);
        DeleteIfExists(SaveFilePaths.CharacterMain);
        DeleteIfExists(SaveFilePaths.CharacterBackup);
    }

    /// <summary>Deletes one file; a failure is logged.</summary>
    public static void DeleteIfExists(string path)
    {
        if (!File.Exists(path))
            return;

        try
        {
            File.Delete(path);
            Log.Info($"[SaveSystem] Deleted save file: {path}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[SaveSystem] Failed to delete save file: {path}. Error: {failure.Message}");
        }
    }
}

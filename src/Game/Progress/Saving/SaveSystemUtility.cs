namespace Sunmerra.Progress;

/// <summary>Removes saves from the disk. The records in memory stay as they are.</summary>
public static class SaveSystemUtility
{
    /// <summary>Saves once more on quitting, unless the saves were deleted: that would bring them back.</summary>
    public static void SaveOnQuitting(Action save, Scope scope)
    {
        var world = World.Current;
        world.Quitting += LastSave;
        scope.Add(() => world.Quitting -= LastSave);

        void LastSave()
        {
            if (!OwnFiles.WereErased && !World.Local<State>().WereCleared)
                save();
        }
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

    sealed class State
    {
        public bool WereCleared;
    }

    // Nothing here calls what follows.

    /// <summary>Deletes all four save files.</summary>
    public static void ClearAllSaveData()
    {
        World.Local<State>().WereCleared = true;
        Jobs.FinishAll();
        DeleteIfExists(SaveFilePaths.Main);
        DeleteIfExists(SaveFilePaths.Backup);
        DeleteIfExists(SaveFilePaths.CharacterMain);
        DeleteIfExists(SaveFilePaths.CharacterBackup);
    }
}

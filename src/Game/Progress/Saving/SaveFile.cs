namespace Sunmerra.Progress;

/// <summary>A record's file and its backup twin.</summary>
sealed class SaveFile<TData>(string mainPath, string backupPath) where TData : BaseSaveData
{
    /// <summary>The saved record, or null when neither file holds one. Damaged files are moved aside.</summary>
    public TData? Read()
    {
        var firstChoice = File.Exists(mainPath) ? mainPath : backupPath;
        if (!File.Exists(firstChoice))
            return null;
        if (ReadOrMoveAside(firstChoice) is { } record)
            return record;

        Log.Warning("Save is damaged. Trying the backup.");
        if (File.Exists(backupPath) && ReadOrMoveAside(backupPath) is { } backup)
            return backup;

        Log.Error("Backup is damaged too. Creating a new save.");
        return null;
    }

    /// <summary>Takes the record down as it is now, and writes it on a worker: first the file, then its twin.</summary>
    public Task Write(TData record)
    {
        var text = StringCrypter.EncodeBase64(SaveJson.Write(record));
        return Jobs.Run(() =>
        {
            SafeFile.Write(mainPath, text);
            SafeFile.Write(backupPath, text);
        });
    }

    static TData? ReadOrMoveAside(string path)
    {
        var record = TryRead(path);
        if (record is null)
            SafeFile.MoveAside(path);
        return record;
    }

    static TData? TryRead(string path)
    {
        try
        {
            return SaveJson.Read<TData>(StringCrypter.DecodeBase64(File.ReadAllText(path)));
        }
        catch (Exception failure) when (failure is FormatException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}

using System.Text;

namespace Sunmerra.Progress;

/// <summary>A record's file and its backup twin. What could not be read is never written over.</summary>
/// <param name="mainPath">The file.</param>
/// <param name="backupPath">Its twin.</param>
/// <param name="version">The version that this build writes.</param>
sealed class SaveFile<TData>(string mainPath, string backupPath, int version) where TData : BaseSaveData
{
    enum Found { Nothing, Record, Doubtful, Damaged, Unreadable }

    /// <summary>
    /// The saved record, or null when neither file holds one. Damaged files are moved aside. Where a career may lie in
    /// a file that is out of reach, the program gives up and all stays as it is.
    /// </summary>
    public TData? Read()
    {
        var main = Inspect(mainPath, out var record);
        if (main == Found.Record) return record;

        var backup = Inspect(backupPath, out var twin);
        if (main == Found.Doubtful && backup != Found.Record) return record;

        if (twin is null && (main == Found.Unreadable || backup == Found.Unreadable))
        {
            var path = main == Found.Unreadable ? mainPath : backupPath;
            World.Current.GiveUp($"The saved game {path} can't be read just now, and was left as it is.");
            return null;
        }

        var isEitherBad = main != Found.Nothing || backup == Found.Damaged;
        if (isEitherBad) Log.Warning("Save is damaged. Trying the backup.");
        if (isEitherBad && twin is null) Log.Error("Backup is damaged too. Creating a new save.");
        if (main != Found.Nothing) SafeFile.MoveAside(mainPath, main == Found.Unreadable ? "unreadable" : "damaged");
        if (backup == Found.Damaged) SafeFile.MoveAside(backupPath);
        return twin;
    }

    /// <summary>Keeps the record as a newer build wrote it, since this one drops what it does not know.</summary>
    public void KeepCopy(int version) =>
        SafeFile.CopyAside(File.Exists(mainPath) ? mainPath : backupPath, $"version{version}");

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

    Found Inspect(string path, out TData? record)
    {
        record = null;
        try
        {
            if (SafeFile.ReadText(path) is not { } text) return Found.Nothing;
            var json = StringCrypter.DecodeBase64(text);
            if (SaveJson.Read<TData>(json) is not { } read || read.IsDamaged()) return Found.Damaged;
            record = read;
            return SaveJson.HasStrangeName(json, read, version) ? Found.Doubtful : Found.Record;
        }
        catch (FormatException)
        {
            return Found.Damaged;
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            return Found.Unreadable;
        }
    }
}

/// <summary>The outer layer of the save files: UTF-8 as Base64. It discourages editing and protects nothing.</summary>
public static class StringCrypter
{
    /// <summary>A text as it stands in a file.</summary>
    public static string EncodeBase64(string plain) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plain));

    /// <summary>The text in a file's content. Throws a <see cref="FormatException"/> when it is not Base64.</summary>
    public static string DecodeBase64(string encoded) => Encoding.UTF8.GetString(Convert.FromBase64String(encoded));
}

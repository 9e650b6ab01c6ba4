namespace Sunmerra.Progress;

/// <summary>Where the saves lie.</summary>
public static class SaveFilePaths
{
    /// <summary>The player's progress.</summary>
    public static string Main => OwnFiles.PathOf("save.dat");

    /// <summary>The copy that is written after the save.</summary>
    public static string Backup => OwnFiles.PathOf("save_backup.dat");

    /// <summary>The saved characters.</summary>
    public static string CharacterMain => OwnFiles.PathOf("character.dat");

    /// <summary>The copy that is written after the characters.</summary>
    public static string CharacterBackup => OwnFiles.PathOf("character_backup.dat");
}

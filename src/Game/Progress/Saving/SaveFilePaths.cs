namespace Sunmerra.Progress;

/// <summary>Where the saves lie.</summary>
public static class SaveFilePaths
{
    /// <summary>The player's progress.</summary>
    public static string Main => OwnFiles.PathOf("save.dat");

    /// <summary>Its twin.</summary>
    public static string Backup => OwnFiles.PathOf("save_backup.dat");

    /// <summary>The saved characters.</summary>
    public static string CharacterMain => OwnFiles.PathOf("character.dat");

    /// <summary>Their twin.</summary>
    public static string CharacterBackup => OwnFiles.PathOf("character_backup.dat");
}

namespace Sunmerra.Progress;

/// <summary>Where the saves lie.</summary>
public static class SaveFilePaths
{
    /// <summary>The player's progress.</summary>
    public static string Main => InDataFolder("save.dat");

    /// <summary>Its twin.</summary>
    public static string Backup => InDataFolder("save_backup.dat");

    /// <summary>The saved characters.</summary>
    public static string CharacterMain => InDataFolder("character.dat");

    /// <summary>Their twin.</summary>
    public static string CharacterBackup => InDataFolder("character_backup.dat");

    static string InDataFolder(string name) => Path.Combine(World.Current.DataFolder, name);
}

namespace Tervani;

/// <summary>The folders that a path can be relative to.</summary>
public enum TargetDirectory
{
    /// <summary>None: the path is used as it is.</summary>
    Global,

    /// <summary>The program's own folder.</summary>
    DataPath,

    /// <summary>Where saves and settings go.</summary>
    PersistentDataPath,

    /// <summary>For files that may vanish between two runs.</summary>
    Cache,

    /// <summary>The files that ship in content/services/packaged; they can only be read.</summary>
    StreamingAssets,
}

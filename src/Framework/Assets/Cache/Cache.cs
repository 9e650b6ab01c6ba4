namespace Tervani;

/// <summary>
/// The cached files in the data folder. A file is known by its path without an ending: its metadata lie at that path
/// with ".meta", and say which ending the file itself has.
/// </summary>
public static class Cache
{
    public const string MetaExtension = ".meta";
    public const TargetDirectory CacheTargetDirectory = TargetDirectory.PersistentDataPath;

    const string TooNew = "version is higher than required. It can cause unexpected error in future updates.";

    public static string FullPathOf(string path) => FileUtility.GetGlobalPathToFile(path, CacheTargetDirectory);

    /// <summary>The path with the ending that the file was given.</summary>
    public static string StoredPathOf(string path) => WithEnding(path, LoadFileMeta(path));

    /// <summary>Whether both the file and its metadata are there.</summary>
    public static bool ContainsFile(string path) => Exists(path + MetaExtension) && Exists(StoredPathOf(path));

    public static bool IsCachedVersionUpToDate(string path, uint requiredVersion) =>
        FindUpToDate(path, requiredVersion, $"'{path}'") is not null;

    /// <summary>The stored path of an address, if the cache has this version of it or a later one.</summary>
    public static string? FindUpToDateForUrl(string url, uint version) =>
        FindUpToDate(AssetsUtility.GetTemporaryCachePathForUrl(url), version, $"for URL '{url}'");

    /// <summary>Null if there are none, or they cannot be read.</summary>
    public static AssetMetadata? LoadFileMeta(string path)
    {
        if (!Exists(path + MetaExtension)) return null;
        try
        {
            // The parser takes a text that was cut off for complete, but then the last field is missing.
            var metadata =
                Json.DeserializeFromString<AssetMetadata>(File.ReadAllText(FullPathOf(path + MetaExtension)));
            return metadata.fileExtension is null ? null : metadata;
        }
        catch (IOException failure)
        {
            Log.WarningFormat("Could not read meta file due to unknown IO exception: {0} {1}. Please report if this "
                + "issue persists.", failure.HResult, failure.Message);
        }
        catch (Exception failure) when (failure
            is UnauthorizedAccessException or InvalidJsonFormatException or ArgumentException)
        {
            Log.WarningFormat("Could not read meta file due to: {0}.", failure.Message);
        }
        return null;
    }

    /// <exception cref="InvalidOperationException">No file has this path and this ending.</exception>
    /// <exception cref="IOException">The disk refused.</exception>
    public static void CreateFileMeta(string path, uint version, string? mimeType, string extension)
    {
        var metadata = new AssetMetadata { fileVersion = version, mimeType = mimeType, fileExtension = extension };
        if (!Exists(WithEnding(path, metadata)))
            throw new InvalidOperationException($"Meta file cannot be created for non existing file: \"{path}\".");
        SafeFile.Write(FullPathOf(path + MetaExtension), Json.SerializeToString(metadata));
    }

    /// <summary>Moves a finished download in, in place of an older version, and returns its stored path.</summary>
    /// <exception cref="IOException">The disk refused.</exception>
    public static string Store(string downloadedFile, string path, uint version, string? mimeType)
    {
        var ending = AssetMetadata.ExtensionFor(mimeType);
        var (older, stored) = (StoredPathOf(path), path + ending);
        Directory.CreateDirectory(Path.GetDirectoryName(FullPathOf(stored))!);
        File.Move(downloadedFile, FullPathOf(stored), overwrite: true);
        try { CreateFileMeta(path, version, mimeType, ending); }
        catch (Exception failure) when (FileUtility.IsStorageFailure(failure) && !ContainsFile(path))
        {
            // The clean-up goes by the metadata, and would never find a file that has none.
            Delete(stored);
            throw;
        }
        if (older != stored) Delete(older);
        MarkAsUsed(stored);
        return stored;
    }

    /// <summary>Moves a file and its metadata; false if either is missing or the disk refused.</summary>
    public static bool MoveFile(string oldPath, string newPath)
    {
        if (LoadFileMeta(oldPath) is not { } metadata) return false;
        try { Store(FullPathOf(WithEnding(oldPath, metadata)), newPath, metadata.fileVersion, metadata.mimeType); }
        catch (Exception failure) when (FileUtility.IsStorageFailure(failure)) { return false; }
        DeleteFile(oldPath, removeEmptyParents: true);
        return true;
    }

    /// <summary>Deletes a file and its metadata.</summary>
    public static void DeleteFile(string path, bool removeEmptyParents)
    {
        Delete(StoredPathOf(path));
        Delete(path + MetaExtension);
        if (removeEmptyParents) RemoveEmptyParentDirectories(path);
    }

    public static void RemoveEmptyParentDirectories(string path)
    {
        try
        {
            for (var folder = Path.GetDirectoryName(path); folder?.Length > 0; folder = Path.GetDirectoryName(folder))
                Directory.Delete(FullPathOf(folder), recursive: false);
        }
        catch (Exception failure) when (FileUtility.IsStorageFailure(failure))
        {
            // The first folder that holds something else ends the walk.
        }
    }

    /// <summary>When the file was last fetched or found up to date.</summary>
    public static DateTime GetLastAccessTimeToFile(string path) =>
        File.GetLastWriteTimeUtc(FullPathOf(StoredPathOf(path)));

    /// <summary>The cached files in a folder and below.</summary>
    public static List<string> GetFilesInDirectory(string folder)
    {
        if (!FileUtility.DirectoryExists(folder, CacheTargetDirectory)) return [];
        var everywhere =
            new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        return
        [
            .. Directory.EnumerateFiles(FullPathOf(folder), "*" + MetaExtension, everywhere)
                .Select(file => Path.GetRelativePath(FullPathOf(""), file)[..^MetaExtension.Length])
                .Where(path => LoadFileMeta(path) is not null),
        ];
    }

    static string? FindUpToDate(string path, uint requiredVersion, string label)
    {
        if (LoadFileMeta(path) is not { } metadata)
        {
            if (Exists(path + MetaExtension))
                Log.WarningFormat("Checking version of file {0}, but it does not exist!", path);
            return null;
        }
        var stored = WithEnding(path, metadata);
        if (metadata.fileVersion < requiredVersion || !Exists(stored)) return null;
        if (metadata.fileVersion > requiredVersion) Log.Warning($"Cached resource {label} {TooNew}");
        MarkAsUsed(stored);
        return stored;
    }

    /// <summary>Many systems keep no time of access, so the time of writing stands in for it.</summary>
    static void MarkAsUsed(string storedPath) =>
        Attempt(() => File.SetLastWriteTimeUtc(FullPathOf(storedPath), Clock.UtcNow), "touching", storedPath);

    static string WithEnding(string path, AssetMetadata? metadata) =>
        metadata?.fileExtension is { Length: > 0 } ending ? path + FileUtility.SafeName(ending) : path;

    static bool Exists(string path) => FileUtility.FileExists(path, CacheTargetDirectory);

    static void Delete(string path)
    {
        if (Exists(path)) Attempt(() => File.Delete(FullPathOf(path)), "deleting", path);
    }

    static void Attempt(Action change, string doing, string path)
    {
        try { change(); }
        catch (Exception failure) when (FileUtility.IsStorageFailure(failure))
        {
            Log.WarningFormat("Error while {0} file '{1}', because of IO Exception: {2} {3} Please report if this "
                + "issue persists.", doing, path, failure.HResult, failure.Message);
        }
    }
}

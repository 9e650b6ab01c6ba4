using System.Text;

namespace Tervani;

/// <summary>
/// The framework's one way to files, from any thread. The failures that a disk is expected to have (no room, no right,
/// no such file) raise nothing: a read gives null, a change gives false.
/// </summary>
public static class FileUtility
{
    public const string FileProtocol = "file://";

    const string IllegalSigns = "/\\:*?\"<>|";

    /// <summary>At three bytes to a character, a name and its additions still fit every file system.</summary>
    const int LongestName = 72;

    const int WindowsErrorBits = unchecked((int)0x80070000);
    const int NoSpaceOnDevice = 28, HandleDiskFull = 39, DiskFull = 112;

    public static string GetGlobalPathToFile(string relativePath, TargetDirectory targetDirectory) =>
        relativePath.Contains('\0')
            ? throw new ArgumentException("Illegal characters in path.")
            : Path.Combine(RootOf(targetDirectory), relativePath);

    public static bool FileExists(string relativePath, TargetDirectory root) => File.Exists(Locate(relativePath, root));

    public static bool DirectoryExists(string relativePath, TargetDirectory root) =>
        Directory.Exists(GetGlobalPathToFile(relativePath, root));

    /// <summary>A packaged text comes with line feeds, also behind its last line.</summary>
    public static string? ReadTextFile(string relativePath, TargetDirectory root) =>
        Read(relativePath, root, path => root == TargetDirectory.StreamingAssets
            ? string.Concat(File.ReadLines(path).Select(line => line + '\n'))
            : File.ReadAllText(path));

    public static byte[]? ReadBinaryFile(string relativePath, TargetDirectory root) =>
        Read(relativePath, root, File.ReadAllBytes);

    /// <inheritdoc cref="WriteBinaryFile"/>
    public static bool WriteTextFile(string relativePath, string data, TargetDirectory root) =>
        WriteBinaryFile(relativePath, Encoding.UTF8.GetBytes(data), root);

    /// <summary>Creates or replaces a file, with its folders. A failure leaves the old file whole.</summary>
    public static bool WriteBinaryFile(string relativePath, byte[] data, TargetDirectory root) => Change(
        relativePath, root, path => SafeFile.Write(path, data), "You can't write to Streaming assets in runtime!");

    /// <inheritdoc cref="WriteBinaryFileAsync"/>
    public static void WriteTextFileAsync(
        string relativePath, string data, TargetDirectory root, Action? written = null) =>
        WriteBinaryFileAsync(relativePath, Encoding.UTF8.GetBytes(data), root, written);

    /// <summary>Writes on a worker, and calls back there if it succeeded. Quitting waits for it.</summary>
    public static void WriteBinaryFileAsync(
        string relativePath, byte[] data, TargetDirectory root, Action? written = null)
    {
        if (!ThreadUtility.IsMainThread)
        {
            Write();
            return;
        }
        Log.Prepare();
        Jobs.Run(Write).Forget();

        void Write()
        {
            if (WriteBinaryFile(relativePath, data, root)) written?.Invoke();
        }
    }

    public static bool CreateDirectory(string relativePath, TargetDirectory root) =>
        Change(relativePath, root, path => Directory.CreateDirectory(path));

    public static bool DeleteFile(string relativePath, TargetDirectory root) => Change(relativePath, root, File.Delete);

    /// <summary>Moves a file, but never onto another.</summary>
    public static bool MoveFile(string oldRelativePath, string newRelativePath, TargetDirectory root)
    {
        if (!FileExists(oldRelativePath, root)) return false;
        if (FileExists(newRelativePath, root))
        {
            Log.Error("Cannot move file to the occupied path.");
            return false;
        }
        return Change(newRelativePath, root, target =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Move(GetGlobalPathToFile(oldRelativePath, root), target);
        });
    }

    /// <summary>A text from outside as the name of one file: it can name no other folder, on any system.</summary>
    public static string SafeName(string name) => name is "." or ".."
        ? name.Replace('.', '_')
        : string.Concat(name.Take(LongestName).Select(sign => sign < ' ' || IllegalSigns.Contains(sign) ? '_' : sign));

    public static int GetErrorCodeFromHresult(int hResult) => hResult ^ WindowsErrorBits;

    /// <summary>Whether a failure means that the disk is full; each system has its own numbers for that.</summary>
    public static bool IsDiskFull(Exception failure) => failure is IOException
        && (failure.HResult == NoSpaceOnDevice || GetErrorCodeFromHresult(failure.HResult) is HandleDiskFull or DiskFull
            || failure.Message.Contains("No space left on device"));

    /// <summary>Whether a failure is the disk's doing rather than the program's.</summary>
    public static bool IsStorageFailure(Exception failure) => failure is IOException or UnauthorizedAccessException;

    static string RootOf(TargetDirectory targetDirectory) => targetDirectory switch
    {
        TargetDirectory.Global => "",
        TargetDirectory.DataPath => Application.DataPath,
        TargetDirectory.PersistentDataPath => Application.PersistentDataPath,
        TargetDirectory.Cache => Application.TemporaryCachePath,
        TargetDirectory.StreamingAssets => Application.StreamingAssetsPath,
        _ => throw new ArgumentOutOfRangeException(nameof(targetDirectory)),
    };

    static string? Locate(string relativePath, TargetDirectory root) => root == TargetDirectory.StreamingAssets
        ? Resources.LocatePackaged(relativePath)
        : GetGlobalPathToFile(relativePath, root);

    static T? Read<T>(string relativePath, TargetDirectory root, Func<string, T> read) where T : class
    {
        try { return Locate(relativePath, root) is { } path && File.Exists(path) ? read(path) : null; }
        catch (Exception failure) when (IsStorageFailure(failure)) { return null; }
    }

    static bool Change(string relativePath, TargetDirectory root, Action<string> change,
        string refusal = "You can't modify Streaming Assets in runtime!")
    {
        if (root == TargetDirectory.StreamingAssets)
        {
            Log.Error(refusal);
            return false;
        }
        var path = Path.GetFullPath(GetGlobalPathToFile(relativePath, root));
        if (Path.GetDirectoryName(path) is null)
        {
            Log.Error($"Can't get parent directory of target path {path}");
            return false;
        }
        try
        {
            change(path);
            return true;
        }
        catch (Exception failure) when (IsStorageFailure(failure)) { return false; }
    }

    // Nothing here calls what follows.

    /// <summary>Deletes a folder with everything in it.</summary>
    public static bool DeleteDirectory(string relativePath, TargetDirectory root) =>
        Change(relativePath, root, path => Directory.Delete(path, recursive: true));

    /// <summary>Joins parts with one "/" between them; empty ones are passed over.</summary>
    public static string CombinePath(params string?[] parts) => string.Concat(parts.Select((part, index) =>
        string.IsNullOrEmpty(part) || index == parts.Length - 1 || part.EndsWith('/') ? part : part + '/'));

    /// <summary>A plain path as a file address; an address stays as it is.</summary>
    public static string FixPathFileProtocol(string filePath) =>
        filePath.Contains("://") ? filePath : FileProtocol + filePath;

    public static int GetHResultFromErrorCode(int code) => code | WindowsErrorBits;
}

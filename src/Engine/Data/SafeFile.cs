using System.Text;

namespace Engine;

/// <summary>The one way to read and write a file that matters. Safe on any thread.</summary>
public static class SafeFile
{
    // A virus scanner or a cloud folder holds a file for a moment; half a second outlasts that.
    const int Tries = 10, MillisecondsBetweenTries = 50;

    /// <summary>
    /// Writes beside the target, then replaces it: a crash leaves the old file or the new, never half. Of a link, the
    /// file that it leads to is replaced.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        if (new FileInfo(path) is { LinkTarget: not null } link) path = link.ResolveLinkTarget(true)!.FullName;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".new";
        using (var stream = Create(beside))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        Patiently(() => File.Move(beside, path, overwrite: true));
    }

    /// <inheritdoc cref="Write(string, ReadOnlySpan{byte})"/>
    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>The text of a file, or null when there is none. Waits a moment for one that is held.</summary>
    public static string? ReadText(string path)
    {
        string? text = null;
        if (Path.Exists(path)) Patiently(() => text = File.ReadAllText(path));
        return text;
    }

    /// <summary>
    /// Whether a failure means that the file could not be reached, which says nothing of what it holds.
    /// </summary>
    public static bool IsOutOfReach(Exception failure) => failure is IOException or UnauthorizedAccessException;

    /// <summary>Renames a file to a name that no other has, and returns that; null when it cannot be moved.</summary>
    public static string? MoveAside(string path, string reason = "damaged") => PutAside(path, reason, File.Move);

    /// <summary>The same for a copy.</summary>
    public static string? CopyAside(string path, string reason) => PutAside(path, reason, File.Copy);

    /// <summary>A file's name, and patterns for what writing it or putting it aside may leave behind.</summary>
    internal static string[] WithLeftovers(string name) =>
        [name, name + ".new", name + ".damaged*", name + ".unreadable*", name + ".version*"];

    static string? PutAside(string path, string reason, Action<string, string> put)
    {
        var aside = $"{path}.{reason}";
        for (var number = 2; Path.Exists(aside); number++) aside = $"{path}.{reason}{number}";
        try
        {
            put(path, aside);
            return aside;
        }
        catch (Exception failure) when (IsOutOfReach(failure))
        {
            return null;
        }
    }

    // Nobody holds a file that isn't there yet: a folder that refuses a new one won't change its mind.
    static FileStream Create(string path)
    {
        FileStream? stream = null;
        if (File.Exists(path)) Patiently(() => stream = File.Create(path));
        return stream ?? File.Create(path);
    }

    static void Patiently(Action attempt)
    {
        for (var left = Tries; ; left--)
        {
            try
            {
                attempt();
                return;
            }
            catch (Exception failure) when (left > 1 && IsOutOfReach(failure))
            {
                Thread.Sleep(MillisecondsBetweenTries);
            }
        }
    }
}

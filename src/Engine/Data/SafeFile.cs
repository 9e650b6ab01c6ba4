using System.Text;

namespace Engine;

/// <summary>The one way to write a file that matters. Safe on any thread.</summary>
public static class SafeFile
{
    /// <summary>
    /// Writes beside the target, then replaces it: a crash leaves the old file or the new, never half.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".new";
        using (var stream = File.Create(beside))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }

    /// <inheritdoc cref="Write(string, ReadOnlySpan{byte})"/>
    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Renames a damaged file to a name that no other has, and returns that.</summary>
    public static string MoveAside(string path, string reason = "damaged")
    {
        var aside = $"{path}.{reason}";
        for (var number = 2; Path.Exists(aside); number++) aside = $"{path}.{reason}{number}";
        File.Move(path, aside);
        return aside;
    }
}

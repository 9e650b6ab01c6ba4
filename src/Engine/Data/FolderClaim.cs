using System.Diagnostics;

namespace Engine;

/// <summary>Keeps a second program out of a data folder. The system ends the claim with the process.</summary>
public static class FolderClaim
{
    public const string FileName = "in-use.lock";

    /// <summary>A game that was just closed still saves, and has the folder until then.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>Holds the folder until the result is disposed. One that cannot be written to needs no claim.</summary>
    /// <exception cref="IOException">Another program holds it, and does not let go.</exception>
    public static IDisposable? Take(string folder)
    {
        var path = Path.Combine(folder, FileName);
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return File.Open(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                if (Stopwatch.GetElapsedTime(start) > Patience)
                    throw new IOException($"The game is already running with the saves in {folder}.");
                Thread.Sleep(50);
            }
            catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
            {
                return null;
            }
        }
    }
}

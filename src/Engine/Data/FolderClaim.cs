namespace Engine;

/// <summary>Keeps a second program out of a data folder. The system ends the claim with the process.</summary>
public static class FolderClaim
{
    public const string FileName = "in-use.lock";

    /// <summary>Holds the folder until the result is disposed. One that cannot be written to needs no claim.</summary>
    /// <exception cref="IOException">Another program holds it.</exception>
    public static IDisposable? Take(string folder)
    {
        var path = Path.Combine(folder, FileName);
        try
        {
            return File.Open(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            throw new IOException($"The game is already running with the saves in {folder}.");
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            return null;
        }
    }
}

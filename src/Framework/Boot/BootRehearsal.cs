namespace Tervani;

/// <summary>
/// Boots a throwaway world on a worker while the window opens. Nearly all that a first boot costs is scanning types and
/// compiling code, and the main thread then finds that done. That world never steps, so it asks and sends nothing.
/// </summary>
static class BootRehearsal
{
    const string FolderPrefix = "tervani-rehearsal-";

    /// <summary>No rehearsal lasts so long: a folder this old was left by a program that was killed.</summary>
    static readonly TimeSpan Abandoned = TimeSpan.FromHours(1);

    public static void Begin()
    {
        var options = World.Current.Options;
        if (!options.IsStepped) Jobs.Run(() => Rehearse(options));
    }

    /// <summary>Whatever fails here is dropped with its world: the real boot meets it again, and reports it.</summary>
    static void Rehearse(WorldOptions options)
    {
        var scratch = Directory.CreateTempSubdirectory(FolderPrefix);
        ClearAbandoned(scratch.Parent!, scratch.LastWriteTimeUtc - Abandoned);
        try
        {
            using var world = new World(options with { DataFolder = scratch.FullName });
            if (ServicesFacadeConfigNode.StartsAutomatically(Core.Config)) Core.Initialize();
        }
        finally
        {
            scratch.Delete(recursive: true);
        }
    }

    static void ClearAbandoned(DirectoryInfo folder, DateTime before)
    {
        foreach (var left in folder.EnumerateDirectories(FolderPrefix + "*"))
        {
            try
            {
                if (left.LastWriteTimeUtc < before) left.Delete(recursive: true);
            }
            catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
            {
                // Another user's, perhaps, or another start has just cleared it.
            }
        }
    }
}

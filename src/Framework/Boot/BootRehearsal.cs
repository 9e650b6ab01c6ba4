namespace Tervani;

/// <summary>
/// Boots a throwaway world on a worker while the window opens. Nearly all that a first boot costs is scanning types and
/// compiling code, and the main thread then finds that done. That world never steps, so it asks and sends nothing.
/// </summary>
static class BootRehearsal
{
    public static void Begin()
    {
        var options = World.Current.Options;
        if (!options.IsStepped) Jobs.Run(() => Rehearse(options));
    }

    /// <summary>Whatever fails here is dropped with its world: the real boot meets it again, and reports it.</summary>
    static void Rehearse(WorldOptions options)
    {
        var scratch = Directory.CreateTempSubdirectory();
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
}

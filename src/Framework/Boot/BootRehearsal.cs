using Tervani.FilteredLogger;

namespace Tervani;

/// <summary>
/// Goes through the harmless half of the boot on a worker while the window opens. Nearly all that a first boot costs is
/// scanning types and compiling code, and the main thread then finds that done.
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
        using var world = new World(options);

        // A logger would load the stored patch, and only the real world may touch the data folder.
        Surroundings.Current.IsBuildingLogger = true;
        var config = new Config(Json.GetPropertyTreeFromJson(ConfigTools.LoadConfigText()));
        new ServicePlan(config).InStartOrder();
        config.GetConfigNode<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey);
        config.GetConfigNode<LoggerConfiguratorConfigNode>(LoggerConfiguratorConfigNode.ConfigKey);
    }
}

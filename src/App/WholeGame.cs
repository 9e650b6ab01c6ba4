using System.Reflection;
using Platform.Device;
using Tervani.Native;
using Tervani.Remote;

namespace Sunmerra.App;

/// <summary>The one place that joins game, framework and stand-ins, for the program, the tests and the tools.</summary>
public static class WholeGame
{
    /// <summary>All that ships above the engine. Whatever is found by type is found in these.</summary>
    public static IReadOnlyList<Assembly> Assemblies { get; } =
        [GameSetup.Assembly, typeof(Phone).Assembly, typeof(StandIn).Assembly];

    /// <summary>The classes that shipped content may name.</summary>
    public static TypeRegistry Types { get; } = new([.. Assemblies]);

    /// <summary>What a world needs to run the game.</summary>
    public static WorldOptions Options(ContentLibrary content, string dataFolder) => new(Types, content, dataFolder);

    /// <summary>Puts the services into the current world, before its first scene. They start after it.</summary>
    public static void Install()
    {
        Tervani.Core.Install();
        Tervani.Core.InitializationSucceeded += new UploadConfig().Initialize;
    }
}

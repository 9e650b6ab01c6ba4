using System.Reflection;
using Platform.Device;
using Tervani.Native;

namespace Sunmerra.App;

/// <summary>Where the program's classes lie, for the type registry.</summary>
public static class Assemblies
{
    /// <summary>The game, the framework, and the stand-ins that fill what the framework declares.</summary>
    public static Assembly[] All => [GameSetup.Assembly, typeof(Phone).Assembly, typeof(StandIn).Assembly];
}

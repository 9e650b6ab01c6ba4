using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The boarding bridge of a flight.</summary>
public sealed class BridgeController : LocalSingleton<BridgeController>
{
    /// <summary>
    /// Where passengers come from and leave to. They vanish 3 m before it, so keep it well out of sight.
    /// </summary>
    [Authored] public SceneObject SpawnPoint { get; private set; } = null!;
}

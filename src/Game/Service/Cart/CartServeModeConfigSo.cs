using Sunmerra.Progress;

namespace Sunmerra.Service;

/// <summary>How an order gets from the trolley to its passenger.</summary>
public enum CartServeMode
{
    /// <summary>A press on the passenger is enough.</summary>
    TapPassenger,

    /// <summary>The item is first taken from the trolley.</summary>
    TapStockThenServe,
}

/// <summary>The mode of one flight.</summary>
[Authored]
public sealed class CartServeLevelEntry
{
    /// <summary>The flight's number.</summary>
    [Authored(Min = 1)] public int SceneLevel { get; init; } = 1;

    public CartServeMode Mode { get; init; }
}

/// <summary>Which flights are served in which way.</summary>
public sealed class CartServeModeConfigSo : Asset
{
    /// <summary>The mode of flights that are not listed.</summary>
    [Authored] public CartServeMode DefaultMode { get; init; } = CartServeMode.TapStockThenServe;

    /// <summary>Of two entries for one flight the later holds.</summary>
    [Authored] public List<CartServeLevelEntry> Levels { get; init; } = [new()];

    /// <summary>The mode of a flight. Asked in every frame in which stock is aimed at.</summary>
    public CartServeMode GetMode(int sceneLevel)
    {
        var mode = DefaultMode;
        foreach (var entry in Levels)
            if (entry.SceneLevel == sceneLevel)
                mode = entry.Mode;
        return mode;
    }
}

/// <summary>Tells how the present flight is served.</summary>
public static class CartServeModeGate
{
    public static CartServeModeConfigSo? Config => Content.FindAsset<CartServeModeConfigSo>("CartServeModeConfig");

    public static CartServeMode CurrentMode => GetMode(DataManager.InstanceIfExists?.SceneLevel ?? 1);

    /// <summary>Whether items must be taken from the trolley by hand.</summary>
    public static bool RequiresManualStockServe => CurrentMode == CartServeMode.TapStockThenServe;

    public static CartServeMode GetMode(int sceneLevel) =>
        Config?.GetMode(sceneLevel) ?? (sceneLevel > 1 ? CartServeMode.TapStockThenServe : CartServeMode.TapPassenger);
}

using Sunmerra.Progress;

namespace Sunmerra.Service;

/// <summary>Tells how the present flight is served.</summary>
public static class CartServeModeGate
{
    public static CartServeModeConfigSo? Config => Content.FindAsset<CartServeModeConfigSo>("CartServeModeConfig");

    public static CartServeMode CurrentMode => GetMode(DataManager.Instance.SceneLevel);

    /// <summary>Whether items must be taken from the trolley by hand.</summary>
    public static bool RequiresManualStockServe => CurrentMode == CartServeMode.TapStockThenServe;

    public static CartServeMode GetMode(int sceneLevel) =>
        Config?.GetMode(sceneLevel) ?? (sceneLevel > 1 ? CartServeMode.TapStockThenServe : CartServeMode.TapPassenger);
}

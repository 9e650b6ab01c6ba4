namespace Tervani.Tester;

/// <summary>How the overlay's measures relate to the screen.</summary>
public sealed class PanelSettings : Asset
{
    /// <summary>The setting of the scale slider at which the overlay has the size of the game's own screens.</summary>
    [Authored(Min = 1)] public float ScreenDpi { get; private set; } = 160;
}

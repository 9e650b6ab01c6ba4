namespace Tervani.Tester;

public enum ScreenCorner { TopLeft, BottomLeft, TopRight, BottomRight, None }

/// <summary>The gesture that opens the overlay.</summary>
public sealed class LauncherConfiguration
{
    /// <summary>The corners that one press must visit, in order; three at least.</summary>
    public List<ScreenCorner> sequence =
    [
        ScreenCorner.TopRight, ScreenCorner.TopLeft, ScreenCorner.BottomLeft, ScreenCorner.BottomRight,
        ScreenCorner.BottomLeft,
    ];

    /// <summary>A corner's share of the window's width and height.</summary>
    public float cornerSize = 0.2f;

    /// <summary>Whether Escape closes the overlay.</summary>
    public bool allowClosingWithBack = true;
}

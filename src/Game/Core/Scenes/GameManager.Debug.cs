namespace Sunmerra.Core;

// Short cuts for testers and designers; the game itself calls none of them.
public sealed partial class GameManager
{
    /// <summary>Slows the window down, to see what a weak machine shows.</summary>
    public void Set10FPS() => World.Current.FrameRate = 10;

    /// <summary>Returns to the usual pace.</summary>
    public void Set60FPS() => World.Current.FrameRate = World.UsualFrameRate;

    /// <summary>Lets the window run as fast as it can, within reason.</summary>
    public void SetFPSUnlimited() => World.Current.FrameRate = 600;

    /// <summary>Makes the flight of this number the next one.</summary>
    public void SetSceneLevel(int level) => Data.SetSceneLevel(level);

    /// <summary>Counts every city of the world tour as visited.</summary>
    public void DebugMarkAllDestinationsVisited()
    {
        Data.DebugMarkAllDestinationsVisited();
        Log.Info("[GameManager] All destinations marked visited.");
    }
}

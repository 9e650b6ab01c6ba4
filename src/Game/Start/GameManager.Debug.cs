namespace Sunmerra.Start;

// Short cuts for testers and designers; the game itself calls none of them.
public sealed partial class GameManager
{
    /// <summary>The flight that <see cref="SetSceneLevel()"/> makes the next one.</summary>
    [Authored(Min = 1)] int targetSceneLevel = 1;

    /// <summary>Makes the flight of this number the next one.</summary>
    public void SetSceneLevel(int level) => Data.SetSceneLevel(level);

    /// <summary>Makes the authored flight the next one.</summary>
    public void SetSceneLevel() => SetSceneLevel(targetSceneLevel);

    /// <summary>Counts every city of the world tour as visited.</summary>
    public void DebugMarkAllDestinationsVisited()
    {
        Data.DebugMarkAllDestinationsVisited();
        Log.Info("[GameManager] All destinations marked visited.");
    }

    // Nothing here calls what follows.

    /// <summary>Slows the window down, to see what a weak machine shows.</summary>
    public void Set10FPS() => World.Current.FrameRate = 10;

    /// <summary>Returns to the usual pace.</summary>
    public void Set60FPS() => World.Current.FrameRate = World.UsualFrameRate;

    /// <summary>Lets the window run as fast as it can, within reason.</summary>
    public void SetFPSUnlimited() => World.Current.FrameRate = 600;

    // One for each shipped flight, since a wired button passes no number.
    public void DebugSetLevel1() => SetSceneLevel(1);

    public void DebugSetLevel2() => SetSceneLevel(2);

    public void DebugSetLevel3() => SetSceneLevel(3);

    public void DebugSetLevel4() => SetSceneLevel(4);

    public void DebugSetLevel5() => SetSceneLevel(5);

    public void DebugSetLevel6() => SetSceneLevel(6);

    public void DebugSetLevel7() => SetSceneLevel(7);

    public void DebugSetLevel8() => SetSceneLevel(8);

    public void DebugSetLevel9() => SetSceneLevel(9);

    public void DebugSetLevel10() => SetSceneLevel(10);
}

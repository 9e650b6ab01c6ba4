/*
 * Follows the world's pause state: each change swaps the suspension held in `hold` and shows or
 * hides the page.
 */
namespace Sunmerra.Core;

/// <summary>Holds the game while another window has the focus, and says so.</summary>
public sealed class PauseNotice : PersistentSingleton<PauseNotice>
{
    [Child] SceneObject page = null!;

    IDisposable? hold;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance) return;
        var world = World.Current;
        world.PauseChanged += Show;
        WhileAlive.Add(() => world.PauseChanged -= Show);
        WhileAlive.Add(() => hold?.Dispose());
    }

    void Show(bool isPaused)
    {
        // Released before a new one is taken, so two pauses in a row never leave a suspension
        // behind.
        hold?.Dispose();
        hold = isPaused ? World.Current.Suspend(except: Object) : null;
        page.SetActive(isPaused);
    }
}

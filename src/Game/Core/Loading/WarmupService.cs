namespace Sunmerra.Core;

/// <summary>
/// Pays once, behind the loading screen, for what is slow the first time it is drawn. Its children are specimens:
/// each is drawn for one frame, hidden from the player by the screen on top.
/// </summary>
public abstract class WarmupService : Component
{
    bool isWarm;
    bool isRunning;

    /// <summary>Whether <see cref="WarmAsync"/> would do anything now.</summary>
    public bool HasPendingWork => !isWarm && !isRunning && Object.Children.Count > 0;

    /// <summary>Draws the specimens in turn, reporting from 0 to 1. A cancelled run is made again later.</summary>
    public async Task WarmAsync(Action<float> report, CancellationToken token)
    {
        if (!HasPendingWork)
            return;

        using var run = new Scope().Add(() => isRunning = false);
        isRunning = true;
        for (var i = 0; i < Object.Children.Count; i++)
        {
            await Draw(Object.Children[i], token);
            report((i + 1f) / Object.Children.Count);
        }

        isWarm = true;
    }

    /// <summary>Readies a specimen just before it is drawn.</summary>
    protected abstract void Prepare(SceneObject specimen);

    async Task Draw(SceneObject specimen, CancellationToken token)
    {
        using var shown = new Scope().Add(() => specimen.SetActive(false));
        Prepare(specimen);
        specimen.SetActive(true);
        await Wait.NextFrame(token);
    }
}

using Engine.Interface;
using Engine.Picture;

namespace Sunmerra.Core;

/// <summary>Pays once, behind the loading screen, for what is slow the first time it is drawn.</summary>
public abstract class WarmupService : Component
{
    bool isWarm;
    bool isRunning;

    /// <summary>Whether <see cref="WarmAsync"/> would do anything now.</summary>
    public bool HasPendingWork => !isWarm && !isRunning;

    /// <summary>Does it, reporting from 0 to 1. A cancelled run is made again later.</summary>
    public async Task WarmAsync(Action<float> report, CancellationToken token)
    {
        if (!HasPendingWork)
            return;

        using var run = new Scope().Add(() => isRunning = false);
        isRunning = true;
        await Warm(report, token);
        isWarm = true;
    }

    /// <summary>The work itself, a little in each frame.</summary>
    protected abstract Task Warm(Action<float> report, CancellationToken token);
}

/// <summary>
/// Has the flight display's letters rasterised ahead. Each child is a label in one of its fonts, which is drawn for one
/// frame, hidden from the player by the screen on top.
/// </summary>
public sealed class FontWarmupService : WarmupService
{
    /// <summary>The characters to rasterise; by default all that ASCII can print.</summary>
    [Authored] string charset = string.Concat(Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code));

    protected override async Task Warm(Action<float> report, CancellationToken token)
    {
        for (var i = 0; i < Object.Children.Count; i++)
        {
            await Draw(Object.Children[i], token);
            report((i + 1f) / Object.Children.Count);
        }
    }

    async Task Draw(SceneObject specimen, CancellationToken token)
    {
        using var shown = new Scope().Add(() => specimen.SetActive(false));
        var label = specimen.Require<Label>();
        (label.Plain, label.Text) = (true, charset);
        specimen.SetActive(true);
        await Wait.NextFrame(token);
    }
}

/// <summary>Waits until the window has compiled all shaders.</summary>
public sealed class ShaderWarmupService : WarmupService
{
    static Stage Stage => World.Local<Stage>();

    /// <summary>The share that is there of what has been asked for.</summary>
    public static float Progress => Stage.WantsShaders ? Stage.ShadersReady : 1;

    /// <summary>Has the window begin with them, for a trip that waits for them elsewhere.</summary>
    public static void Begin() => Stage.WantsShaders = true;

    protected override async Task Warm(Action<float> report, CancellationToken token)
    {
        Begin();
        while (Progress < 1 || !Scenes.AreReady)
        {
            report(Progress);
            await Wait.NextFrame(token);
        }
        report(1);
    }
}

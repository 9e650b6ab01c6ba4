using Engine.Interface;
using Engine.Picture;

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

/// <summary>Has the flight display's letters rasterised ahead. Each child is a label in one of its fonts.</summary>
public sealed class FontWarmupService : WarmupService
{
    /// <summary>The characters to rasterise; by default all that ASCII can print.</summary>
    [Authored] string charset = string.Concat(Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code));

    protected override void Prepare(SceneObject specimen)
    {
        var label = specimen.Require<Label>();
        (label.Plain, label.Text) = (true, charset);
    }
}

/// <summary>
/// Has the driver build all shaders ahead, a share of them with each child. The children are drawn in ways that the
/// bare cabin is not, which also brings their meshes and pictures to the graphics card.
/// </summary>
public sealed class ShaderWarmupService : WarmupService
{
    /// <summary>Metres in front of the eye: near enough that no wall hides it.</summary>
    [Authored(Min = 0.1f)] float distance = 0.4f;

    /// <summary>Asks for this share of all shaders to be compiled with the next frame that is drawn.</summary>
    public static void WarmUpTo(float share) => World.Local<Stage>().WarmShare = share;

    protected override void Prepare(SceneObject specimen)
    {
        WarmUpTo((specimen.SiblingIndex + 1f) / Object.Children.Count);
        if (Camera.Main?.Object is { } eye)
            (specimen.Position, specimen.Rotation) = (eye.Position + eye.Forward * distance, eye.Rotation);
    }
}

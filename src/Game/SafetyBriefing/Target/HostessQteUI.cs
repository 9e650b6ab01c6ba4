using Engine.Interface;

namespace Sunmerra.SafetyBriefing;

/// <summary>The target of the safety briefing: a dot that shrinks in slow motion, until it is clicked.</summary>
public sealed class HostessQteUI : Component
{
    const float ShortestWindow = 0.1f, SlowestSpeed = 0.01f, SmallestDot = 10;

    /// <summary>The share of its size that the dot has when the window closes.</summary>
    [Authored(Min = 0, Max = 1)] float minScaleAtEnd;

    /// <summary>Real seconds of the return to normal speed.</summary>
    [Authored(Min = 0)] float restoreTimeScaleTweenDuration = 0.15f;

    [Child(".")] Element panel = null!;
    [Child(".")] QteFeedback feedback = null!;

    /// <summary>Stays as large as the dot began, and so shows how much time has gone.</summary>
    [Child] Element target = null!;

    /// <summary>No control, so that no key can press it.</summary>
    [Child] Element dot = null!;

    bool isClicked;
    Vector2? lastSuccessScreenPosition;

    /// <summary>The share of the window that is left when the dot is half its size.</summary>
    float HalfScaleRemaining => minScaleAtEnd < 1 ? Maths.Clamp01((0.5f - minScaleAtEnd) / (1 - minScaleAtEnd)) : 0.5f;

    /// <summary>A place on the screen, from (0, 0) at the top left to (1, 1), in units from its middle.</summary>
    public Vector2 PlaceOf(Vector2 viewport) =>
        (Vector2.Clamp(viewport, Vector2.Zero, Vector2.One) - new Vector2(0.5f)) * panel.Size;

    /// <summary>
    /// Whether the dot was clicked within the window, which counts real seconds. With a pause, dot and game stand
    /// still from half its size on. Afterwards the game runs at normal speed.
    /// </summary>
    public async Task<bool> RunQteAsync(
        Vector2 viewport, Vector2 dotSize, float window, float slowMotion, bool pausesAtHalfScale,
        CancellationToken token)
    {
        (isClicked, lastSuccessScreenPosition, Clock.Scale) = (false, null, Math.Clamp(slowMotion, SlowestSpeed, 1));
        var (place, size) = (PlaceOf(viewport), Vector2.Max(dotSize, new(SmallestDot)));
        (target.Position, target.Size) = (place, size);
        using (var showing = new Scope())
        {
            target.Object.SetActive(true);
            showing.Add(() => target.IfAlive()?.Object.SetActive(false));
            float remaining = await Shrink(
                size, MathF.Max(window, ShortestWindow), pausesAtHalfScale ? HalfScaleRemaining : 0, token);
            if (isClicked) lastSuccessScreenPosition = (place / panel.Size + new Vector2(0.5f)) * Screens.Size;
            if (isClicked) feedback.ShowSuccess(remaining, place);
            else feedback.ShowMiss(place);
        }
        await GameSpeed.EaseTo(1, restoreTimeScaleTweenDuration, this, token);
        return isClicked;
    }

    /// <summary>Where the last dot was, in pixels, if it was hit.</summary>
    public bool TryGetLastSuccessScreenPosition(out Vector2 position)
    {
        position = lastSuccessScreenPosition.GetValueOrDefault();
        return lastSuccessScreenPosition is not null;
    }

    /// <summary>For testers: any grade, where the last dot was.</summary>
    public void DebugSpawnRandomFeedback() => feedback.ShowAny(target.Position);

    protected override void OnCreate()
    {
        dot.Pressed += _ => isClicked = true;
        target.Object.SetActive(false);
    }

    /// <summary>Answers the share of the window that was left. A pause at 0 is none.</summary>
    async Task<float> Shrink(Vector2 fullSize, float window, float pauseAt, CancellationToken token)
    {
        float remaining = 1;
        while (remaining > 0)
        {
            dot.Size = fullSize * float.Lerp(minScaleAtEnd, 1, remaining);
            if (remaining == pauseAt) Clock.Scale = 0;
            await Wait.NextFrame(token);
            if (isClicked) return remaining;
            remaining = MathF.Max(pauseAt, remaining - Clock.UnscaledDelta / window);
        }
        return 0;
    }
}

using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>A band of light that crosses its parent now and then, while its object is active. Give it a clip.</summary>
public sealed class ButtonShine : Element
{
    const float Lean = 20, BandWidth = 36;

    /// <summary>Where a pass starts and ends, in shares of the width.</summary>
    [Authored] Vector2 sweep = new(-0.1f, 1.5f);

    /// <summary>Seconds of one pass.</summary>
    [Authored(Min = 0.01f)] float playDuration = 1.25f;

    /// <summary>Seconds between two passes.</summary>
    [Authored(Min = 0)] float replayCooldown = 2.5f;

    float startedAt;

    protected override void OnEnable()
    {
        base.OnEnable();
        startedAt = Clock.UnscaledTime;
    }

    protected override void PaintContent(Painter painter)
    {
        var progress = (Clock.UnscaledTime - startedAt) % (playDuration + replayCooldown) / playDuration;
        if (progress > 1)
            return;

        var middle = Size * new Vector2(float.Lerp(sweep.X, sweep.Y, progress), 0.5f);
        var upright = painter.Turn(Lean, middle);
        painter.Box(Rect.Around(middle, new Vector2(BandWidth, 2 * Size.Y)), Style.Accent, softness: BandWidth / 2);
        painter.Restore(upright);
    }
}

using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>Counts a percentage to a new value, while a marker travels along a line.</summary>
public sealed class WaveCircle : Component
{
    const float Seconds = 1;

    /// <summary>The marker.</summary>
    [Authored] Element wave = null!;

    /// <summary>Its positions at 0 % and at 100 %.</summary>
    [Authored] Vector2 start, end;

    /// <summary>Shows the number.</summary>
    [Authored] Label theText = null!;

    float percent;

    /// <summary>Goes from the value that it shows to another.</summary>
    public void StartWave(float target) => Tween.Value(this, percent, target, Seconds, value =>
    {
        percent = value;
        wave.Position = Vector2.Lerp(start, end, value / 100);
        theText.Text = $"{MathF.Round(value)}%";
    }).Eased(Ease.OutQuad);
}

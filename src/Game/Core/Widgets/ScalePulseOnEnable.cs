namespace Sunmerra.Core;

/// <summary>Lets something swell and shrink for as long as it is shown.</summary>
public sealed class ScalePulseOnEnable : Component
{
    /// <summary>What pulses; its own object unless given.</summary>
    [Authored] SceneObject? target;

    /// <summary>The scale at the top of the pulse, as a factor.</summary>
    [Authored(Min = 0.01)] float pulseScale = 1.1f;

    /// <summary>Seconds from rest to the top.</summary>
    [Authored(Min = 0.01)] float duration = 0.5f;

    /// <summary>How each half runs.</summary>
    [Authored] Ease ease = Ease.InOutSine;

    protected override void OnEnable()
    {
        var pulsing = target ?? Object;
        var rest = pulsing.LocalScale;
        var pulse = pulsing.TweenScale(rest * pulseScale, duration).Eased(ease)
            .Looped(Tween.Forever, Looping.BackAndForth);
        WhileEnabled.Add(() =>
        {
            pulse.Kill();
            pulsing.IfAlive()?.LocalScale = rest;
        });
    }
}

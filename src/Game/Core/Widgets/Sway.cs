namespace Sunmerra.Core;

/// <summary>
/// Swings its object back and forth for as long as it is active, to draw the eye or to show a gesture.
/// </summary>
public sealed class Sway : Component
{
    /// <summary>How far it moves to either side of its place.</summary>
    [Authored] Vector2 reach;

    /// <summary>The scale that it swings to from 1.</summary>
    [Authored] float scale = 1;

    /// <summary>Seconds of one way.</summary>
    [Authored(Min = 0.01)] float seconds = 0.5f;

    protected override void OnEnable()
    {
        var swinging = Tween.Progress(this, seconds, Show).Eased(Ease.InOutSine)
            .Looped(Tween.Forever, Looping.BackAndForth).Unscaled();
        WhileEnabled.Add(() => swinging.Kill());
    }

    void Show(float share)
    {
        Object.LocalPosition = new Vector3(reach * (2 * share - 1), 0);
        Object.LocalScale = new Vector3(float.Lerp(1, scale, share));
    }
}

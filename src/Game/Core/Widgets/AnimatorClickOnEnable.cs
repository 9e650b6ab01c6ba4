namespace Sunmerra.Core;

/// <summary>Lets a pointing finger tap, from the beginning of the gesture each time that it is shown.</summary>
public sealed class AnimatorClickOnEnable : Component
{
    const float PressedScale = 0.8f, DownSeconds = 0.18f, UpSeconds = 0.32f, RestSeconds = 0.45f;

    protected override void OnEnable()
    {
        Show(1);
        var tapping = new Sequence(this)
            .Pause(RestSeconds)
            .Append(Tween.Value(this, 1f, PressedScale, DownSeconds, Show).Eased(Ease.InQuad))
            .Append(Tween.Value(this, PressedScale, 1f, UpSeconds, Show).Eased(Ease.OutBack))
            .Looped(Tween.Forever).Unscaled();
        WhileEnabled.Add(() => tapping.Kill());
    }

    void Show(float scale) => Object.LocalScale = new Vector3(scale);
}

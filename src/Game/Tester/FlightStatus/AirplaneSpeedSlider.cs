using Engine.Interface;

namespace Sunmerra.Tester;

/// <summary>A dial for the aircraft's speed, from 0 at the left to 1000 at the right.</summary>
public sealed class AirplaneSpeedSlider : Component
{
    const float Seconds = 10;

    [Child] Image arc = null!;
    [Child] Label progress = null!;
    [Child] SceneObject needle = null!;

    float shown;

    /// <summary>Swings slowly to a share of the dial.</summary>
    public void SetSpeedUI(float value) => Tween.Value(this, shown, value, Seconds, share =>
    {
        shown = share;
        arc.Amount = share / 2;
        needle.LocalEuler = new(0, 0, 180 * share - 90);
        progress.Text = $"{(int)(share * 1000)}";
    }).Eased(Ease.OutQuad);
}

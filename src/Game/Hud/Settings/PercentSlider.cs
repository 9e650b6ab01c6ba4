using Engine.Interface;

namespace Sunmerra.Hud;

/// <summary>A slider from 0 to 1 with its value beside it, in hundredths.</summary>
public sealed class PercentSlider : Component
{
    [Child] Slider slider = null!;
    [Child] Label percent = null!;

    /// <summary>Raised when the player, or <see cref="Value"/>, has moved it.</summary>
    public event Action<float> Changed
    {
        add => slider.Changed += value;
        remove => slider.Changed -= value;
    }

    /// <summary>From 0 to 1; setting it raises <see cref="Changed"/>.</summary>
    public float Value
    {
        get => slider.Value;
        set => slider.Value = value;
    }

    /// <summary>Shows a value without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotice(float value)
    {
        slider.SetWithoutNotice(value);
        ShowPercent(slider.Value);
    }

    protected override void OnCreate() => slider.Changed += ShowPercent;

    void ShowPercent(float value) => percent.Text = $"{Maths.RoundToInt(value * 100)}";
}

using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>The player's two sensitivity settings, as degrees of turn for a unit of travel.</summary>
sealed class LookSensitivity
{
    /// <summary>What the left end of a slider still gives: a slow turn, and not none.</summary>
    const float Least = 0.1f;

    const float DegreesPerSetting = 0.5f;

    Vector2 settings = new(0.5f);

    public Vector2 Speed => Vector2.Max(settings, new(Least)) * DegreesPerSetting;

    /// <summary>Reads the saved settings and keeps up with the sliders.</summary>
    public void Follow(Scope until)
    {
        if (SaveGameBridge.Data is { } saved) settings = new(saved.SensitivityX, saved.SensitivityY);
        EventManager.Subscribe<RotationSpeedXEvent>(x => settings.X = x.Value, until);
        EventManager.Subscribe<RotationSpeedYEvent>(y => settings.Y = y.Value, until);
    }
}

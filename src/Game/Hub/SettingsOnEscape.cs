using Engine.Interface;
using Sunmerra.Hud;

namespace Sunmerra.Hub;

/// <summary>The room shows no settings button, but there too Escape must give a captured mouse back.</summary>
public sealed class SettingsOnEscape : Component
{
    protected override void OnEnable() => Screens.Escaped.Listen(WhileEnabled, Open);

    // The feet are locked while the view glides to or from the tablet.
    static void Open()
    {
        if (!InputLocks.IsLocked(Controls.Feet)) SettingsManager.Instance.Open();
    }
}

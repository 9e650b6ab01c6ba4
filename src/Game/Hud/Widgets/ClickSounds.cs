using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>Gives every control of every screen its click.</summary>
public sealed class ClickSounds : Component
{
    protected override void OnEnable() => Screens.Clicked += Play;

    protected override void OnDisable() => Screens.Clicked -= Play;

    static void Play(Control control) => ESoundType.UIButtonClick.Play();
}

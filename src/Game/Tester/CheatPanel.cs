using Engine.Interface;
using Tervani.Native;
using Tervani.Tester;

namespace Sunmerra.Tester;

/// <summary>The version number in the settings, which is also a hidden way into the tester overlay.</summary>
public sealed class CheatPanel : Component
{
    [Child(".")] MultiTapButton multiTapButton = null!;
    [Child(".")] Label version = null!;

    protected override void OnStart()
    {
        version.Text = $"Version {Phone.Facts.AppVersion}";
        multiTapButton.Clicked.Listen(WhileAlive, () => Tervani.Core.GetService<ITesterGUIService>()?.Show());
    }
}

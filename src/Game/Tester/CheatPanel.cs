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

/// <summary>Makes the element beside it a secret button: only several quick presses count as a click.</summary>
public sealed class MultiTapButton : Component
{
    /// <summary>How many presses make a click.</summary>
    [Authored(Min = 1)] int requiredTapCount = 3;

    /// <summary>After a longer pause, in seconds, the count begins again.</summary>
    [Authored(Min = 0)] float resetTime = 0.5f;

    int taps;
    float lastTap;

    public Signal Clicked { get; } = new();

    protected override void OnCreate() => Object.Require<Element>().Pressed += _ =>
    {
        taps = Clock.UnscaledTime - lastTap > resetTime ? 1 : taps + 1;
        lastTap = Clock.UnscaledTime;
        if (taps < requiredTapCount)
            return;
        taps = 0;
        Clicked.Raise();
    };
}

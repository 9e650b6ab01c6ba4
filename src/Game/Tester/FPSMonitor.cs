using Engine.Interface;

namespace Sunmerra.Tester;

/// <summary>A label with the smoothed frame rate, for debug builds.</summary>
public sealed class FPSMonitor : Component
{
    const float Smoothing = 0.1f, LowRate = 30, FairRate = 50;

    static readonly Color LowColor = new(1, 0, 0), FairColor = Color.Hex(0xFFEB04);

    /// <summary>Whether a debug build shows the label.</summary>
    [Authored] bool showFPS = true;

    /// <summary>The label's colour while the rate is good.</summary>
    [Authored] Color textColor = Color.White;

    /// <summary>Shows the label in every build, whatever else is set.</summary>
    [Authored] bool testMode;

    [Child] Label rate = null!;

    float deltaTime;

#if DEBUG
    static bool IsDebugBuild => true;
#else
    static bool IsDebugBuild => false;
#endif

    public float GetCurrentFPS() => deltaTime > 0 ? 1 / deltaTime : 0;

    public bool IsFPSLow() => GetCurrentFPS() < LowRate;

    protected override void OnStart() => Object.SetActive(IsDebugBuild || testMode);

    protected override void Step()
    {
        deltaTime = float.Lerp(deltaTime, Clock.UnscaledDelta, Smoothing);
        rate.Text = showFPS || testMode ? $"FPS: {GetCurrentFPS():F1}" : "";
        rate.Color = IsFPSLow() ? LowColor : GetCurrentFPS() < FairRate ? FairColor : textColor;
    }

    // Nothing here calls what follows.

    public void ToggleFPSDisplay() => showFPS = !showFPS;
}

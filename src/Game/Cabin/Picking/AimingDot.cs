using Engine.Interface;

namespace Sunmerra.Cabin;

/// <summary>
/// The crosshair's dot. It fades while there is a target, as the prompts say it all, and on faces, where it is a
/// blemish.
/// </summary>
public sealed class AimingDot : Component
{
    const float FadeSeconds = 0.1f;

    [Child(".")] Element element = null!;

    protected override void Step()
    {
        bool isNeeded = Interactor.InstanceIfExists?.Current is null && !KeptInSight.IsUnder(element.ScreenRect);
        float alpha = Maths.MoveTowards(element.Tint.A, isNeeded ? 1 : 0, Clock.UnscaledDelta / FadeSeconds);
        element.Tint = element.Tint with { A = alpha };
    }
}

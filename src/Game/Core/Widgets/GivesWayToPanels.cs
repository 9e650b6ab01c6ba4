using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>
/// Fades the element beside it out while any panel is open, so that it does not show through the dimming.
/// </summary>
public sealed class GivesWayToPanels : Component
{
    const float FadeSeconds = 0.15f;

    [Child(".")] Element element = null!;

    protected override void Step()
    {
        var goal = Screens.TopModal is null ? 1 : 0;
        var alpha = Maths.MoveTowards(element.Tint.A, goal, Clock.UnscaledDelta / FadeSeconds);
        element.Tint = element.Tint with { A = alpha };
    }
}

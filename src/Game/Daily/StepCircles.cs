using Engine.Interface;

namespace Sunmerra.Daily;

/// <summary>The numbered circles on the bars of calendar and ladder.</summary>
static class StepCircles
{
    /// <summary>Green before the step that is next, yellow at it, grey after it.</summary>
    public static void ShowAsStep(this Label circle, int step, int next)
    {
        circle.Text = $"{step}";
        circle.SetClass("passed-circle", step < next);
        circle.SetClass("next-circle", step == next);
    }
}

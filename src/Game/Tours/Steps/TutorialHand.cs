using Engine.Interface;

namespace Sunmerra.Tours;

/// <summary>A finger that keeps to a control, or goes back and forth between several.</summary>
public sealed class TutorialHand : Component
{
    /// <summary>Seconds at each control.</summary>
    [Authored(Min = 0.01)] float tutorialHandRevealDelay = 0.2f;

    /// <summary>Where its tip rests, in shares of the control: clear of the words.</summary>
    [Authored] Vector2 tip = new(0.84f, 0.72f);

    [Child(".")] Element finger = null!;

    List<Control> stops = [];
    float shownAt;

    /// <summary>The control under it.</summary>
    public Control? Target
    {
        get
        {
            if (!IsActive || stops.Count == 0) return null;
            var (moves, last) = ((int)((Clock.UnscaledTime - shownAt) / tutorialHandRevealDelay), stops.Count - 1);
            return stops[last == 0 ? 0 : last - Math.Abs(moves % (2 * last) - last)].IfAlive();
        }
    }

    /// <summary>Begins at the first of them; with none it hides.</summary>
    public void PointAt(List<Control> controls)
    {
        (stops, shownAt) = (controls, Clock.UnscaledTime);
        Object.SetActive(controls.Count > 0);
        Step();
    }

    protected override void Step()
    {
        if (Target is { } control) finger.Position = finger.PositionAt(control.ToScreen(control.Size * tip));
    }
}

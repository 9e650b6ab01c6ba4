using Engine.Interface;
using Engine.Picture;

namespace Sunmerra.Tours;

/// <summary>The dimming of a tour. It leaves pointer and keyboard only what it lights.</summary>
public sealed class TutorialSpotlightOverlay : Component
{
    [Child(".")] Spotlight spotlight = null!;

    readonly List<Element> hits = [];

    /// <summary>What is lit.</summary>
    public Element? SpotlightTarget => spotlight.Target;

    /// <summary>While there is one, its white parts are lit in place of the target.</summary>
    public Texture? MaskTexture { get => spotlight.Mask; set => spotlight.Mask = value; }

    /// <summary>Whether a press can reach any working control in the light.</summary>
    public bool HasWayThrough => SpotlightTarget.IfAlive()?.Object.AllInChildren<Control>().Exists(IsInReach) == true;

    /// <summary>Lights an element and follows it; with none, all is dimmed.</summary>
    public void Show(Element? target)
    {
        spotlight.Target = target;
        Object.SetActive(true);
    }

    /// <summary>Takes the dimming away.</summary>
    public void Hide() => Object.SetActive(false);

    bool IsInReach(Control control)
    {
        Screens.Cast(control.ScreenCenter, hits);
        return control.IsUsable && hits is [var topmost, ..] && topmost.Object.GetInParents<Control>() == control;
    }
}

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

    /// <summary>A picture as large as the window, white where it is to be lit.</summary>
    [Authored] public Texture? MaskTexture { get; set; }

    /// <summary>Whether that picture takes the place of the hole.</summary>
    [Authored] public bool UseMaskTexture { get; set; }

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

    protected override void LateStep()
    {
        if ((UseMaskTexture ? MaskTexture : null) is var mask && mask != spotlight.Mask) spotlight.Mask = mask;
    }

    bool IsInReach(Control control)
    {
        Screens.Cast(control.ScreenCenter, hits);
        return control.IsUsable && hits is [var topmost, ..] && topmost.Object.GetInParents<Control>() == control;
    }
}

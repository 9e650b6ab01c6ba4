using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>
/// For play with the on-screen sticks: a tap on the crosshair does what the prompt beneath it offers.
/// </summary>
public sealed class MiddleButton : LocalSingleton<MiddleButton>
{
    /// <summary>Takes, pushes and greets.</summary>
    [Authored] HoldButton holdButton = null!;

    /// <summary>Gives, puts down and lets go.</summary>
    [Authored] ReleaseButton releaseButton = null!;

    /// <summary>Shown while the hold button has something to offer.</summary>
    [Authored] ActionPrompt holdPrompt = null!;

    /// <summary>Shown while the release button has something to offer.</summary>
    [Authored] ActionPrompt releasePrompt = null!;

    public void ButtonClicked()
    {
        if (holdPrompt.IsShown) holdButton.OnPressed();
        else if (releasePrompt.IsShown && !releaseButton.RequiresHold) releaseButton.OnPressed();
    }
}

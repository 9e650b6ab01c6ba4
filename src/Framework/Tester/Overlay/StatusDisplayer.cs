/*
 * Finds or adds one label in the status bar, then for each message sets its text and restarts its
 * fade.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The overlay's bottom line. A new status lights up and then fades to grey.</summary>
public sealed class StatusDisplayer
{
    const float TargetOpacity = 0.5f, FadeSeconds = 0.5f;

    static readonly Color Fresh = new(0, 1, 0.2f), Settled = Color.White with { A = TargetOpacity };

    readonly Label? statusLabel;
    Tween? fade;

    public StatusDisplayer(UIDocument document)
    {
        var bar = document.Find<Element>(UIObjectNames.StatusBar);
        // Without a bar the label stays null, and DisplayStatus then does nothing.
        statusLabel = bar?.Object.GetInChildren<Label>() ?? bar?.Add(Elements.Label("").WithClass(UIStyles.StatusText));
    }

    public void DisplayStatus(string message)
    {
        if (!statusLabel.IsAlive())
            return;
        (statusLabel.Text, statusLabel.Color) = (message, Fresh);
        // An earlier fade still running would go on changing the colour of the new message, so it
        // ends first.
        fade?.Kill();
        fade = statusLabel.TweenColor(Settled, FadeSeconds);
    }
}

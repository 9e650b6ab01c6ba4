/*
 * Displays the settings and auction lines it is given; Dismiss closes the page before it calls
 * back.
 */
using Engine.Interface;

namespace Platform.Pages;

/// <summary>Shows a tester how the latest auctions went.</summary>
public sealed class AdInspector : Page
{
    [Child] Label state = null!;
    [Child] Label auctions = null!;
    [Child] Button leave = null!;

    Action? closed;

    public void Show(string settings, IReadOnlyCollection<string> lines, Action whenClosed)
    {
        (state.Text, closed) = (settings, whenClosed);
        leave.Clicked.Add(Dismiss);
        // Without lines, the label keeps the text it already has.
        if (lines.Count > 0) auctions.Text = string.Join('\n', lines);
    }

    public void Dismiss()
    {
        Close();
        closed?.Invoke();
    }
}

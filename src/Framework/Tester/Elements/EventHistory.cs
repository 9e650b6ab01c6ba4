using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The latest things that somebody sent, kept while the overlay is closed too. For the main thread.</summary>
/// <param name="name">Its owner's class name.</param>
public sealed class EventHistory(string name)
{
    public const int HistoryLength = 20;

    readonly Queue<(DateTime At, string Text)> entries = [];
    IElementFactory? section;
    int totalEvents;

    string FormattedName =>
        string.Concat(name.Select((letter, index) => index > 0 && char.IsUpper(letter) ? $" {letter}" : $"{letter}"));

    public void AddToHistory(string text)
    {
        entries.Enqueue((Clock.UtcNow.ToLocalTime(), text));
        if (++totalEvents > HistoryLength) entries.Dequeue();
        RebuildVisualElementContents();
    }

    /// <summary>A foldout that follows the history for as long as the overlay is open.</summary>
    public Element GetVisualElement(IElementFactory factory)
    {
        section = factory.GetSubFactory(name);
        RebuildVisualElementContents();
        return section.Content;
    }

    void RebuildVisualElementContents()
    {
        if (section is null || !section.Content.IsAlive()) return;
        section.Text = $"{FormattedName} Event Log{(totalEvents > 0 ? $" ({totalEvents})" : "")}";
        section.Clear();
        if (totalEvents > entries.Count) section.AddLabel($"({totalEvents - entries.Count} earlier entries removed)");
        if (entries.Count == 0) section.AddLabel("Nothing logged yet.");
        foreach (var (at, text) in entries) section.AddValueLabel($"{at:yyyy-MM-dd  : HH:mm:ss}", text);
    }
}

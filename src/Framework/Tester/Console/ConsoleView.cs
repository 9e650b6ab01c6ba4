using Engine.Interface;

namespace Tervani.Tester;

/// <summary>The console's top bar and rows. However many messages a frame brings, it refreshes once.</summary>
public sealed class ConsoleView : Element
{
    /// <summary>The height of a row of one line, which a message is taken to have until it has been in view.</summary>
    [Authored(Min = 1)] float lineHeight = 28;

    [Child] Label count = null!;
    [Child] Toggle autoScroll = null!;
    [Child] Button more = null!, clear = null!;
    [Child] Element frame = null!;
    [Child] VirtualList lines = null!;

    OutputPanel console = null!;
    ConsoleLineHandler lineHandler = null!;
    int shownRevision = -1, shownArrivals = -1;

    /// <summary>The console's own panel, which the button "More" opens and closes.</summary>
    internal FoldoutElement? ConsoleFoldout { get; set; }

    internal bool OffersAutoScroll { set => autoScroll.IsDisplayed = value; }

    /// <summary>How often its rows were filled anew.</summary>
    public int RefreshCount { get; private set; }

    internal void Follow(OutputPanel source)
    {
        (console, lineHandler) = (source, new ConsoleLineHandler(source.LineConfig));
        autoScroll.Changed += isOn => console.AutoScroll = isOn;
        more.Clicked.Add(ToggleConsoleFoldout);
        clear.Clicked.Add(console.Clear);
        lines.Measured += (index, height) => lineHandler.Buffer.List[index].RowHeight = height;
    }

    protected override void Step()
    {
        autoScroll.SetWithoutNotice(console.AutoScroll);

        // As high as a number of whole rows, so that the top one is not cut while the view follows the end.
        lines.Height = MathF.Floor(Math.Max(0, frame.Height - frame.Style.Padding.Total.Y) / lineHeight) * lineHeight;
        if (shownRevision == console.Revision)
            return;
        if (console.AutoScroll && shownArrivals != console.Arrivals)
            lines.ScrollToEnd();
        (shownRevision, shownArrivals) = (console.Revision, console.Arrivals);
        RefreshItems();
    }

    void RefreshItems()
    {
        // The store may be trimmed or cleared before the list has bound its rows, so that gets a copy.
        var shown = lineHandler.Buffer.List;
        shown.Clear();
        shown.AddRange(console.List.List);
        lines.Show(shown.Count, index => shown[index].RowHeight ?? lineHeight, BindRow);
        count.Text = console.IsLive ? $"{shown.Count} messages" : $"{shown.Count} lines of a file";
        frame.SetClass("output-filtered", console.FiltersEnabled);
        RefreshCount++;
    }

    void BindRow(int index, SceneObject row)
    {
        var label = row.Require<Label>();
        label.SetClass("consoleStripe", index % 2 == 1);
        lineHandler.BindItem(label, index);
    }

    void ToggleConsoleFoldout()
    {
        if (ConsoleFoldout is not { } foldout)
        {
            Log.Error("[TesterGUI:GetConsoleTop] Console Foldout not enabled? Exception The panel is set to hidden.");
            return;
        }
        foldout.IsOpen = !foldout.IsOpen;
        foldout.Object.GetInParents<ScrollView>()?.Reveal(foldout);
        lines.Offset = 0;
    }
}

/*
 * Builds the console's panel and carries each switch over to the running console. Most controls
 * write to the shared ConsoleLineHandlerConfiguration and then either refresh the rows, for
 * colours and zoom, or set the filters anew, for text, case and inversion. FillContent must run
 * first, because it sets the service and the text filter that the other methods use.
 */
namespace Tervani.Tester;

/// <summary>The console's switches: what it keeps, how it shows its lines and which of them.</summary>
public sealed class ConsoleFoldout : ITesterGUIFoldout
{
    /// <summary>How far the zoom's length stays above its start.</summary>
    const int LeastZoomLead = 10;

    TesterGUIService service = null!;
    StringFilter textFilter = null!;

    public string Name => "Console";

    OutputPanel Console => service.Console;

    ConsoleLineHandlerConfiguration Lines => Console.LineConfig;

    public void FillContent(IElementFactory factory)
    {
        service = TesterGUIService.Running;
        // Made before the switches, whose callbacks read its current filter through UpdateFilters.
        textFilter = new StringFilter(factory, Lines, "Text match");
        factory.AddToggle("Show console", Console.IsVisible, isOn => Console.IsVisible = isOn);
        AddCommands(factory.AddRow());
        AddSwitches(factory.AddPairs());
        AddColors(factory);
        textFilter.OnChanged += UpdateFilters;
        factory.Add(textFilter.GetVisualElement());
        AddZoom(factory.AddSubFactory("Substring zoom"));
        // Applies the starting filter once, since the handlers act only on changes.
        UpdateFilters();
    }

    void AddCommands(IElementFactory row)
    {
        row.AddButton("Clear", () =>
        {
            Console.Clear();
            service.DisplayStatus("Cleared console");
        });
        row.AddButton("Clear half of messages",
            () => service.DisplayStatus(Console.ClearHalf() ? "Cleared half of messages" : "Not enough messages"))
            .SetClass("grow=2.6");
        row.AddButton("Copy to clipboard", () =>
        {
            Console.CopyToClipboard();
            service.DisplayStatus("Copied Console to Clipboard");
        }).SetClass("grow=2.1");
    }

    void AddSwitches(IElementFactory pairs)
    {
        pairs.AddToggle("Auto scroll", Console.AutoScroll, isOn => Console.AutoScroll = isOn);

        // The toggle starts from this parameter, and each change is written both to it and to
        // Lines.
        var storedNumbers = new BoolParam("Line numbers", Lines.LineNumbers);
        var numbers = pairs.GetToggle("Line numbers", "lineNumbers",
            Refiltering(isOn => Lines.LineNumbers = storedNumbers.Value = isOn), storedNumbers.Value);
        var ignoresCase = pairs.GetToggle("Case insensitive", "filterCase",
            Refiltering(isOn => Lines.CaseInsensitive = isOn));
        pairs.Add(numbers);
        pairs.Add(ignoresCase);
        // Inversion has no starting value to take over. The assignment below turns it off whenever
        // the panel is filled, and copies the other two toggles' starting states into Lines.
        pairs.AddToggle("Exclude (invert)", Refiltering(isOn => Lines.InvertFilter = isOn));
        (Lines.LineNumbers, Lines.CaseInsensitive, Lines.InvertFilter) = (numbers.IsOn, ignoresCase.IsOn, false);
    }

    void AddColors(IElementFactory factory)
    {
        var colors = new ColorSubFilter(factory, Lines);
        colors.OnChanged += Recolor;
        factory.Add(colors.GetVisualElement());
        Recolor();

        void Recolor()
        {
            // With no preset chosen, rows keep the colours of their severity. With at least one,
            // rows that match none are dimmed, so the flag must be set before the refresh.
            Lines.EnableColorFiltering = colors.CurrentFilter.Count > 0;
            Console.Refresh();
        }
    }

    void AddZoom(IElementFactory zoom)
    {
        // Despite its key, zoomTo holds a length and not an end position.
        FloatParam from = new("zoomFrom", Lines.ZoomStart), length = new("zoomTo", Lines.ZoomLength);
        // Takes no callback here because Apply reads this toggle, which is not assigned until the
        // call returns.
        var enabled = zoom.AddToggle("Enabled", null);
        var startSlider = zoom.AddSlider("〖    Start", 0, 160, from.Value, value => from.Value = (int)value);
        var lengthSlider = zoom.AddSlider("       Len    〗", 20, 300, length.Value);
        enabled.Changed += _ => Apply();
        startSlider.Changed += _ => Apply();
        lengthSlider.Changed += value =>
        {
            // Moving this slider cannot take it below the start plus 10: with the start at 60, a
            // drag to 40 gives 70. It is set without notice so that this handler does not set
            // itself off again.
            lengthSlider.SetWithoutNotice(Math.Max(value, startSlider.Value + LeastZoomLead));
            length.Value = (int)lengthSlider.Value;
            Apply();
        };
        Apply();

        void Apply()
        {
            Lines.UseMessageZoom = enabled.IsOn;
            (Lines.ZoomStart, Lines.ZoomLength) = ((int)from.Value, (int)length.Value);
            // Rows are cut when they are bound, so they must be bound again after the zoom
            // changes.
            Console.Refresh();
        }
    }

    /// <summary>
    /// Combined delegates run in order, so the setting has changed by the time UpdateFilters reads
    /// it.
    /// </summary>
    Action<bool> Refiltering(Action<bool> change) => change + (_ => UpdateFilters());

    void UpdateFilters() => Console.SetFilters(textFilter.CurrentFilter, Lines.InvertFilter);
}

using Engine.Interface;

namespace Tervani.Tester;

/// <summary>
/// The console: keeps the latest lines of the log, and knows which of them, or of a file's, are to be shown.
/// <see cref="ConsoleView"/> shows them while the overlay is open.
/// </summary>
public sealed class OutputPanel
{
    const int FewestToHalve = 30;

    readonly Scope capturing = new();
    readonly ConsoleMessageFilter filter = new();
    readonly MessageList filteredMessages, filteredFileMessages = new();
    readonly Action<string> displayStatus;
    MessageList? fileMessages;
    Element? container;
    int messageSequenceNumber;

    public OutputPanel(ConsoleConfiguration settings, Action<string> displayStatus)
    {
        this.displayStatus = displayStatus;
        LineConfig = new(settings);
        AllMessages = new(settings.bufferLength, settings.bufferRemoveChunk);
        filteredMessages = new(settings.bufferLength, settings.bufferRemoveChunk);
        Recorder = new(displayStatus);
    }

    /// <summary>The live store.</summary>
    public MessageList AllMessages { get; }

    public ConsoleLineHandlerConfiguration LineConfig { get; }

    public ConsoleRecorder Recorder { get; }

    /// <summary>Whether the view follows the newest line.</summary>
    public bool AutoScroll { get; set; } = true;

    /// <summary>Whether a text filter is at work, which a red frame tells.</summary>
    public bool FiltersEnabled => filter.FilterStrings.Count > 0;

    /// <summary>False while a file is shown.</summary>
    public bool IsLive => fileMessages is null;

    /// <summary>Whether the console takes its place in the overlay.</summary>
    public bool IsVisible
    {
        get => container?.IsDisplayed ?? true;
        set => container?.IsDisplayed = value;
    }

    /// <summary>What is to be shown.</summary>
    public MessageList List => FiltersEnabled
        ? IsLive ? filteredMessages : filteredFileMessages
        : fileMessages ?? AllMessages;

    /// <summary>Grows whenever the rows must be filled anew.</summary>
    internal int Revision { get; private set; }

    /// <summary>Grows whenever a message joins the live feed while that is shown.</summary>
    internal int Arrivals { get; private set; }

    /// <summary>Begins to capture the log.</summary>
    public void Setup()
    {
        var world = World.Current;
        world.Logged += HandleLog;
        capturing.Add(() => world.Logged -= HandleLog);
    }

    public void Teardown()
    {
        capturing.Dispose();
        Recorder.Finish();
    }

    /// <summary>Shows the console in an element of the overlay, for as long as that lasts.</summary>
    public ConsoleView PlaceIn(Element place)
    {
        container = place;
        var view = Content.Template("TesterConsole").Spawn<ConsoleView>(place.Object);
        view.Follow(this);
        return view;
    }

    /// <summary>Has the rows filled anew in the next frame in which they are seen.</summary>
    public void Refresh() => Revision++;

    public void Clear()
    {
        AllMessages.Clear();
        filteredMessages.Clear();
        Refresh();
    }

    /// <summary>Drops the older half of the live store; false if there are too few to be worth it.</summary>
    public bool ClearHalf()
    {
        if (AllMessages.Count < FewestToHalve)
            return false;
        AllMessages.List.RemoveRange(0, AllMessages.Count / 2);
        Refresh();
        return true;
    }

    /// <summary>Copies the whole live store, whatever is shown.</summary>
    public void CopyToClipboard()
    {
        Clipboard.Text = string.Concat(AllMessages.List.Select(line => $"{line.Message}{Environment.NewLine}\n"));
        Engine.Log.Info($"copied {AllMessages.Count}");
    }

    /// <summary>Shows only lines with one of the texts, or only the others. Without texts, all are shown.</summary>
    public void SetFilters(IEnumerable<string> filters, bool inverted)
    {
        filter.SetFilters(filters, inverted);
        filter.Comparison = LineConfig.Comparison;
        Refilter();
        displayStatus(FiltersEnabled
            ? $"Filtered {filteredMessages.Count} vs {AllMessages.Count} ({string.Join(", ", filter.FilterStrings)})"
            : "Filters disabled. ");
    }

    /// <summary>Shows the lines of a file in place of the live ones, which go on being captured.</summary>
    public void OpenFile(string path)
    {
        if (!File.Exists(path))
        {
            Log.Error($"File not found: {path}");
            return;
        }
        Log.Info($"Opening file: {path}");
        try
        {
            fileMessages = ConsoleRecorder.Read(path);
            Refilter();
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            Log.Error($"Could not read {path}: {failure.Message}");
        }
    }

    public void StartLiveFeed()
    {
        fileMessages = null;
        Refilter();
        Arrivals++;
        displayStatus("Live feed started");
    }

    void HandleLog(LogEntry entry)
    {
        var message = new ConsoleMessage(entry, ++messageSequenceNumber);
        AllMessages.Add(message);
        if (FiltersEnabled && filter.ShouldDisplayMessage(message))
            filteredMessages.Add(message);
        if (IsLive)
            (Revision, Arrivals) = (Revision + 1, Arrivals + 1);
        Recorder.Write(entry.Message);
    }

    void Refilter()
    {
        if (FiltersEnabled)
        {
            filteredMessages.FillFrom(AllMessages, filter);
            filteredFileMessages.FillFrom(fileMessages ?? new(), filter);
        }
        Refresh();
    }
}

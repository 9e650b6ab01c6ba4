namespace Tervani.Tester;

/// <summary>Writes the log into a file of the data folder, line by line, so that a crash loses none.</summary>
public sealed class ConsoleRecorder
{
    const string WholeLog = "Log ", PartialLog = "Partial ", TimeAndEnding = "??-??-?? ??-??-??.log";

    readonly Action<string> displayStatus;
    readonly Scope recording = new();
    StreamWriter? logWriter;

    public ConsoleRecorder(Action<string> displayStatus)
    {
        this.displayStatus = displayStatus;
        OwnFiles.Claim(WholeLog + TimeAndEnding);
        OwnFiles.Claim(PartialLog + TimeAndEnding);
    }

    public bool IsRecording => logWriter is not null;

    /// <summary>The lines of a file, also of one that is still being written.</summary>
    public static MessageList Read(string path)
    {
        using var reader = new StreamReader(File.Open(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        List<string> lines = [];
        while (reader.ReadLine() is { } line)
            lines.Add(line);
        return new MessageList(lines);
    }

    /// <param name="store">The messages so far.</param>
    /// <param name="previous">Whether the file begins with them.</param>
    public void StartRecordingLog(MessageList store, bool previous)
    {
        if (IsRecording)
        {
            displayStatus("Already in record");
            return;
        }
        string name = $"{(previous ? WholeLog : PartialLog)}{Clock.UtcNow.ToLocalTime():yy-MM-dd HH-mm-ss}.log";
        OnDisk(() =>
        {
            Open(OwnFiles.PathOf(name));
            foreach (var message in previous ? store.List : [])
                logWriter!.WriteLine(message.Entry.Message);
            logWriter!.AutoFlush = true;
            displayStatus($"Wrote {store.Count} messages to {name}, will carry on writing");
        });
    }

    public void StopRecordingLog()
    {
        displayStatus(IsRecording ? "Stopped recording log." : "Was stopped already.");
        Close();
    }

    /// <summary>Ends an open recording with a line by which a reader tells a quit from a crash.</summary>
    public void Finish()
    {
        Write("Log closed normally");
        Close();
    }

    internal void Write(string line)
    {
        if (logWriter is { } writer)
            OnDisk(() => writer.WriteLine(line));
    }

    void Open(string path)
    {
        var world = World.Current;
        logWriter = new StreamWriter(path);
        world.Quitting += Finish;
        OwnFiles.Erasing += Close;
        recording.Add(() => world.Quitting -= Finish).Add(() => OwnFiles.Erasing -= Close);
    }

    void Close()
    {
        (var writer, logWriter) = (logWriter, null);
        recording.Dispose();
        if (writer is not null)
            OnDisk(writer.Dispose);
    }

    /// <summary>The file is closed before a failure is logged, or writing that line would fail in turn.</summary>
    void OnDisk(Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure) when (SafeFile.IsOutOfReach(failure))
        {
            Close();
            Log.Error($"[TesterGUI] The log is not being recorded: {failure.Message}");
        }
    }
}

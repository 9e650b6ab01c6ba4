namespace Tervani.Tester;

/// <summary>One line of the log as the console keeps it.</summary>
public sealed class ConsoleMessage(LogEntry entry, int sequenceNumber)
{
    public LogEntry Entry { get; } = entry;

    /// <summary>What is shown and searched: the text, and under it the stack trace of an exception.</summary>
    public string Message { get; } =
        string.IsNullOrEmpty(entry.StackTrace) ? entry.Message : entry.Message + Environment.NewLine + entry.StackTrace;

    /// <summary>Its place in the order of capture, from 1.</summary>
    public int SequenceNumber { get; } = sequenceNumber;

    /// <summary>How high its row was when it was last in view, if that was more than a line.</summary>
    internal float? RowHeight { get; set; }
}

namespace Tervani.Tester;

/// <summary>Messages that the console can show.</summary>
public sealed class MessageList(int capacity = 0, int removeOverlap = 0)
    : LimitedList<ConsoleMessage>(capacity, removeOverlap)
{
    /// <summary>The lines of a file, numbered from 1.</summary>
    public MessageList(IEnumerable<string> lines) : this() =>
        List.AddRange(lines.Select((line, index) => new ConsoleMessage(new(Severity.Info, line), index + 1)));

    /// <summary>Replaces its messages by those of another list that pass a filter.</summary>
    public void FillFrom(MessageList source, ConsoleMessageFilter filter)
    {
        Clear();
        foreach (var message in source.List.Where(filter.ShouldDisplayMessage))
            Add(message);
    }
}

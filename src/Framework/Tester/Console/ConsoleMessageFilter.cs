namespace Tervani.Tester;

/// <summary>Lets through the messages that contain one of some texts, or else all the others.</summary>
public sealed class ConsoleMessageFilter
{
    bool invert;

    public IReadOnlyList<string> FilterStrings { get; private set; } = [];

    public StringComparison Comparison { get; set; } = StringComparison.Ordinal;

    public void SetFilters(IEnumerable<string> newFilters, bool invertFilter) =>
        (FilterStrings, invert) = ([.. newFilters], invertFilter);

    public bool ShouldDisplayMessage(ConsoleMessage message) =>
        invert != FilterStrings.Any(text => !string.IsNullOrEmpty(text) && message.Message.Contains(text, Comparison));
}

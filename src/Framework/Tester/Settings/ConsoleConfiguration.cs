namespace Tervani.Tester;

/// <summary>How much the console keeps, and the words it offers for filtering and colouring.</summary>
public sealed class ConsoleConfiguration
{
    /// <summary>Whether the console is there when the overlay opens.</summary>
    public bool showConsole = true;

    /// <summary>How many messages are kept at least.</summary>
    public int bufferLength = 3000;

    /// <summary>How many of the oldest go at once.</summary>
    public int bufferRemoveChunk = 100;

    /// <summary>A longer message is shown cut; below 0, none is.</summary>
    public int maxMessageLen = 300;

    /// <summary>The first that matches a line gives it its colour.</summary>
    public List<ColorFilterConfiguration> colorFilters =
    [
        new() { filterString = "PatternSelector", color = new(0.2f, 0.7f, 0.2f), enabled = false },
        new() { filterString = "Advertisements", color = new(0.6f, 0.4f, 0.8f) },
        new() { filterString = "Engine", color = new(0.8f, 0.2f, 0.7f) },
        new() { filterString = "CrossPromotion", color = new(0.6f, 0.4f, 0.4f) },
        new() { filterString = "the", color = new(0.6f, 0.7f, 0.4f) },
    ];

    public List<string> predefinedFilters = ["PatternSelector", "Advertisements", "CrossPromotion", "Engine", "error"];
}

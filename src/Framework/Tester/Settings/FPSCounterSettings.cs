namespace Tervani.Tester;

/// <summary>How frame times are measured and drawn.</summary>
public sealed class FPSCounterSettings
{
    /// <summary>Whether measuring begins at the start, and not only when the overlay first opens.</summary>
    public bool captureInTheBackground = true;

    /// <summary>How many frames the graph shows.</summary>
    public int sampleCount = 240;

    /// <summary>In how many steps a bar's height is given.</summary>
    public int textureHeight = 40;

    public ConfigColor32 plotColor = new(0, 255, 0), guidesColor = new(51, 178, 178, 128);
    public ConfigColor32 bgColor = new(31, 102, 76, 153), bgColorAlt = new(102, 128, 128, 153);
    public ConfigColor32 markerColor = new(230, 51, 51);

    /// <summary>In shares of the window, until a position is stored or given.</summary>
    public ConfigRect initialRectNormalized = new() { x = 0.01f, y = 0.01f, width = 0.98f, height = 0.2f };

    public int fontSize = 20;
    public float opacity = 0.6f;

    /// <summary>The least seconds between two changes of the graph.</summary>
    public float textureRefreshInterval = 0.1f;
}

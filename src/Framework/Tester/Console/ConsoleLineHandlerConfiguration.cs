namespace Tervani.Tester;

/// <summary>How the console's lines are cut, coloured and filtered at present. The console's panel sets it.</summary>
public sealed class ConsoleLineHandlerConfiguration(ConsoleConfiguration settings)
{
    public ConsoleConfiguration Settings { get; } = settings;

    /// <summary>Whether lines take the colour of a preset in place of that of their severity.</summary>
    public bool EnableColorFiltering { get; set; }

    /// <summary>Kept for the presets, as is the next. The console dims such lines by their colour alone.</summary>
    public bool DimNotColored { get; set; } = true;

    public float NotColoredOpacity { get; set; } = 0.4f;

    public bool LineNumbers { get; set; }

    public bool CaseInsensitive { get; set; }

    /// <summary>Whether the text filter hides its matches.</summary>
    public bool InvertFilter { get; set; }

    /// <summary>Whether a fixed stretch of each message is shown in place of its beginning.</summary>
    public bool UseMessageZoom { get; set; }

    public int ZoomStart { get; set; } = 20;

    public int ZoomLength { get; set; } = 200;

    public StringComparison Comparison =>
        CaseInsensitive ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal;
}

namespace Tervani.Tester;

/// <summary>A colour for the console's lines that contain a text.</summary>
public sealed class ColorFilterConfiguration
{
    public string filterString = "PatternSelector";
    public ConfigColor color = new(0, 1, 0);
    public bool enabled = true;
}

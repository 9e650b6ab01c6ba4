namespace Tervani.Tester;

/// <summary>What the overlay is built from, and how it lies over the game.</summary>
public sealed class DisplayConfiguration
{
    /// <summary>Its place among the screens; higher lies on top.</summary>
    public float sortingOrder = 100;

    /// <summary>The name of its <see cref="PanelSettings"/> asset.</summary>
    public string panelSettingsFileName = "TesterGUI_PanelSettings";

    /// <summary>The name of the template that is its layout.</summary>
    public string uxmlFileName = "TesterGUI_Layout";

    /// <summary>Whether the console's top bar has the toggle "Auto Scroll".</summary>
    public bool showAutoScrollOnMain = true;

    public float backgroundOpacity = 0.7f;
}

namespace Tervani.Tester;

/// <summary>The elements that the overlay's layout is expected to have. It does without any that are missing.</summary>
public static class UIObjectNames
{
    public const string Background = "background", StatusBar = "statusBar", AppHeaderLabel = "appHeader";
    public const string ConsolePosSliderName = "ConsolePosSlider", ScreenScaleSliderName = "ScreenScaleSlider";
    public const string ToolbarPanelName = "ToolbarPanel", OutputPanelName = "OutputPanel";
    public const string CloseButtonName = "CloseButton";
}

using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Opens and closes the tester overlay and its frame-rate graph.</summary>
[ServiceIdentifyingType]
public interface ITesterGUIService : ICoreService
{
    /// <summary>Raised with true when the overlay has finished opening, with false when it closes.</summary>
    Action<bool>? OnVisibilityChanged { get; set; }

    /// <summary>Raised after the overlay has closed.</summary>
    Action? Hidden { get; set; }

    bool IsVisible { get; }

    /// <summary>Fills a document that has just been shown with the panels and the console.</summary>
    void AttachToDocument(UIDocument document);

    void Show();

    void Hide();

    void ShowFPSCounter();

    void HideFPSCounter();

    /// <summary>Draws a line through the graph at the present frame.</summary>
    void PlaceFPSMarker(string description);

    /// <summary>Moves the graph to a rectangle given in shares of the window, from its top left.</summary>
    void SetFPSPosition(Rect area);

    /// <summary>Writes into the status line, if the overlay is open.</summary>
    void DisplayStatus(string message);
}

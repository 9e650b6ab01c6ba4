using Tervani.Tester;

namespace Sunmerra.Tester;

/// <summary>The way to the flight-status page, which no screen of the game opens.</summary>
public sealed class FlightStatusFoldout : ITesterGUIFoldout
{
    public string Name => "Flight Status Tablet";

    public void FillContent(IElementFactory factory) => factory.AddButton("Activate Tablet", () =>
        (World.First<TabletManager>() ?? Content.Template("FlightStatus").Spawn<TabletManager>()).ActivateTablet());
}

using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>Fits a seated body to its seat.</summary>
public sealed class PassengerPosture : Component
{
    /// <summary>A lowered tray, as seen from the seat behind it.</summary>
    public static readonly Table Tray = new(Height: 0.712f, Edge: 0.19f);
}

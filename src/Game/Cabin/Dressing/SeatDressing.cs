using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Fits a seat's model to its place: its column's baked light, and an arm rest where a row ends.</summary>
public sealed class SeatDressing : Component
{
    /// <summary>The light map has a tile for each column, in one row for taken seats and one for empty ones.</summary>
    const int Columns = 6;

    /// <summary>The seat.</summary>
    [Authored] SeatController seat = null!;

    /// <summary>Its model.</summary>
    [Authored] Model model = null!;

    /// <summary>Shown only on the right end of three seats; the others share their neighbour's.</summary>
    [Authored] SceneObject rightArmRest = null!;

    protected override void OnStart() => rightArmRest.SetActive(seat.ColumnIndex % 3 == 2);

    protected override void Step() =>
        model.LightTile = new((float)seat.ColumnIndex / Columns, seat.IsOccupied ? 0 : 0.5f);
}

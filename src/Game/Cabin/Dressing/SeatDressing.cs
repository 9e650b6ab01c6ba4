using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Fits a seat's model to its place: its baked light, its screen, and a row's last arm rest.</summary>
public sealed class SeatDressing : Component
{
    /// <summary>The light map has a tile for each column, in one row for taken seats and one for empty ones.</summary>
    const int Columns = 6;

    const float RowPitch = 0.8f;

    /// <summary>The seat.</summary>
    [Authored] SeatController seat = null!;

    /// <summary>Its model.</summary>
    [Authored] Model model = null!;

    /// <summary>Shown only on the right end of three seats; the others share their neighbour's.</summary>
    [Authored] SceneObject rightArmRest = null!;

    /// <summary>The screen in its back.</summary>
    [Authored] MeshRenderer screen = null!;

    /// <summary>What a screen can show.</summary>
    [Authored] Material[] shows = [];

    public override void Check(Problems problems) =>
        problems.Require(shows.Length > 0, nameof(shows), "needs a picture");

    protected override void OnStart()
    {
        rightArmRest.SetActive(seat.ColumnIndex % 3 == 2);

        // Unlike chance, the place never gives neighbours the same picture.
        int row = Math.Abs(Maths.RoundToInt(Object.Position.Z / RowPitch));
        screen.Material = shows[(seat.ColumnIndex + row * (row + 3) / 2) % shows.Length];
    }

    protected override void Step() =>
        model.LightTile = new((float)seat.ColumnIndex / Columns, seat.IsOccupied ? 0 : 0.5f);
}

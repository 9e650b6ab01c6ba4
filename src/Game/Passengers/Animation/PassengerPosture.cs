using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Fits a passenger to the seat: the back follows the back rest, the hands rise with the tray.</summary>
public sealed class PassengerPosture : Component
{
    /// <summary>A lowered tray, as seen from the seat behind it.</summary>
    public static readonly Table Tray = new(Height: 0.712f, Edge: 0.19f);

    const float RiseSeconds = 0.2f, SinkSeconds = 0.6f;

    /// <summary>Degrees a second: a back rest may drop at once, a body does not.</summary>
    const float LeanSpeed = 60;

    NpcPassenger passenger = null!;
    Figure figure = null!;
    (SceneObject? Point, SeatBack? Back) seat;
    float share;

    /// <summary>The tray on the seat in front, if there is one.</summary>
    public SeatTrayObject? TrayInFront { get; set; }

    /// <inheritdoc/>
    protected override void OnCreate() =>
        (passenger, figure) = (Object.Require<NpcPassenger>(), Object.Require<Figure>());

    /// <inheritdoc/>
    protected override void Step()
    {
        var isDown = passenger.IsSitting && TrayInFront is { IsOpen: true };
        share = Maths.MoveTowards(share, isDown ? 1 : 0, Clock.Delta / (isDown ? RiseSeconds : SinkSeconds));
        figure.Table = share > 0 ? Tray with { Share = Maths.SmoothStep(share) } : null;
        figure.Recline = Maths.MoveTowards(figure.Recline, BackRestAngle(), LeanSpeed * Clock.Delta);
    }

    float BackRestAngle()
    {
        if (!passenger.IsSitting) return 0;
        var point = passenger.WrongSeatPoint ?? passenger.SeatPoint;
        if (point != seat.Point) seat = (point, point?.GetInChildren<SeatBack>());
        return seat.Back.IfAlive()?.Angle ?? 0;
    }
}

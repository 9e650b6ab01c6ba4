using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Keeps a seated passenger's hands out of the tray: they rise as it comes down, and rest on it.</summary>
public sealed class PassengerPosture : Component
{
    /// <summary>A lowered tray, as seen from the seat behind it.</summary>
    public static readonly Table Tray = new(Height: 0.712f, Edge: 0.19f);

    const float RiseSeconds = 0.2f, SinkSeconds = 0.6f;

    NpcPassenger passenger = null!;
    Figure figure = null!;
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
    }
}

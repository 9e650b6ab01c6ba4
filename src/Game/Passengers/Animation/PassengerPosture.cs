using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// Fits a passenger to the seat: the back follows the back rest, the hands rise with the tray and keep off an open
/// belt. Nobody sits quite straight, nor like the neighbour, unless they are wanted for something.
/// </summary>
public sealed class PassengerPosture : Component
{
    /// <summary>A lowered tray, as seen from the seat behind it.</summary>
    public static readonly Table Tray = new(Height: 0.712f, Edge: 0.19f);

    const float RiseSeconds = 0.2f, SinkSeconds = 0.6f;

    /// <summary>Degrees a second: a back rest may drop at once, a body does not.</summary>
    const float LeanSpeed = 60;

    /// <summary>About half the seconds in which shoulders turn.</summary>
    const float TurnLag = 0.7f;

    /// <summary>The same for somebody who turns round to the player.</summary>
    const float RoundLag = 0.15f;

    /// <summary>The least and the most seconds for which somebody sits comfortably one way.</summary>
    static readonly Vector2 Comfort = new(12, 40);

    /// <summary>Degrees by which shoulders are turned, to either side.</summary>
    [Authored] Vector2 turn = new(5, 18);

    NpcPassenger passenger = null!;
    Figure figure = null!;
    PassengerAttention attention = null!;
    (SceneObject? Point, SeatBack? Back) seat;
    float share, lapFree, turned, turningSpeed, nextTurn;

    /// <summary>The tray on the seat in front, if there is one.</summary>
    public SeatTrayObject? TrayInFront { get; set; }

    protected override void OnCreate() => (passenger, figure, attention) =
        (Object.Require<NpcPassenger>(), Object.Require<Figure>(), Object.Require<PassengerAttention>());

    protected override void Step()
    {
        var isDown = passenger.IsSitting && TrayInFront is { IsOpen: true };
        share = Maths.MoveTowards(share, isDown ? 1 : 0, Clock.Delta / (isDown ? RiseSeconds : SinkSeconds));
        figure.Table = share > 0 ? Tray with { Share = Maths.SmoothStep(share) } : null;
        bool isBeltOnLap = passenger.IsSitting && passenger.SeatBelt?.Get<SeatBeltBehavior>() is { IsNeglected: true };
        passenger.Anim.Animator.SetBool(PassengerStates.HasBeltOnLap, isBeltOnLap);
        lapFree = Maths.MoveTowards(lapFree, isBeltOnLap ? 1 : 0, Clock.Delta / SinkSeconds);
        figure.LapFree = Maths.SmoothStep(lapFree);
        figure.Recline = Maths.MoveTowards(figure.Recline, BackRestAngle(), LeanSpeed * Clock.Delta);
        if (passenger.IsSitting) TurnShoulders();
    }

    void TurnShoulders()
    {
        if (Clock.Time >= nextTurn)
        {
            var whim = attention.Whim;
            nextTurn = Clock.Time + whim.Between(Comfort);
            turned = whim.Between(turn) * (whim.Next(2) * 2 - 1);
        }

        float? round = attention.IsCalm ? passenger.HeadAim.Shoulders : null;
        float goal = round ?? (attention.IsCalm && !passenger.HeadAim.HasReason ? turned : 0);
        float lag = round is null ? TurnLag : RoundLag;
        if (figure.Turned != goal)
            figure.Turned = Maths.SmoothDamp(figure.Turned, goal, ref turningSpeed, lag, Clock.Delta);
    }

    float BackRestAngle()
    {
        if (!passenger.IsSitting) return 0;
        var point = passenger.WrongSeatPoint ?? passenger.SeatPoint;
        if (point != seat.Point) seat = (point, point?.GetInChildren<SeatBack>());
        return seat.Back.IfAlive()?.Angle ?? 0;
    }
}

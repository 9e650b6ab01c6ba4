using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>How high somebody sits: up for the player to see them, or down to let others be seen.</summary>
public sealed class SittingHeight : Component
{
    /// <summary>Metres by which an adult sits up, and a child gets up, to be seen over those ahead.</summary>
    const float Up = 0.06f, ChildUp = 0.24f;

    /// <summary>About half the seconds that it takes.</summary>
    const float Lag = 0.3f;

    /// <summary>Metres by which somebody sinks into the seat: just enough for the face behind to be free.</summary>
    [Authored(Min = 0)] float down = 0.16f;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] PassengerAttention attention = null!;
    [Child(".")] Figure figure = null!;

    float wanted, speed;

    /// <summary>Whether they let somebody else be seen.</summary>
    public bool IsLow => figure.Raised < 0;

    /// <summary>Sits up for a frame. To stay up, ask again in the next.</summary>
    public void SitUp() => wanted = passenger.IsChild ? ChildUp : Up;

    /// <summary>The same, down into the seat.</summary>
    public void Sink() => wanted = -down;

    protected override void OnDisable() => (wanted, speed, figure.Raised) = (0, 0, 0);

    protected override void Step()
    {
        float height = passenger.IsSitting && attention.IsCalm ? wanted : 0;
        figure.Raised = Maths.SmoothDamp(figure.Raised, height, ref speed, Lag, Clock.Delta);
        wanted = 0;
    }
}

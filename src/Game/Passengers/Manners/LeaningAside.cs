using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>
/// How a seated guest moves while the player serves somebody: up to be seen if it is them, and out of the way if it is
/// somebody else.
/// </summary>
public sealed class LeaningAside : Component
{
    /// <summary>
    /// Metres above the floor at which a face is seen over those ahead, and the most that somebody gets up for it.
    /// </summary>
    const float OverHeads = 1.32f, MostUp = 0.24f;

    /// <summary>Degrees by which somebody leans into the aisle, and towards a neighbour or the wall.</summary>
    const float IntoAisle = 10, BesideOthers = 5;

    /// <summary>Seconds for which they stay so, for the player may only look round.</summary>
    const float Patience = 2;

    /// <summary>About half the seconds that it takes.</summary>
    const float Lag = 0.09f;

    /// <summary>How far a head gets with each degree.</summary>
    const float MetresPerDegree = 0.007f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToFace = new(0, 0.13f, 0);

    /// <summary>Metres by which somebody sinks into the seat.</summary>
    [Authored(Min = 0)] float down = 0.22f;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] PassengerAttention attention = null!;
    [Child(".")] Figure figure = null!;

    NpcPassenger? served;
    float height, lean, upSpeed, leanSpeed, until;

    /// <summary>Whether the guest makes room for somebody else.</summary>
    public bool GivesWay => served is not null && served != passenger;

    /// <summary>Where the middle of the face is.</summary>
    public Vector3 FaceNow => figure.PlaceOf(Bone.Head) + ToFace;

    /// <summary>Where it is while the guest just sits there.</summary>
    public Vector3 Face =>
        FaceNow - Vector3.UnitY * figure.Raised - Object.Right * (figure.Aside * MetresPerDegree);

    bool IsReady => passenger.IsSitting && attention.IsCalm;

    /// <summary>Sits up to be served. It is asked for in every frame, as is what follows.</summary>
    /// <returns>Where the face gets.</returns>
    public Vector3 SitUp()
    {
        if (!IsReady) return Face;
        if (TurnTo(passenger)) (height, lean) = (Math.Clamp(OverHeads - Face.Y, 0, MostUp), 0);
        return Face + Vector3.UnitY * height;
    }

    /// <summary>Leans out of the player's line of sight to somebody else's face.</summary>
    /// <param name="other">Who that is.</param>
    /// <param name="fromLine">The way from that line to the own face.</param>
    /// <param name="sinks">Whether the player is so close that the guest also sinks into the seat.</param>
    public void MakeRoom(NpcPassenger other, Vector3 fromLine, bool sinks)
    {
        if (!IsReady) return;
        if (TurnTo(other)) (height, lean) = (0, Away(fromLine));
        if (sinks) height = -down;
    }

    /// <summary>Watches how somebody else is served.</summary>
    public void LookOn()
    {
        if (IsReady) attention.LookOn();
    }

    protected override void OnDisable()
    {
        served = null;
        (height, upSpeed, figure.Raised) = (0, 0, 0);
        (lean, leanSpeed, figure.Aside) = (0, 0, 0);
    }

    protected override void Step()
    {
        if (Clock.Time > until || !IsReady) (served, height, lean) = (null, 0, 0);
        if (figure.Raised != height) figure.Raised = Approach(figure.Raised, height, ref upSpeed);
        if (figure.Aside != lean) figure.Aside = Approach(figure.Aside, lean, ref leanSpeed);
    }

    /// <summary>Brings a value nearer to where it is going, and there in the end.</summary>
    internal static float Approach(float value, float target, ref float speed, float lag = Lag)
    {
        float next = Maths.SmoothDamp(value, target, ref speed, lag, Clock.Delta);
        return MathF.Abs(next - target) < 0.001f * MathF.Max(1, MathF.Abs(target)) ? target : next;
    }

    /// <summary>Minds for a while how somebody is served. True if it was somebody else until now, or nobody.</summary>
    bool TurnTo(NpcPassenger other)
    {
        until = Clock.Time + Patience;
        if (served == other) return false;
        served = other;
        return true;
    }

    /// <summary>Degrees to the right by which somebody gets away from a line.</summary>
    float Away(Vector3 fromLine)
    {
        float side = MathF.Sign(Vector3.Dot(fromLine, Object.Right));
        float toAisle = (AisleSide.OwnAisleX(Object) - Object.Position.X) * Object.Right.X * side;
        return side * (toAisle is > 0 and < AisleSide.NextToAisle ? IntoAisle : BesideOthers);
    }
}

using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Something from which the player takes one thing after another.</summary>
public interface IStock
{
    /// <summary>What the things lie in.</summary>
    SceneObject Object { get; }

    /// <summary>The order that these things fill.</summary>
    OrderType Order { get; }

    /// <summary>What would be taken next, as it is seen there; nothing if none can be taken now.</summary>
    SceneObject? Next { get; }

    /// <summary>How that is held.</summary>
    HandPlace? Grip { get; }

    /// <summary>Brings it here out of the others, or lets it sink back. It is asked for in every frame.</summary>
    void DrawOut((Vector3 Position, Quaternion Rotation)? to);
}

// A free hand on what the player is about to take.
public sealed partial class PlayerHands
{
    /// <summary>
    /// Degrees a second up to which the eyes rest on a stock, and seconds for which they have to: in passing, nothing
    /// is taken up.
    /// </summary>
    const float Resting = 10, RestSeconds = 0.04f;

    /// <summary>
    /// Seconds by which a hand sets out before the eyes get to a trolley, degrees beside its things within which they
    /// are there, and seconds for which it stays after they have left.
    /// </summary>
    const float Foresight = 0.1f, NearStock = 12, ReadySeconds = 0.3f;

    /// <summary>
    /// The share of the way to a thing on which the hand reaches out for it, and seconds in which it takes it up.
    /// </summary>
    const float Reaching = 0.45f, TakeUpSeconds = 0.08f;

    /// <summary>How the hand is turned that reaches out, about to close round something.</summary>
    static readonly Vector3 Open = new(-10, -26, 0);

    readonly List<IStock> onTrolley = [];

    IStock? aimedAt, reached;
    HandAtWork? waiting;
    Vector3 sight, toHand;
    float restsSince, readyUntil, takenUp;
    bool isDrawn;

    /// <summary>The orders that would be filled by what a free hand is on.</summary>
    public OrderType AboutToTake => reached?.Order ?? OrderType.None;

    /// <summary>What that is on, or on its way to.</summary>
    public IStock? Awaited { get; private set; }

    void ReachForStock()
    {
        var turning = Clock.Delta > 0 ? (Object.Forward - sight) / Clock.Delta : default;
        sight = Object.Forward;
        var free = Interactor.InstanceIfExists is { IsHolding: false } hands ? hands : null;
        var offered = free?.Current is IStock { Next: not null } stock ? stock : null;
        if (offered != aimedAt || turning.Length() > float.DegreesToRadians(Resting)) restsSince = Clock.Time;
        aimedAt = offered;
        if (reached is not null && reached != aimedAt)
        {
            reached.DrawOut(null);
            (reached, isDrawn) = (null, false);
        }
        if (Clock.Time >= restsSince + RestSeconds) reached = aimedAt;

        var next = aimedAt ?? (free?.Pushing is { } trolley ? NextInSight(trolley, sight + turning * Foresight) : null);
        if (next is not null) readyUntil = Clock.Time + ReadySeconds;
        else if (free is not null && Clock.Time < readyUntil) next = Awaited;
        if (next != Awaited) GetReady(next);

        isDrawn |= reached is not null && waiting is { IsThere: true, Thing: null };
        takenUp = Maths.MoveTowards(takenUp, isDrawn ? 1 : 0, Clock.Delta / TakeUpSeconds);
    }

    /// <summary>What is reached comes up in the hand, as if that had just taken it.</summary>
    void TakeUp()
    {
        if (isDrawn) reached!.DrawOut((waiting!.Place - toHand, Rotations.Yaw(Object.Forward.Yaw())));
    }

    /// <summary>What lies on a trolley where she is about to look.</summary>
    IStock? NextInSight(PushableObject trolley, Vector3 way)
    {
        var eyes = Object.Parent!.Position;
        (IStock? nearest, float least) = (null, NearStock);
        onTrolley.Clear();
        trolley.Object.AllInChildren(into: onTrolley);
        foreach (var stock in onTrolley)
        {
            float degrees = Maths.Angle(way, stock.Object.Position - eyes);
            if (degrees < least && stock.Next is not null) (nearest, least) = (stock, degrees);
        }
        return nearest;
    }

    void GetReady(IStock? stock)
    {
        bool isUp = Awaited is not null && waiting is { Thing: null };
        Awaited = stock;
        if (isUp || stock is null) return;
        (waiting, takenUp) = (HandFor(null, rights), 0);
        waiting.Begin(HandHold.Cup, null, isBeforeEyes: static () => true, () =>
        {
            if (Awaited is not { Next: { } thing, Grip: { } grip } || !thing.IsAlive()) return null;
            var (place, turn) = grip.On(thing, Object.Rotation);
            toHand = place - thing.Position;
            if (takenUp > 0) waiting.Close(grip.Hold);
            var usual = HandsAtEdge.Instance.UsualPlace + toHand * takenUp;
            var open = Rotations.Yaw(Object.Forward.Yaw()) * Rotations.Euler(Open);
            return (
                Vector3.Lerp(usual, Awaited.Object.Position, Reaching * (1 - takenUp)),
                Quaternion.Slerp(open, turn, takenUp));
        });
    }
}

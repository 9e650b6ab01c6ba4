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
    /// <summary>Seconds for which the crosshair has to stay on a stock: in passing, nothing is taken up.</summary>
    const float AimSeconds = 0.08f;

    IStock? aimedAt, reached;
    HandAtWork? waiting;
    Vector3 toHand;
    float aimedSince;

    /// <summary>The orders that would be filled by what a free hand is on.</summary>
    public OrderType AboutToTake => reached?.Order ?? OrderType.None;

    /// <summary>What that is on.</summary>
    public SceneObject? DrawnOut => reached?.Next;

    void ReachForStock()
    {
        var offered = Interactor.InstanceIfExists is { IsHolding: false, Current: IStock stock } ? stock : null;
        if (offered != aimedAt) (aimedAt, aimedSince) = (offered, Clock.Time);
        if (Clock.Time < aimedSince + AimSeconds) offered = null;
        if (offered != reached)
        {
            reached?.DrawOut(null);
            reached = offered;
            if (offered is { Next: { } thing, Grip: { } grip }) ReachFor(offered, thing, grip);
        }
        // It comes up in the hand, as if that had just taken it.
        if (waiting is not null) reached?.DrawOut((waiting.Place - toHand, Rotations.Yaw(Object.Forward.Yaw())));
    }

    void ReachFor(IStock stock, SceneObject thing, HandPlace grip)
    {
        waiting = HandFor(null, rights);
        waiting.Begin(grip.Hold, null, isBeforeEyes: static () => true, () =>
        {
            if (stock != reached || !thing.IsAlive()) return null;
            var (place, turn) = grip.On(thing, Object.Rotation);
            toHand = place - thing.Position;
            return (HandsAtEdge.Instance.UsualPlace + toHand, turn);
        });
    }
}

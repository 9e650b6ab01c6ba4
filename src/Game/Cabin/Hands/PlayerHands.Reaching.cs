using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Something from which the player takes one thing after another.</summary>
public interface IStock
{
    /// <summary>The order that these things fill.</summary>
    OrderType Order { get; }

    /// <summary>What would be taken next, as it is seen there; nothing if none can be taken now.</summary>
    SceneObject? Next { get; }
}

// A free hand before what the player is about to take.
public sealed partial class PlayerHands
{
    /// <summary>Metres from the eyes up to which it goes there: a longer arm would hide the rest.</summary>
    const float ReadyAt = 0.85f;

    /// <summary>How it is held before what it is about to take.</summary>
    [Authored] HandPlace ready = null!;

    IStock? reached;

    /// <summary>The orders that would be filled by what a free hand is on.</summary>
    public OrderType AboutToTake => reached?.Order ?? OrderType.None;

    void ReachForStock()
    {
        var offered = Interactor.InstanceIfExists is { IsHolding: false, Current: IStock stock } ? stock : null;
        if (offered == reached) return;
        reached = offered;
        if (offered?.Next is { } thing) ReachFor(offered, thing);
    }

    void ReachFor(IStock stock, SceneObject thing) =>
        HandFor(null, rights).Begin(ready.Hold, null, isBeforeEyes: static () => true, () =>
        {
            if (stock != reached || !thing.IsAlive()) return null;
            var (place, turn) = ready.On(thing, Object.Rotation);
            var way = place - Object.Position;
            return (Object.Position + way * MathF.Min(1, ReadyAt / way.Length()), turn);
        });
}

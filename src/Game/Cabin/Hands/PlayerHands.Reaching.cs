using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Something from which the player takes one thing after another.</summary>
public interface IStock
{
    /// <summary>The order that these things fill.</summary>
    OrderType Order { get; }

    /// <summary>What would be taken next, as it is seen there; nothing if none can be taken now.</summary>
    SceneObject? Next { get; }

    /// <summary>How that is held.</summary>
    HandPlace? Grip { get; }

    /// <summary>Lifts it a little out of the others, or lets it sink back.</summary>
    void Lift(bool isLifted);
}

// A free hand on what the player is about to take.
public sealed partial class PlayerHands
{
    IStock? reached;

    /// <summary>The orders that would be filled by what a free hand is on.</summary>
    public OrderType AboutToTake => reached?.Order ?? OrderType.None;

    void ReachForStock()
    {
        var offered = Interactor.InstanceIfExists is { IsHolding: false, Current: IStock stock } ? stock : null;
        if (offered == reached) return;
        reached?.Lift(false);
        reached = offered;
        if (offered is { Next: { } thing, Grip: { } grip }) ReachFor(offered, thing, grip);
    }

    void ReachFor(IStock stock, SceneObject thing, HandPlace grip)
    {
        stock.Lift(true);
        HandFor(null, rights).Begin(grip.Hold, null, isBeforeEyes: static () => false, () =>
            stock == reached && thing.IsAlive() ? grip.On(thing, Object.Rotation) : null);
    }
}

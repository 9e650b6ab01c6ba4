using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Something from which the player takes one thing after another.</summary>
public interface IStock
{
    /// <summary>The order that these things fill.</summary>
    OrderType Order { get; }

    /// <summary>Whether one can be taken now.</summary>
    bool IsReady { get; }
}

// A free hand over what the player can take. It is empty until she does.
public sealed partial class PlayerHands
{
    /// <summary>
    /// Seconds for which the crosshair has to be on a stock: nobody reaches out for what it only passes over.
    /// </summary>
    const float Passing = 0.1f;

    /// <summary>Seconds for which the hand stays up, for she may only look from one box to the next.</summary>
    const float ReadySeconds = 0.3f;

    /// <summary>How the hand is held up, seen from the eyes.</summary>
    [Authored] HandPlace ready = null!;

    IStock? aimedAt;
    float aimedSince, readyUntil;
    bool isReady;

    /// <summary>The orders that would be filled by what a free hand is over.</summary>
    public OrderType AboutToTake =>
        aimedAt is not null && Clock.Time > aimedSince + Passing ? aimedAt.Order : OrderType.None;

    void GetReadyToTake()
    {
        var free = Interactor.InstanceIfExists is { IsHolding: false } hands ? hands : null;
        var stock = free?.Current is IStock { IsReady: true } aimed ? aimed : null;
        if (stock != aimedAt) (aimedAt, aimedSince) = (stock, Clock.Time);
        if (stock is not null) readyUntil = Clock.Time + ReadySeconds;

        bool wasReady = isReady;
        isReady = free is not null && Clock.Time < readyUntil;
        if (isReady && !wasReady)
            HandFor(null, rights).Begin(ready.Hold, null, isBeforeEyes: static () => true, () =>
                isReady ? ready.On(Object, Object.Rotation) : null);
    }
}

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

// What the player is about to take. Her hand goes there with the press.
public sealed partial class PlayerHands
{
    /// <summary>
    /// Seconds for which the crosshair has to be on a stock: nobody reaches out for what it only passes over.
    /// </summary>
    const float Passing = 0.1f;

    IStock? aimedAt;
    float aimedSince;

    /// <summary>The orders that would be filled by what free hands are about to take.</summary>
    public OrderType AboutToTake =>
        aimedAt is not null && Clock.Time > aimedSince + Passing ? aimedAt.Order : OrderType.None;

    void WatchStock()
    {
        var stock = Interactor.InstanceIfExists is { IsHolding: false, Current: IStock { IsReady: true } aimed }
            ? aimed : null;
        if (stock != aimedAt) (aimedAt, aimedSince) = (stock, Clock.Time);
    }
}

using Engine.Interface;

namespace Sunmerra.Tours;

/// <summary>Sends a step's reward elsewhere than to its usual counter.</summary>
[Authored]
public sealed class RewardTargetBinding
{
    /// <summary>Where gems fly.</summary>
    public Element? GemTarget { get; init; }

    /// <summary>Where coins fly.</summary>
    public Element? CoinTarget { get; init; }

    /// <summary>What is lit meanwhile; the box around their target unless given.</summary>
    public Element? CurrencySpotlightTarget { get; init; }
}

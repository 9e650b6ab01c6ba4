using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Hub;

/// <summary>The coins and gems that a region or a chapter promises.</summary>
public sealed class RewardAmounts : Component
{
    [Child] Label gemAmountText = null!;
    [Child] Label softAmountText = null!;

    /// <summary>Writes both.</summary>
    public void Show(int gems, int coins) =>
        (gemAmountText.Text, softAmountText.Text) = ($"+{Money.Whole(gems)}", $"+{Money.Whole(coins)}");
}

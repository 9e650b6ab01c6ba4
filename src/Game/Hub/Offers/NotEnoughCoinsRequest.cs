using Sunmerra.Core;

namespace Sunmerra.Hub;

/// <summary>When a video may make up for missing coins.</summary>
public enum NotEnoughCoinsAdRule
{
    PercentOfCost = 0,
    MaxAmount = 1,
}

/// <summary>A purchase that the player cannot pay for, and what may be offered instead.</summary>
public sealed class NotEnoughCoinsRequest
{
    /// <summary>The price; less than 0 counts as 0.</summary>
    public int Cost { get; init => field = Math.Max(value, 0); }

    /// <summary>Empty keeps the dialog's own.</summary>
    public string? Title { get; init; }

    /// <summary>What the price is called; empty keeps the dialog's own word.</summary>
    public string? CostLabel { get; init; }

    /// <summary>Whether the dialog suggests a flight.</summary>
    public bool ShowPlayPanel { get; init; } = true;

    /// <summary>What its Play button does; without this it leads from training to the world tour.</summary>
    public Action? OnPlay { get; init; }

    /// <summary>Which of the next two limits holds.</summary>
    public NotEnoughCoinsAdRule AdRule { get; init; }

    /// <summary>The share of the price that the player must have.</summary>
    public float AdRewardCostPercent { get; init; } = 0.5f;

    /// <summary>The most that a video pays.</summary>
    public int AdRewardMaxCoins { get; init; }

    /// <summary>Under which the video is asked for.</summary>
    public string RewardedPlacement { get; init; } = Consts.RewardedNames.TrainingNotEnoughCoins;

    /// <summary>What the video is called in reports.</summary>
    public string RvName { get; init; } = Consts.RvNames.Training;

    /// <summary>The menu that the usual Play goes through.</summary>
    public MainMenu? MainMenu { get; init; }

    /// <summary>Tries the purchase again; true when it went through.</summary>
    public Func<bool>? TryCompletePurchase { get; init; }

    /// <summary>What a player with so many coins lacks.</summary>
    public int Missing(int coins) => Math.Max(Cost - coins, 0);

    /// <summary>What a video would pay that player: all that is missing, or nothing.</summary>
    public int AdReward(int coins)
    {
        var isWithinReach = AdRule == NotEnoughCoinsAdRule.MaxAmount
            ? Missing(coins) <= AdRewardMaxCoins
            : coins >= Maths.RoundToInt(AdRewardCostPercent * Cost);
        return isWithinReach ? Missing(coins) : 0;
    }
}

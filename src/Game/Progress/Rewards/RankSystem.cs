using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>
/// Follows one currency of the inventory and names the rank it earns. The career's levels are another matter.
/// </summary>
public sealed class RankSystem : PersistentSingleton<RankSystem>
{
    /// <summary>The ranks.</summary>
    [Authored] RankDataSO rankData = null!;

    /// <summary>The currency whose balance counts.</summary>
    [Authored] CurrencySO xpCurrency = null!;

    /// <summary>Raised with the new rank.</summary>
    public event Action<RankDataSO.RankLevel>? OnRankChanged;

    /// <summary>None until the system has started.</summary>
    public RankDataSO.RankLevel? CurrentRank { get; private set; }

    /// <summary>Where the rank stands in the table; -1 while there is none.</summary>
    public int CurrentRankIndex => CurrentRank is null ? -1 : rankData.Ranks.IndexOf(CurrentRank);

    /// <summary>How far the next rank is reached, 0 to 1.</summary>
    public float GetProgressToNextRank()
    {
        var xp = InventorySystem.Instance.GetCurrencyAmount(xpCurrency);
        var from = rankData.GetRankForXp(xp).XpRequired;
        var to = rankData.GetNextRank(xp).XpRequired;
        return to > from ? (float)(xp - from) / (to - from) : 1;
    }

    protected override void OnStart()
    {
        if (InventorySystem.InstanceIfExists is not { } inventory)
            return;
        inventory.OnCurrencyChanged += Follow;
        WhileAlive.Add(() => inventory.OnCurrencyChanged -= Follow);
        Follow(xpCurrency, inventory.GetCurrencyAmount(xpCurrency));
    }

    void Follow(CurrencySO currency, int balance)
    {
        if (currency != xpCurrency || rankData.GetRankForXp(balance) is not { } rank || rank == CurrentRank)
            return;
        CurrentRank = rank;
        OnRankChanged?.Invoke(rank);
        Log.Debug($"Rank Updated: {rank.RankName}");
    }
}

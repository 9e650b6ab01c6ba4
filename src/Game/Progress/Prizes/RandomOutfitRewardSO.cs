namespace Sunmerra.Progress;

/// <summary>Outfits that the player does not own yet, or gems for one who owns them all.</summary>
public sealed class RandomOutfitRewardSO : RewardSO
{
    static readonly SaveDataOutfitRewardGateway Wardrobe = new();

    /// <summary>The gems; paid only when not one outfit could be given.</summary>
    [Authored(Min = 0)] public int FallbackHardCurrencyAmount { get; init; } = 50;

    /// <summary>How many outfits it gives at most.</summary>
    [Authored(Min = 1)] public int OutfitCount { get; init; } = 1;

    /// <summary>Given first, in this order.</summary>
    [Authored] public List<PlayerOutfitSO> PreferredOutfits { get; init; } = [];

    public override bool Grant()
    {
        var given = 0;
        while (given < OutfitCount && (TryGivePreferred() || GiveAny() is not null))
            given++;
        return given > 0 || PayFallback();
    }

    public override void CollectDisplayEntries(List<RewardDisplayEntry> entries)
    {
        if (SuccessIcon is null)
            base.CollectDisplayEntries(entries);
        else
            entries.Add(new(SuccessIcon, OutfitCount == 1 ? SuccessAmountText : $"{OutfitCount}", IsCurrency: false));
    }

    /// <summary>As wheel and ladder give it: one outfit by chance alone, or else the gems.</summary>
    internal Prize GrantOneByChance()
    {
        if (GiveAny() is { } outfit)
            return Prize.Of(outfit);
        PayFallback();
        return Prize.InPlaceOfAnOutfit(FallbackHardCurrencyAmount);
    }

    static PlayerOutfitSO? GiveAny() =>
        OutfitRewardPicker.TryGetRandomLocked(Wardrobe, DailyRewardOutfitPoolMode.ExcludeVipPrefix, out var picked)
        && Wardrobe.TryUnlock(picked)
            ? OutfitRewardPicker.ResolveOutfit(picked.OutfitId)
            : null;

    bool TryGivePreferred() => PreferredOutfits.Exists(outfit => Wardrobe.TryUnlock(new(outfit.Id)));

    bool PayFallback()
    {
        if (FallbackHardCurrencyAmount > 0)
            DataManager.Instance.GemUpdated(FallbackHardCurrencyAmount);
        return FallbackHardCurrencyAmount > 0;
    }
}

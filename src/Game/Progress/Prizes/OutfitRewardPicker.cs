using System.Diagnostics.CodeAnalysis;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Which outfits a reward picks from.</summary>
public enum DailyRewardOutfitPoolMode
{
    ExcludeVipPrefix = 0,
    VipPrefixOnly = 1,
}

/// <summary>Picks outfits for rewards, from those of all characters. A free one is no prize.</summary>
public static class OutfitRewardPicker
{
    internal static PlayerCharacterDatabaseSO Database =>
        Content.Asset<PlayerCharacterDatabaseSO>("PlayerCharacterDatabase");

    /// <summary>Any outfit of the pool that the player does not own.</summary>
    public static bool TryGetRandomLocked(
        IOutfitRewardGateway gateway, DailyRewardOutfitPoolMode mode,
        [NotNullWhen(true)] out OutfitRewardDefinition? picked) =>
        (picked = BuildPool(mode).FindAll(outfit => !gateway.IsUnlocked(outfit)).GetRandomElement()) is not null;

    /// <summary>Any outfit of the pool, owned or not.</summary>
    public static bool TryGetRandomAny(
        DailyRewardOutfitPoolMode mode, [NotNullWhen(true)] out OutfitRewardDefinition? picked) =>
        (picked = BuildPool(mode).GetRandomElement()) is not null;

    /// <summary>The outfit of an id, if there is one.</summary>
    public static PlayerOutfitSO? ResolveOutfit(string outfitId) => Database.FindOutfit(outfitId);

    static List<OutfitRewardDefinition> BuildPool(DailyRewardOutfitPoolMode mode)
    {
        var isVip = mode == DailyRewardOutfitPoolMode.VipPrefixOnly;
        return
        [
            .. Database.CollectOutfits(includeRegular: !isVip, includeVip: isVip)
                .Where(outfit => outfit.UnlockType != OutfitUnlockType.Free)
                .Select(outfit => new OutfitRewardDefinition(outfit.Id)),
        ];
    }
}

/*
 * Passes outfit queries and changes on without keeping state, so one instance can be shared:
 * unlocking goes through DataManager, while the lock check and the active VIP outfit go straight
 * to CosmeticUnlockPersistence.
 */
namespace Sunmerra.Progress;

/// <summary>The wardrobe of the saved game.</summary>
public sealed class SaveDataOutfitRewardGateway : IOutfitRewardGateway
{
    public bool IsUnlocked(OutfitRewardDefinition outfit) =>
        CosmeticUnlockPersistence.IsUniformUnlocked(outfit.OutfitId);

    public bool TryUnlock(OutfitRewardDefinition outfit) => DataManager.Instance.TryUnlockOutfit(outfit.OutfitId);

    public void SetVipOutfit(string outfitId) => CosmeticUnlockPersistence.SetVipOutfitActiveId(outfitId);

    public void ClearVipOutfit() => CosmeticUnlockPersistence.ClearVipOutfitActiveId();

    /// <summary>Empty for none.</summary>
    public string GetVipOutfitId() => CosmeticUnlockPersistence.GetVipOutfitActiveId();
}

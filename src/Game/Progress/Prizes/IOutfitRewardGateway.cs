namespace Sunmerra.Progress;

/// <summary>An outfit that a reward has picked, or with a slot other than -1 a single piece of it.</summary>
public sealed record OutfitRewardDefinition(
    string OutfitId, int ApparelSlot = -1, string ApparelName = "", int MaterialIndex = 0);

/// <summary>What rewards may do to the player's wardrobe.</summary>
public interface IOutfitRewardGateway
{
    bool IsUnlocked(OutfitRewardDefinition outfit);

    /// <summary>Gives an outfit for good; false when it was owned already.</summary>
    bool TryUnlock(OutfitRewardDefinition outfit);

    /// <summary>Marks an outfit as the active VIP one.</summary>
    void SetVipOutfit(string outfitId);

    void ClearVipOutfit();
}

/// <summary>The wardrobe of the saved game.</summary>
public sealed class SaveDataOutfitRewardGateway : IOutfitRewardGateway
{
    public bool IsUnlocked(OutfitRewardDefinition outfit) =>
        CosmeticUnlockPersistence.IsUniformUnlocked(outfit.OutfitId);

    public bool TryUnlock(OutfitRewardDefinition outfit) => DataManager.Instance.TryUnlockOutfit(outfit.OutfitId);

    public void SetVipOutfit(string outfitId) => CosmeticUnlockPersistence.SetVipOutfitActiveId(outfitId);

    public void ClearVipOutfit() => CosmeticUnlockPersistence.ClearVipOutfitActiveId();

    // Nothing here calls what follows.

    /// <summary>Empty for none.</summary>
    public string GetVipOutfitId() => CosmeticUnlockPersistence.GetVipOutfitActiveId();
}

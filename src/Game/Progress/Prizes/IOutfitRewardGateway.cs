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

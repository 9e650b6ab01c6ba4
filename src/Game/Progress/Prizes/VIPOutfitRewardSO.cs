/*
 * Grants the bundle's own rewards, then one VIP outfit chosen by id: the preferred one while it is
 * locked, else a random locked one, else a random owned one.
 */
namespace Sunmerra.Progress;

/// <summary>A VIP outfit for good, on top of whatever else the reward lists.</summary>
public sealed class VIPOutfitRewardSO : RewardSO
{
    /// <summary>Given first; once it is owned, another is picked by chance.</summary>
    [Authored] public PlayerOutfitSO? PreferredOutfit { get; init; }

    public override bool IsRestorableUnlock => true;

    public override bool Grant()
    {
        // Runs before the check for an empty database, the one case in which its result becomes
        // the answer.
        var hasGrantedTheRest = base.Grant();
        List<string> all = [.. OutfitRewardPicker.Database.CollectOutfits(includeRegular: false).Select(vip => vip.Id)];
        if (all.Count == 0)
        {
            Log.Error($"[VIPOutfitReward] No VIP outfits found in PlayerCharacterDatabase for '{Name}'.");
            return hasGrantedTheRest;
        }

        var locked = all.FindAll(id => !CosmeticUnlockPersistence.IsUniformUnlocked(id));
        var picked = locked.Find(IsPreferred) ?? PickAnother(locked.Count > 0 ? locked : all);
        DataManager.Instance.TryUnlockOutfit(picked);
        Log.Info(
            $"[VIPOutfitReward] Granted VIP outfit '{picked}' (lockedRemainingBefore={locked.Count}) from '{Name}'.");
        return true;
    }

    bool IsPreferred(string id) => id == PreferredOutfit?.Id;

    /// <summary>
    /// Leaves the preferred outfit out unless nothing else remains: from owned a, b and c with a
    /// preferred, it draws b or c.
    /// </summary>
    string PickAnother(List<string> ids) =>
        Chance.Pick(ids.FindAll(id => !IsPreferred(id)) is [_, ..] others ? others : ids);
}

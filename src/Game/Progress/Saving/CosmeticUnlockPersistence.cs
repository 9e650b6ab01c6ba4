using static Sunmerra.Progress.CosmeticUnlockKeys;

namespace Sunmerra.Progress;

/// <summary>What the player owns to wear, read from and added to the live record. Unlocks only ever grow.</summary>
public static class CosmeticUnlockPersistence
{
    static SaveData? Data => SaveGameBridge.Data;

    /// <summary>Whether an outfit is owned.</summary>
    public static bool IsUniformUnlocked(string? uniformName) =>
        !string.IsNullOrWhiteSpace(uniformName) && Data?.UnlockedUniformNames.Contains(uniformName) == true;

    /// <summary>Adds an outfit and saves; false when it is owned already or cannot be recorded.</summary>
    public static bool TryUnlockUniform(string? uniformName) =>
        !string.IsNullOrWhiteSpace(uniformName)
        && !IsUniformUnlocked(uniformName)
        && TryAdd(Data?.UnlockedUniformNames, uniformName);

    /// <summary>Whether a piece of apparel is owned in this fabric.</summary>
    public static bool IsApparelUnlocked(int slot, string apparelName, int materialIndex) =>
        IsValid(slot, apparelName)
        && ContainsApparel(Data?.UnlockedApparels ?? [], ApparelCompositeKey(slot, apparelName, materialIndex));

    /// <summary>Adds a piece of apparel and saves; false when it is owned already or cannot be recorded.</summary>
    public static bool TryUnlockApparel(int slot, string apparelName, int materialIndex) =>
        IsValid(slot, apparelName)
        && !IsApparelUnlocked(slot, apparelName, materialIndex)
        && TryAdd(
            Data?.UnlockedApparels, new() { Slot = slot, ApparelName = apparelName, MaterialIndex = materialIndex });

    /// <summary>Whether a hair style is owned.</summary>
    public static bool IsHairUnlocked(int slot, string hairName) =>
        IsValid(slot, hairName) && ContainsHair(Data?.UnlockedHairs ?? [], HairCompositeKey(slot, hairName));

    /// <summary>Adds a hair style and saves; false when it is owned already or cannot be recorded.</summary>
    public static bool TryUnlockHair(int slot, string hairName) =>
        IsValid(slot, hairName)
        && !IsHairUnlocked(slot, hairName)
        && TryAdd(Data?.UnlockedHairs, new() { Slot = slot, HairName = hairName });

    /// <summary>The outfit on loan from the daily reward; empty for none.</summary>
    public static string GetVipOutfitActiveId() => Data?.VipOutfitActiveId ?? "";

    /// <summary>Stores the outfit on loan; a blank id is ignored.</summary>
    public static void SetVipOutfitActiveId(string? outfitId)
    {
        if (!string.IsNullOrWhiteSpace(outfitId))
            StoreVipOutfit(outfitId);
    }

    /// <summary>Ends the loan.</summary>
    public static void ClearVipOutfitActiveId() => StoreVipOutfit("");

    static void StoreVipOutfit(string outfitId)
    {
        Data?.VipOutfitActiveId = outfitId;
        SaveGameBridge.Persist();
    }

    static bool ContainsApparel(List<UnlockedApparelEntry> owned, string key) =>
        owned.Exists(entry => ApparelCompositeKey(entry.Slot, entry.ApparelName, entry.MaterialIndex) == key);

    static bool ContainsHair(List<UnlockedHairEntry> owned, string key) =>
        owned.Exists(entry => HairCompositeKey(entry.Slot, entry.HairName) == key);

    static bool IsValid(int slot, string name) => slot >= 0 && !string.IsNullOrWhiteSpace(name);

    static bool TryAdd<T>(List<T>? owned, T entry)
    {
        owned?.Add(entry);
        SaveGameBridge.Persist();
        return owned is not null;
    }
}

/// <summary>The texts by which single cosmetics are told apart, in the record and in the stored settings.</summary>
public static class CosmeticUnlockKeys
{
    /// <summary>Begins the setting of an outfit.</summary>
    public const string UniformPrefix = "UNLOCKED_UNIFORM_";

    /// <summary>Begins the setting of a piece of apparel.</summary>
    public const string ApparelPrefix = "UNLOCKED_APPAREL_";

    /// <summary>Begins the setting of a hair style.</summary>
    public const string HairPrefix = "UNLOCKED_HAIR_";

    /// <summary>A piece of apparel in one fabric: "2|scarf|1".</summary>
    public static string ApparelCompositeKey(int slot, string? apparelName, int materialIndex) =>
        $"{slot}|{apparelName}|{materialIndex}";

    /// <summary>A hair style: "0|bun".</summary>
    public static string HairCompositeKey(int slot, string? hairName) => $"{slot}|{hairName}";

    static string OrUnknown(string? name) => string.IsNullOrWhiteSpace(name) ? "unknown" : name;

    // Nothing here calls what follows.

    /// <summary>The name of an outfit's stored setting.</summary>
    public static string UniformPrefKey(string uniformName) => UniformPrefix + uniformName;

    /// <summary>The name of the stored setting of a piece of apparel.</summary>
    public static string ApparelPrefKey(int slot, string? apparelName, int materialIndex) =>
        $"{ApparelPrefix}{slot}_{OrUnknown(apparelName)}_{materialIndex}";

    /// <summary>The name of a hair style's stored setting.</summary>
    public static string HairPrefKey(int slot, string? hairName) => $"{HairPrefix}{slot}_{OrUnknown(hairName)}";
}

namespace Sunmerra.Progress;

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

    /// <summary>The name of an outfit's stored setting.</summary>
    public static string UniformPrefKey(string uniformName) => UniformPrefix + uniformName;

    /// <summary>The name of the stored setting of a piece of apparel.</summary>
    public static string ApparelPrefKey(int slot, string? apparelName, int materialIndex) =>
        $"{ApparelPrefix}{slot}_{OrUnknown(apparelName)}_{materialIndex}";

    /// <summary>The name of a hair style's stored setting.</summary>
    public static string HairPrefKey(int slot, string? hairName) => $"{HairPrefix}{slot}_{OrUnknown(hairName)}";

    static string OrUnknown(string? name) => string.IsNullOrWhiteSpace(name) ? "unknown" : name;
}

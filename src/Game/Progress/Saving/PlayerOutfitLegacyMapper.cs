namespace Sunmerra.Progress;

/// <summary>Translates the outfit names of version-1 saves into today's ids.</summary>
public static class PlayerOutfitLegacyMapper
{
    /// <summary>The first version that needs no translation.</summary>
    public const int TargetVersion = 2;

    /// <summary>Adds the new id of every old outfit owned; the old names stay.</summary>
    public static void Apply(SaveData data)
    {
        var owned = data.UnlockedUniformNames;
        owned.AddRange([.. owned.Select(Translate).OfType<string>().Except(owned)]);
        data.VipOutfitActiveId = Translate(data.VipOutfitActiveId) ?? data.VipOutfitActiveId;
    }

    /// <summary>Today's id for an old name; null for any other text.</summary>
    public static string? Translate(string? legacyName) => legacyName switch
    {
        "VIP_1" => "hostess_a_vip",
        "VIP_2" => "host_a_vip",
        "VIP_3" => "hostess_b_vip",
        "Default_1" => "hostess_a_outfit_02",
        "Default_2" => "hostess_a_outfit_03",
        _ => null,
    };
}

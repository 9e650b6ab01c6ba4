namespace Sunmerra.Progress;

/// <summary>Keeps the player's progress. The rest of the game goes through <see cref="SaveGameBridge"/>.</summary>
[Order(-100)]
public sealed class SaveManager : BaseSaveManager<SaveData, SaveManager>
{
    /// <summary>The version that migration leads to.</summary>
    public const int CurrentVersion = 3;

    /// <summary>The career's ladder, beyond whose top no loaded level may lie.</summary>
    [Authored] LevelProgressionData? ladder;

    protected override (string Main, string Backup) Paths => (SaveFilePaths.Main, SaveFilePaths.Backup);

    /// <inheritdoc cref="CosmeticUnlockPersistence.IsUniformUnlocked"/>
    public bool IsUniformUnlocked(string uniformName) => CosmeticUnlockPersistence.IsUniformUnlocked(uniformName);

    /// <inheritdoc cref="CosmeticUnlockPersistence.TryUnlockUniform"/>
    public bool TryUnlockUniform(string uniformName) => CosmeticUnlockPersistence.TryUnlockUniform(uniformName);

    /// <inheritdoc cref="CosmeticUnlockPersistence.IsApparelUnlocked"/>
    public bool IsApparelUnlocked(int slot, string apparelName, int materialIndex) =>
        CosmeticUnlockPersistence.IsApparelUnlocked(slot, apparelName, materialIndex);

    /// <inheritdoc cref="CosmeticUnlockPersistence.TryUnlockApparel"/>
    public bool TryUnlockApparel(int slot, string apparelName, int materialIndex) =>
        CosmeticUnlockPersistence.TryUnlockApparel(slot, apparelName, materialIndex);

    protected override void PopulateFirstSaveFromPlayerPrefs(SaveData data) => SaveDataPlayerPrefsSeed.Apply(data);

    protected override void Settle(SaveData data) => SaveSettling.Apply(data, ladder);

    protected override void Migrate(SaveData data)
    {
        if (data.Version < PlayerOutfitLegacyMapper.TargetVersion)
            PlayerOutfitLegacyMapper.Apply(data);
        data.Version = CurrentVersion;
    }

    // Nothing here calls what follows.

    /// <inheritdoc cref="SaveGameBridge.Persist"/>
    public void PersistGameSave() => SaveGameBridge.Persist();
}

/// <summary>Keeps the saved characters, for <see cref="CharacterSaveBridge"/>.</summary>
[Order(-99)]
public sealed class CharacterSaveManager : BaseSaveManager<CharacterSaveData, CharacterSaveManager>
{
    protected override (string Main, string Backup) Paths =>
        (SaveFilePaths.CharacterMain, SaveFilePaths.CharacterBackup);
}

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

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

    /// <inheritdoc cref="SaveGameBridge.Persist"/>
    public void PersistGameSave() => SaveGameBridge.Persist();

    protected override void PopulateFirstSaveFromPlayerPrefs(SaveData data) => SaveDataPlayerPrefsSeed.Apply(data);

    protected override void Settle(SaveData data) => SaveSettling.Apply(data, ladder);

    protected override void Migrate(SaveData data)
    {
        if (data.Version < PlayerOutfitLegacyMapper.TargetVersion)
            PlayerOutfitLegacyMapper.Apply(data);
        data.Version = CurrentVersion;
    }
}

/// <summary>Keeps the saved characters, for <see cref="CharacterSaveBridge"/>.</summary>
[Order(-99)]
public sealed class CharacterSaveManager : BaseSaveManager<CharacterSaveData, CharacterSaveManager>
{
    protected override (string Main, string Backup) Paths =>
        (SaveFilePaths.CharacterMain, SaveFilePaths.CharacterBackup);
}

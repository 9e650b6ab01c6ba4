namespace Sunmerra.Progress;

// Whom the player is, and what that character wears. The save holds ids only.
public sealed partial class DataManager
{
    /// <summary>The characters and their outfits.</summary>
    [Authored] PlayerCharacterDatabaseSO playerCharacterDatabase = null!;

    /// <summary>Raised after another character was selected.</summary>
    public event Action? OnPlayerCharacterChanged;

    /// <summary>Raised after any character put on another outfit.</summary>
    public event Action? OnEquippedOutfitChanged;

    /// <summary>Raised with the id of an outfit that was bought or granted.</summary>
    public event Action<string>? OnOutfitUnlocked;

    /// <summary>Everybody whom the player can be.</summary>
    public IReadOnlyList<PlayerCharacterSO> GetPlayerCharacters() => playerCharacterDatabase.Characters;

    /// <summary>The character of an id, if there is one.</summary>
    public PlayerCharacterSO? GetCharacter(string characterId) => playerCharacterDatabase.FindCharacter(characterId);

    /// <summary>The outfit of an id, whichever character has it.</summary>
    public PlayerOutfitSO? GetOutfit(string outfitId) => playerCharacterDatabase.FindOutfit(outfitId);

    /// <summary>The character being played; the first one when the save names none.</summary>
    public PlayerCharacterSO GetSelectedCharacter() =>
        GetCharacter(SaveGameBridge.GetSelectedPlayerCharacterId()) ?? playerCharacterDatabase.DefaultCharacter;

    /// <summary>
    /// What a character wears, by default the selected one. A lent outfit comes off when it is taken back.
    /// </summary>
    public PlayerOutfitSO GetEquippedOutfit(PlayerCharacterSO? character = null)
    {
        character ??= GetSelectedCharacter();
        var chosen = character.FindOutfit(SaveGameBridge.GetEquippedOutfitId(character.Id));
        return chosen is not null && IsOutfitUnlocked(chosen) ? chosen : character.DefaultOutfit;
    }

    /// <summary>Whether an outfit is free, owned, or on loan just now.</summary>
    public bool IsOutfitUnlocked(PlayerOutfitSO outfit) =>
        outfit.UnlockType == OutfitUnlockType.Free
        || CosmeticUnlockPersistence.IsUniformUnlocked(outfit.Id)
        || (outfit.IsVip && CosmeticUnlockPersistence.GetVipOutfitActiveId() == outfit.Id);

    /// <summary>The same by id; false for an unknown one.</summary>
    public bool IsOutfitUnlocked(string outfitId) => GetOutfit(outfitId) is { } outfit && IsOutfitUnlocked(outfit);

    /// <summary>What the player can do with an outfit. Only the selected character wears one.</summary>
    public OutfitState GetOutfitState(PlayerCharacterSO character, PlayerOutfitSO outfit)
    {
        if (!IsOutfitUnlocked(outfit))
            return outfit.Price > 0 ? OutfitState.Purchasable : OutfitState.Locked;
        var isWorn = character == GetSelectedCharacter() && outfit == GetEquippedOutfit(character);
        return isWorn ? OutfitState.Equipped : OutfitState.Owned;
    }

    /// <summary>Becomes another character. False for an unknown one.</summary>
    public bool SelectCharacter(string characterId)
    {
        if (GetCharacter(characterId) is null)
            return false;
        if (SaveGameBridge.GetSelectedPlayerCharacterId() != characterId)
        {
            SaveGameBridge.SetSelectedPlayerCharacterId(characterId);
            OnPlayerCharacterChanged?.Invoke();
        }
        return true;
    }

    /// <summary>Dresses a character in one of its unlocked outfits, without selecting the character.</summary>
    public bool EquipOutfit(string characterId, string outfitId)
    {
        if (GetCharacter(characterId)?.FindOutfit(outfitId) is not { } outfit || !IsOutfitUnlocked(outfit))
            return false;
        if (SaveGameBridge.GetEquippedOutfitId(characterId) != outfitId)
        {
            SaveGameBridge.SetEquippedOutfitId(characterId, outfitId);
            OnEquippedOutfitChanged?.Invoke();
        }
        return true;
    }

    /// <summary>Buys an outfit with coins or gems; it is not put on.</summary>
    public bool TryPurchaseOutfit(PlayerOutfitSO outfit)
    {
        // Nothing is paid for an unlock that could not be recorded.
        if (IsOutfitUnlocked(outfit) || string.IsNullOrWhiteSpace(outfit.Id) || !SaveGameBridge.IsReady)
            return false;

        var costsGems = outfit.UnlockType == OutfitUnlockType.Gem;
        if (!(costsGems ? Wallet.CanPayGems(outfit.Price) : Wallet.CanPayMoney(outfit.Price)))
            return false;

        // The outfit goes into the record before its price leaves it, so the first write holds both.
        Record.UnlockedUniformNames.Add(outfit.Id);
        if (costsGems)
            TrySpendGem(outfit.Price);
        else
            TrySpendMoney(outfit.Price);
        OnOutfitUnlocked?.Invoke(outfit.Id);
        return true;
    }

    /// <summary>Grants an outfit for good. False when it is owned already.</summary>
    public bool TryUnlockOutfit(string outfitId)
    {
        if (!CosmeticUnlockPersistence.TryUnlockUniform(outfitId))
            return false;
        OnOutfitUnlocked?.Invoke(outfitId);
        return true;
    }

    void EnsureDefaultCharacterSelection()
    {
        var character = GetSelectedCharacter();
        if (SaveGameBridge.GetSelectedPlayerCharacterId() != character.Id)
            SaveGameBridge.SetSelectedPlayerCharacterId(character.Id);
        if (SaveGameBridge.GetEquippedOutfitId(character.Id).Length == 0)
            SaveGameBridge.SetEquippedOutfitId(character.Id, character.DefaultOutfit.Id);
    }

    // Nothing here calls what follows.

    /// <summary>The id of the character being played.</summary>
    public string GetSelectedCharacterId() => GetSelectedCharacter().Id;

    /// <summary>The id of what a character wears; empty for an unknown character.</summary>
    public string GetEquippedOutfitId(string characterId) =>
        GetCharacter(characterId) is { } character ? GetEquippedOutfit(character).Id : "";
}

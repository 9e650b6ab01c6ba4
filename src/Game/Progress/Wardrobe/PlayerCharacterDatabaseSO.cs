namespace Sunmerra.Progress;

/// <summary>Everybody whom the player can be.</summary>
public sealed class PlayerCharacterDatabaseSO : Asset
{
    /// <summary>The first is the one a new player starts as.</summary>
    [Authored] public List<PlayerCharacterSO> Characters { get; init; } = [];

    /// <summary>Whom a new player starts as.</summary>
    public PlayerCharacterSO DefaultCharacter => Characters[0];

    /// <summary>The character of an id, if there is one.</summary>
    public PlayerCharacterSO? FindCharacter(string characterId) =>
        Characters.Find(character => character.Id == characterId);

    /// <summary>The first outfit of an id, whichever character has it.</summary>
    public PlayerOutfitSO? FindOutfit(string outfitId) =>
        CollectOutfits().FirstOrDefault(outfit => outfit.Id == outfitId);

    /// <summary>The outfits of all characters, in their order.</summary>
    public IEnumerable<PlayerOutfitSO> CollectOutfits(bool includeRegular = true, bool includeVip = true) =>
        Characters.SelectMany(character => character.CollectOutfits(includeRegular, includeVip));

    public override void Check(Problems problems) =>
        problems.Require(Characters.Count > 0, nameof(Characters), "must not be empty");
}

using Sunmerra.Progress;

namespace Balance;

/// <summary>The model player's outfits. The one that raises the salary most is worn.</summary>
sealed class Wardrobe(DataManager player)
{
    /// <summary>The player's own first, the plainest before the others.</summary>
    public IEnumerable<PlayerOutfitSO> Missing => player.GetPlayerCharacters()
        .SelectMany(character => character.CollectOutfits()).Where(outfit => !player.IsOutfitUnlocked(outfit));

    /// <summary>False if there is none left to give.</summary>
    public bool TryReceive(bool isVip) =>
        Missing.FirstOrDefault(outfit => outfit.IsVip == isVip) is { } gift && player.TryUnlockOutfit(gift.Id);

    public void Dress()
    {
        var character = player.GetSelectedCharacter();
        var best = character.CollectOutfits().Where(player.IsOutfitUnlocked)
            .MaxBy(outfit => (outfit.Buffs.Where(buff => buff.Type == BuffType.Salary).Sum(buff => buff.Value),
                outfit.Price))!;
        player.EquipOutfit(character.Id, best.Id);
    }
}

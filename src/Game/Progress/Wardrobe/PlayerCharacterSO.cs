using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>A flight attendant whom the player can be.</summary>
public sealed class PlayerCharacterSO : Asset
{
    /// <summary>The key in the save; never change it.</summary>
    [Authored] public string Id { get; init; } = "";

    /// <summary>What the player reads.</summary>
    [Authored] public string DisplayName { get; init; } = "";

    /// <summary>The face on the character's card.</summary>
    [Authored] public Sprite Portrait { get; init; } = null!;

    /// <summary>The colour of the hands that are seen before the player's eyes.</summary>
    [Authored] public Color Skin { get; init; }

    /// <summary>Decides the voice, and the manner of the safety briefing.</summary>
    [Authored] public EPlayerGender Gender { get; init; }

    /// <summary>The model that wears the outfits.</summary>
    [Authored] public Template BaseModelPrefab { get; init; } = null!;

    /// <summary>The regular outfits; the first is worn until another is chosen, and must be free.</summary>
    [Authored] public List<PlayerOutfitSO> Outfits { get; init; } = [];

    /// <summary>The outfit that rewards lend.</summary>
    [Authored] public PlayerOutfitSO? VipOutfit { get; init; }

    /// <summary>What the character wears until another outfit is chosen.</summary>
    public PlayerOutfitSO DefaultOutfit => Outfits[0];

    /// <summary>The character's outfit of an id, the VIP one included.</summary>
    public PlayerOutfitSO? FindOutfit(string outfitId) =>
        CollectOutfits().FirstOrDefault(outfit => outfit.Id == outfitId);

    /// <summary>The regular outfits in their order, then the VIP one.</summary>
    public IEnumerable<PlayerOutfitSO> CollectOutfits(bool includeRegular = true, bool includeVip = true)
    {
        var regular = includeRegular ? Outfits : [];
        return includeVip && VipOutfit is not null ? regular.Append(VipOutfit) : regular;
    }

    public override void Check(Problems problems)
    {
        if (Outfits is not [{ UnlockType: OutfitUnlockType.Free }, ..])
            problems.Add(nameof(Outfits), "the first must be free");
        if (Id.Length == 0 || CollectOutfits().Any(outfit => outfit.Id.Length == 0))
            problems.Add(nameof(Id), "a character and all its outfits need one");
    }
}

/*
 * Turns the outfits of all characters into rows for the career panel. The state of each outfit
 * picks its button: nothing to press when worn, a change of clothes when owned, otherwise a
 * purchase. The rows are worked out lazily from the player's present state, so they must be built
 * anew after a deed.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Puts the player's outfits into words.</summary>
sealed class CareerOffers(DataManager player, BuffTypeDisplaySO buffNames)
{
    const string Dot = "  ·  ";

    public IEnumerable<CareerOffer> All() => player.GetPlayerCharacters().SelectMany(OutfitsOf);

    // An outfit that only a reward can bring is listed once it has come.
    IEnumerable<CareerOffer> OutfitsOf(PlayerCharacterSO character) => character.CollectOutfits()
        .Where(outfit => player.GetOutfitState(character, outfit) != OutfitState.Locked)
        .Select(outfit => Describe(character, outfit));

    CareerOffer Describe(PlayerCharacterSO character, PlayerOutfitSO outfit)
    {
        var detail = string.Join(Dot, outfit.Buffs.Select(Describe).Prepend(character.DisplayName));
        var offer = new CareerOffer(outfit.Id, outfit.Icon, outfit.DisplayName, detail);
        // Gem outfits are paid in gems, those of every other unlock type in coins.
        var (sign, balance) = outfit.UnlockType == OutfitUnlockType.Gem
            ? ("jewel", player.CurrentGem)
            : ("coin", player.CurrentMoney);
        return player.GetOutfitState(character, outfit) switch
        {
            OutfitState.Equipped => offer with { Caption = "Wearing", IsHeld = true },
            OutfitState.Owned => offer with { Caption = "Wear", Deed = () => Wear(character, outfit) },
            _ => ForSale(offer, sign, outfit.Price, balance, () => player.TryPurchaseOutfit(outfit)),
        };
    }

    string Describe(Buff buff)
    {
        // Percent values are fractions: 0.15 reads "+15%". Operations other than the two named
        // read as factors, so 1.5 gives "×1.5".
        var amount = buff.Operation switch
        {
            BuffOperation.Percent => $"+{buff.Value * 100:0.#}%",
            BuffOperation.Flat => $"+{buff.Value:0.#}",
            _ => $"×{buff.Value:0.##}",
        };
        return $"<b>{amount}</b> {buffNames.Get(buff.Type)?.Label}";
    }

    /// <summary>
    /// A balance equal to the price is enough. A row too dear keeps its deed, so a press still
    /// reaches the purchase.
    /// </summary>
    static CareerOffer ForSale(CareerOffer offer, string sign, int price, float balance, Func<bool> buy) =>
        offer with
        {
            Caption = $"<icon={sign}> {Money.Whole(price)}",
            Deed = buy, IsPurchase = true, IsTooDear = balance < price,
        };

    /// <summary>
    /// The character is selected only if the outfit could be equipped.
    /// </summary>
    bool Wear(PlayerCharacterSO character, PlayerOutfitSO outfit) =>
        player.EquipOutfit(character.Id, outfit.Id) && player.SelectCharacter(character.Id);
}

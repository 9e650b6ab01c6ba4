using Sunmerra.Core;
using Sunmerra.Levels;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Puts the player's jobs, skills and outfits into words.</summary>
sealed class CareerOffers(DataManager player, SkillManager skills, BuffTypeDisplaySO buffNames)
{
    public IEnumerable<CareerOffer> On(CareerPage page) => page switch
    {
        CareerPage.Jobs => player.GetAllAirlines().Select(Describe),
        CareerPage.Training => skills.GetAllCategories()
            .SelectMany(category => category.Skills)
            .OrderBy(skill => skill.RequiredCharacterLevel)
            .Select(Describe),
        _ => player.GetPlayerCharacters()
            .SelectMany(character => character.CollectOutfits().Select(outfit => Describe(character, outfit))),
    };

    CareerOffer Describe(AirlineRequirementObject job)
    {
        var routes = player.GetNewDestinationsForAirline(job.CurrentAirline).Select(city => city.DisplayName).ToList();
        var detail = $"<icon=coin> <b>{job.AdvertisedSalary:N0}</b> per flight"
            + (routes.Count > 0 ? $"  ·  opens {string.Join(" and ", routes)}" : "");
        var offer = new CareerOffer($"{job.CurrentAirline}", job.CompanyIdLogo, job.CompanyDisplayName, detail);
        var missing = skills.SkillsNeededFor(job)
            .Where(skill => !skills.IsSkillOwned(skill)).Select(skill => skill.SkillName);
        return player.GetJobState(job) switch
        {
            JobState.Current => offer with { Caption = "Your job", IsHeld = true },
            JobState.CanApply => offer with { Caption = "Apply", Deed = () => Apply(job) },
            JobState.NeedsTraining => offer with { Caption = $"Learn {string.Join(", ", missing)}" },
            _ => offer with { Caption = $"Level {job.RequiredCharacterLevel}" },
        };
    }

    CareerOffer Describe(SkillSo skill)
    {
        var offer = new CareerOffer(skill.Name, skill.Icon, skill.SkillName, skill.Description);
        return skills.GetSkillState(skill) switch
        {
            SkillState.Owned => offer with { Caption = "Learnt", IsHeld = true },
            SkillState.Buyable =>
                ForSale(offer, "coin", skill.Cost, player.CurrentMoney, () => skills.TryPurchaseSkill(skill)),
            SkillState.LockedByPrerequisite =>
                offer with { Caption = $"Learn {skills.GetCategoryForSkill(skill)?.PrerequisiteOf(skill)?.SkillName}" },
            _ => offer with { Caption = $"Level {skill.RequiredCharacterLevel}" },
        };
    }

    CareerOffer Describe(PlayerCharacterSO character, PlayerOutfitSO outfit)
    {
        var detail = string.Join("  ·  ", outfit.Buffs.Select(Describe).Prepend(character.DisplayName));
        var offer = new CareerOffer(outfit.Id, outfit.Icon, outfit.DisplayName, detail);
        var (sign, balance) = outfit.UnlockType == OutfitUnlockType.Gem
            ? ("jewel", player.CurrentGem)
            : ("coin", player.CurrentMoney);
        return player.GetOutfitState(character, outfit) switch
        {
            OutfitState.Equipped => offer with { Caption = "Wearing", IsHeld = true },
            OutfitState.Owned => offer with { Caption = "Wear", Deed = () => Wear(character, outfit) },
            OutfitState.Purchasable =>
                ForSale(offer, sign, outfit.Price, balance, () => player.TryPurchaseOutfit(outfit)),
            _ => offer with { Caption = "Not for sale" },
        };
    }

    string Describe(Buff buff)
    {
        var amount = buff.Operation switch
        {
            BuffOperation.Percent => $"+{buff.Value * 100:0.#}%",
            BuffOperation.Flat => $"+{buff.Value:0.#}",
            _ => $"×{buff.Value:0.##}",
        };
        return $"<b>{amount}</b> {buffNames.Get(buff.Type)?.Label}";
    }

    static CareerOffer ForSale(CareerOffer offer, string sign, int price, float balance, Func<bool> buy) =>
        offer with
        {
            Caption = $"<icon={sign}> {price:N0}", Deed = buy, IsPurchase = true, IsTooDear = balance < price,
        };

    bool Apply(AirlineRequirementObject job)
    {
        if (!player.TryApplyToAirline(job))
            return false;
        SaveGameBridge.IncrementJobApplyOfferCount();
        return true;
    }

    bool Wear(PlayerCharacterSO character, PlayerOutfitSO outfit) =>
        player.EquipOutfit(character.Id, outfit.Id) && player.SelectCharacter(character.Id);
}

using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Puts the player's jobs, skills and outfits into words.</summary>
sealed class CareerOffers(DataManager player, SkillManager skills, BuffTypeDisplaySO buffNames)
{
    const string Dot = "  ·  ";

    public IEnumerable<CareerOffer> On(CareerPage page) => page switch
    {
        CareerPage.Jobs => player.GetAllAirlines().Select(Describe),
        CareerPage.Training => skills.GetAllCategories()
            .SelectMany(category => category.Skills)
            .OrderBy(skill => skill.RequiredCharacterLevel)
            .Select(Describe),
        _ => player.GetPlayerCharacters().SelectMany(OutfitsOf),
    };

    // An outfit that only a reward can bring is listed once it has come.
    IEnumerable<CareerOffer> OutfitsOf(PlayerCharacterSO character) => character.CollectOutfits()
        .Where(outfit => player.GetOutfitState(character, outfit) != OutfitState.Locked)
        .Select(outfit => Describe(character, outfit));

    CareerOffer Describe(AirlineRequirementObject job)
    {
        var routes = player.GetNewDestinationsForAirline(job.CurrentAirline).Select(city => city.DisplayName).ToList();
        var detail = $"<icon=coin> <b>{Money.Whole(job.AdvertisedSalary)}</b> per flight"
            + (routes.Count > 0 ? $"{Dot}opens {string.Join(" and ", routes)}" : "");
        var offer = new CareerOffer($"{job.CurrentAirline}", job.CompanyIdLogo, job.CompanyDisplayName, detail);
        var missing = skills.SkillsNeededFor(job)
            .Where(skill => !skills.IsSkillOwned(skill)).Select(skill => skill.SkillName);
        return player.GetJobState(job) switch
        {
            JobState.Current => offer with { Caption = "Your job", IsHeld = true },
            JobState.CanApply when player.IsAirlineRouteRequirementMet(job.CurrentAirline) =>
                offer with { Caption = "Step down", Deed = () => Apply(job) },
            JobState.CanApply => offer with { Caption = "Apply", Deed = () => Apply(job), IsPromotion = true },
            JobState.NeedsTraining => offer with { Caption = $"Learn {string.Join(", ", missing)}" },
            _ => offer with { Caption = $"Level {job.RequiredCharacterLevel}" },
        };
    }

    CareerOffer Describe(SkillSo skill)
    {
        var firstToAsk = player.GetAllAirlines().FirstOrDefault(job => skills.SkillsNeededFor(job).Contains(skill));
        var detail = firstToAsk is null || skills.IsSkillOwned(skill)
            ? skill.Description
            : $"{skill.Description}{Dot}needed at <b>{firstToAsk.CompanyDisplayName}</b>";
        var offer = new CareerOffer(skill.Name, skill.Icon, skill.SkillName, detail);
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
        var detail = string.Join(Dot, outfit.Buffs.Select(Describe).Prepend(character.DisplayName));
        var offer = new CareerOffer(outfit.Id, outfit.Icon, outfit.DisplayName, detail);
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
            Caption = $"<icon={sign}> {Money.Whole(price)}",
            Deed = buy, IsPurchase = true, IsTooDear = balance < price,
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

using Sunmerra.Books;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Balance;

/// <summary>
/// A decent player in a running game: slips now and then, trains for the next job first, and then sees the world.
/// </summary>
public sealed class ModelCareer
{
    const int FlightsPerDay = 4;
    const int TypicalMiles = 3500;

    /// <summary>The price on the level-end screen.</summary>
    const int BestTipGems = 50;

    /// <summary>Of a faultless flight's points, so many are got. This is the one thing that is assumed.</summary>
    const float Care = 0.9f;

    const int MostStars = 3;

    /// <summary>Flights whose mean pay is what somebody counts on; every third one brings celebrities.</summary>
    const int TypicalFlights = 3;

    readonly DataManager player = DataManager.Instance;
    readonly SkillManager skills = SkillManager.Instance;
    readonly Habits habits;
    readonly Wardrobe wardrobe;
    readonly DailyGifts gifts;
    readonly Queue<int> lastPays = [];

    public ModelCareer(Habits habits)
    {
        (this.habits, wardrobe) = (habits, new Wardrobe(player));
        gifts = new DailyGifts(wardrobe);
    }

    /// <summary>The coins that all cities, skills and outfits would cost which are not owned yet.</summary>
    public int LeftToBuy =>
        player.GetAllDestinations().ExceptBy(player.GetUnlockedDestinations(), city => city.Destination)
            .Sum(city => city.GoldUnlockCost)
        + AllSkills.Where(skill => !skills.IsSkillOwned(skill)).Sum(skill => skill.Cost)
        + OutfitsOnSale.Sum(outfit => outfit.Price);

    /// <summary>
    /// What they save for once they have all that the coins can buy, cheapest first, and for how many flights.
    /// </summary>
    public (string Name, float Flights)? Goal
    {
        get
        {
            var coins = player.CurrentMoney;
            var offers = CitiesOnOffer.Select(city => (Name: city.DisplayName, Price: city.GoldUnlockCost))
                .Concat(AllSkills.Where(IsOnOffer).Select(skill => (Name: skill.SkillName, Price: skill.Cost)))
                .Concat(OutfitsOnSale.Select(outfit => (Name: outfit.DisplayName, outfit.Price)));
            foreach (var (name, price) in offers.OrderBy(offer => offer.Price))
                if ((coins -= price) < 0)
                    return (name, (float)(-coins / lastPays.Average()));
            return null;
        }
    }

    bool WatchesAds => habits == Habits.WatchesEveryAd;

    IEnumerable<FlightDestinationSO> CitiesOnOffer => player.GetAllDestinations()
        .Where(city => player.GetDestinationState(city.Destination, out _) == DestinationLockState.NeedsGold);

    IEnumerable<SkillSo> AllSkills => skills.GetAllCategories().SelectMany(category => category.Skills);

    IEnumerable<PlayerOutfitSO> OutfitsOnSale =>
        wardrobe.Missing.Where(outfit => outfit is { UnlockType: OutfitUnlockType.Coin, Price: > 0 });

    AirlineRequirementObject Job => player.GetAllAirlines().First(job => player.GetJobState(job) == JobState.Current);

    AirlineRequirementObject? NextJob => player.GetAllAirlines().SkipWhile(job => job != Job).ElementAtOrDefault(1);

    /// <summary>
    /// For each step up the ladder: what its new skills cost, and how many typical flights' raise that is.
    /// </summary>
    public IEnumerable<(AirlineRequirementObject Job, int Training, float Flights)> Paybacks()
    {
        var route = FlightRouteInfo.Invalid with { IsValid = true, Miles = TypicalMiles };
        var ladder = player.GetAllAirlines();
        var known = skills.SkillsNeededFor(ladder[0]).ToHashSet();
        foreach (var (before, job) in ladder.Zip(ladder.Skip(1)))
        {
            var training = skills.SkillsNeededFor(job).Where(known.Add).Sum(skill => skill.Cost);
            var raise = FlightSalary.For(route, job.SalaryPerFlight - before.SalaryPerFlight).Total;
            yield return (job, training, training / (raise * FlightEndSummaryTracker.MiddleTip));
        }
    }

    /// <summary>Flies to a new city if one is open, else on the longest open route.</summary>
    public SheetRow Fly()
    {
        var (flight, job, route) = (player.SceneLevel, Job, ChooseRoute());
        var isNewCity = !player.IsDestinationVisited(route.Target);
        player.SelectDestination(route.Target);
        player.SetPreFlightBoost(WatchesAds && player.ShouldShowCelebrityFlightPopup());
        player.SetCelebrityFlight(WatchesAds && player.CelebrityFlightConfig.BringsCelebritiesAtLevel(flight));
        wardrobe.Dress();

        var (hasFreeGear, hasEveryExtra) = (TryOpen("EmergencyPack"), TryOpen("ComfortPack"));
        var stars = Enumerable.Range(1, MostStars).LastOrDefault(stars => CanOrder(stars, hasFreeGear));
        var pay = Settle(stars, hasEveryExtra);
        lastPays.Enqueue(pay);
        if (lastPays.Count > TypicalFlights) lastPays.Dequeue();
        return new(flight, route, isNewCity, job, stars, pay);
    }

    /// <summary>Takes the gifts that are waiting, spends what there is, and names what it went on.</summary>
    public List<string> Spend()
    {
        var (day, flownToday) = Math.DivRem(player.SceneLevel - 2, FlightsPerDay);
        if (habits != Habits.OnlyFlies && flownToday == 0) gifts.Take(day, WatchesAds);
        foreach (var region in WorldMapCollectionService.GetClaimableGroups())
            WorldMapCollectionService.TryClaimGroupReward(region.GroupId);
        WorldMapCollectionService.TryClaimChapterReward(WorldMapCollectionService.GetActivePart());
        return [.. Purchases()];
    }

    static bool TryOpen(string pack) =>
        Content.Asset<InventoryItemSO>(pack) is var item && InventorySystem.Instance.GetItemAmount(item) > 0
        && InventorySystem.Instance.RemoveItem(item, 1);

    bool IsOnOffer(SkillSo skill) => skills.GetSkillState(skill) == SkillState.Buyable;

    FlightRouteInfo ChooseRoute()
    {
        var origin = player.GetDestination(player.CurrentLocation);
        return player.GetUnlockedDestinations()
            .Select(city => FlightRouteInfo.Between(origin, player.GetDestination(city)))
            .Where(candidate => candidate.IsValid)
            .MaxBy(candidate => (!player.IsDestinationVisited(candidate.Target), candidate.Miles));
    }

    /// <summary>Whether the budget buys all emergency gear, and the best on offer up to so many stars.</summary>
    bool CanOrder(int stars, bool hasFreeGear)
    {
        var supplies = ContentManager.Instance;
        var budget = BuffService.Apply(BuffType.ContentMoney, player.GetCurrentLevelContentMoneyReward())
            + skills.GetOwnedBriefingBudgetBonus();
        if (WatchesAds && FlightContentTaskGate.IsX2ContentMoneyRewardedUnlocked(player.SceneLevel)) budget *= 2;

        var categories = supplies.GetAllCategories();
        var gear = categories.Where(category => !hasFreeGear && ContentManager.IsEmergencyCategory(category))
            .SelectMany(category => category.SubCategories);
        var service = categories.Where(category => category.IsService)
            .Select(category => category.SubCategories.Find(item => item.StarRating == stars)!).ToList();
        return service.TrueForAll(supplies.IsUnlocked) && service.Concat(gear).Sum(item => item.Cost) <= budget;
    }

    int Settle(int stars, bool hasEveryExtra)
    {
        var (books, before) = (FlightEndSummaryTracker.Instance, player.CurrentMoney);
        var level = LevelManager.Instance.ActiveLevel!;
        books.ResetForNewFlight();
        books.InitializeSatisfactionProgress(baseFlightScore: 0, floor: 0, level.MaxSatisfactionPotential);

        // The celebrities' bar was sized with the finest supplies, which they always get.
        var faultless = player.IsCelebrityFlight ? level.MaxSatisfactionPotential : FlightYield.Score(level, stars);
        books.RecordSatisfactionValue(Maths.RoundToInt(faultless * Care));

        // Duty free is paid into the purse at once, and counts in the summary as well.
        var dutyFree = Maths.RoundToInt(FlightYield.DutyFree(level));
        player.MoneyUpdated(dutyFree);
        books.RecordEarningEvent(EarningType.DutyFreeSales, "Duty free", dutyFree);
        books.RecordEarningEvent(EarningType.SpecialRequests, "Extras",
            Maths.RoundToInt(FlightYield.SpecialRequests(level, hasEveryExtra)));

        var settlement = LevelEndSettlement.Settle(player);
        settlement.TryFillTip(BestTipGems);
        settlement.TryPay(WatchesAds ? LevelEndSettlement.AdMultiplier : 1);
        return Maths.RoundToInt(player.CurrentMoney - before);
    }

    IEnumerable<string> Purchases()
    {
        if (NextJob is { } next && player.GetJobState(next) != JobState.LockedByLevel)
        {
            foreach (var skill in skills.SkillsNeededFor(next).Where(skills.TryPurchaseSkill))
                yield return skill.SkillName;
            if (!player.TryApplyToAirline(next)) yield break;
            yield return $"joins {next.CompanyDisplayName}";
        }

        var cheapestFirst = player.GetAllDestinations().OrderBy(city => city.GoldUnlockCost);
        if (cheapestFirst.FirstOrDefault(city => player.TryUnlockDestination(city.Destination)) is { } bought)
            yield return bought.DisplayName;
        else if (AllSkills.Where(skill => IsSmallChange(skill.Cost)).FirstOrDefault(skills.TryPurchaseSkill)
            is { } extra)
            yield return extra.SkillName;
        else if (OutfitsOnSale.Where(outfit => IsSmallChange(outfit.Price)).FirstOrDefault(player.TryPurchaseOutfit)
            is { } outfit)
            yield return outfit.DisplayName;
    }

    /// <summary>Whether it can be had beside the city that they save for; with the whole world open, anything can.</summary>
    bool IsSmallChange(int price) => 4 * price <= player.CurrentMoney
        || player.GetAllDestinations().All(city => player.IsDestinationUnlocked(city.Destination));
}

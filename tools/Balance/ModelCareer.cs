using Sunmerra.Books;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Balance;

/// <summary>
/// A decent player in a running game: slips now and then, trains for the next job first, and then sees the world.
/// Sales aboard, about a tenth of an early flight's pay, are left out.
/// </summary>
public sealed class ModelCareer(Habits habits)
{
    const int FlightsPerDay = 4;
    const int TypicalMiles = 3500;

    /// <summary>The price on the level-end screen.</summary>
    const int BestTipGems = 50;

    /// <summary>How much of the bar gets filled, by the supplies' stars. Only three make up for the slips.</summary>
    static readonly float[] ScoreShares = [0, 0.8f, 0.92f, 1];

    readonly DataManager player = DataManager.Instance;
    readonly SkillManager skills = SkillManager.Instance;

    bool WatchesAds => habits == Habits.WatchesEveryAd;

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

        var stars = Enumerable.Range(1, ScoreShares.Length - 1).LastOrDefault(CanOrder);
        return new(flight, route, isNewCity, job, stars, Settle(ScoreShares[stars]));
    }

    /// <summary>Takes the gifts that are waiting, spends what there is, and names what it went on.</summary>
    public List<string> Spend()
    {
        var (day, flownToday) = Math.DivRem(player.SceneLevel - 2, FlightsPerDay);
        if (habits != Habits.OnlyFlies && flownToday == 0) DailyGifts.Take(day, WatchesAds);
        foreach (var region in WorldMapCollectionService.GetClaimableGroups())
            WorldMapCollectionService.TryClaimGroupReward(region.GroupId);
        WorldMapCollectionService.TryClaimChapterReward(WorldMapCollectionService.GetActivePart());
        return [.. Purchases()];
    }

    FlightRouteInfo ChooseRoute()
    {
        var origin = player.GetDestination(player.CurrentLocation);
        return player.GetUnlockedDestinations()
            .Select(city => FlightRouteInfo.Between(origin, player.GetDestination(city)))
            .Where(candidate => candidate.IsValid)
            .MaxBy(candidate => (!player.IsDestinationVisited(candidate.Target), candidate.Miles));
    }

    /// <summary>Whether the budget buys all emergency gear, and the best that is on offer up to so many stars.</summary>
    bool CanOrder(int stars)
    {
        var supplies = ContentManager.Instance;
        var budget = BuffService.Apply(BuffType.ContentMoney, player.GetCurrentLevelContentMoneyReward())
            + skills.GetOwnedBriefingBudgetBonus();
        if (WatchesAds && FlightContentTaskGate.IsX2ContentMoneyRewardedUnlocked(player.SceneLevel)) budget *= 2;

        var categories = supplies.GetAllCategories();
        var gear = categories.Where(ContentManager.IsEmergencyCategory).SelectMany(category => category.SubCategories);
        var service = categories.Where(category => category.IsService)
            .Select(category => category.SubCategories.Find(item => item.StarRating == stars)!).ToList();
        return service.TrueForAll(supplies.IsUnlocked) && service.Concat(gear).Sum(item => item.Cost) <= budget;
    }

    int Settle(float scoreShare)
    {
        var (books, before) = (FlightEndSummaryTracker.Instance, player.CurrentMoney);
        var potential = LevelManager.Instance.ActiveLevel!.MaxSatisfactionPotential;
        books.ResetForNewFlight();
        books.InitializeSatisfactionProgress(baseFlightScore: 0, floor: 0, potential);
        books.RecordSatisfactionValue(Maths.RoundToInt(potential * scoreShare));

        var settlement = new LevelEndSettlement(player, applyProgression: true);
        settlement.TryFillTip(BestTipGems);
        settlement.TryPay(WatchesAds ? LevelEndSettlement.MaxTipMultiplier : 1);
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
        else if (BudgetSkills().FirstOrDefault(skills.TryPurchaseSkill) is { } budget)
            yield return budget.SkillName;
    }

    /// <summary>Those that leave twice their price in the purse.</summary>
    IEnumerable<SkillSo> BudgetSkills() => skills.GetAllCategories().SelectMany(category => category.Skills)
        .Where(skill => skill is EffectSkillSo { EffectType: SkillEffectType.BriefingBudgetFlat }
            && 3 * skill.Cost <= player.CurrentMoney);
}

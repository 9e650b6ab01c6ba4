/*
 * Plays through steps of a career on real save files, from distances and salaries to cities, jobs,
 * skills and outfits. The constructor starts a game on a temporary folder, and Restart replaces it
 * with another on the same folder, so what is checked afterwards has been through the disk. Player
 * and Skills ask for the current instance at each use, while objects kept in local variables may
 * stem from the game before. KillAfterTheFirstWriteOf builds on Restart and shows whether a
 * purchase and its price reach the disk together.
 */
using Sunmerra.Progress;

namespace Tests.Progress;

public sealed class CareerTests : IDisposable
{
    readonly TemporaryFolder saves = new();
    /// <summary>
    /// Not readonly, since Restart puts a new game in its place.
    /// </summary>
    GameHost game;

    public CareerTests() => game = GameHost.WithSaves(saves);

    static DataManager Player => DataManager.Instance;

    static SkillManager Skills => SkillManager.Instance;

    public void Dispose()
    {
        // The game goes first, as it still uses the folder that is deleted after it.
        game.Dispose();
        saves.Dispose();
    }

    /// <summary>
    /// The minutes fit 30 plus 0.12 for each mile: 6218 miles give 746.16 + 30, so 776. Half the
    /// globe is 12437 miles and not twice 6218, because each distance is made whole by itself.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 0, 30)]
    [InlineData(0, 0, 0, 1, 69, 38)]
    [InlineData(0, 0, 0, 90, 6218, 776)]
    [InlineData(0, 0, 0, 180, 12437, 1522)]
    public void DistancesFollowTheGreatCircle(float lat1, float lon1, float lat2, float lon2, int miles, int minutes)
    {
        Assert.Equal(miles, FlightDistance.Miles(lat1, lon1, lat2, lon2));
        Assert.Equal(minutes, FlightDistance.DurationMinutes(miles));
    }

    /// <summary>
    /// The longer routes fit about one coin for a hundred miles at this base salary, 24 for 2449.
    /// The shortest gets 10 and not 6, so that rate doesn't hold for it.
    /// </summary>
    [Theory]
    [InlineData(600, 10)]
    [InlineData(2449, 24)]
    [InlineData(4213, 42)]
    public void TheFurtherTheRouteTheMoreBonusComesWithTheSalary(int miles, int bonus) => Assert.Equal(
        new FlightSalary(100, bonus),
        FlightSalary.For(FlightRouteInfo.Invalid with { IsValid = true, Miles = miles }, baseSalary: 100));

    [Fact]
    public void AnArrivalMovesThePlayerByTheRealDistance()
    {
        var route = Player.GetCurrentFlightRoute();
        Assert.Equal((FlightDestination.Hollywood, 2449), (route.Target, route.Miles)); // Unasked.
        var salary = Player.GetAllAirlines()[0].SalaryPerFlight;
        Assert.Equal(FlightSalary.For(route, salary), Player.GetCurrentFlightSalary());
        // Paris is still locked, so the choice is ignored without an error and the earlier target
        // stays.
        Player.SelectDestination(FlightDestination.Paris);
        Assert.True(Player.IsSelectedDestination(FlightDestination.Hollywood));

        // Exactly the price is paid in, then the city is unlocked, and only now does selecting it
        // take effect.
        Player.MoneyUpdated(Numbers.PriceOf(FlightDestination.Paris));
        Player.TryUnlockDestination(FlightDestination.Paris);
        Player.SelectDestination(FlightDestination.Paris);
        Player.CompleteFlightArrival();
        Restart();

        Assert.Equal((FlightDestination.Paris, 3627), (Player.CurrentLocation, Player.TotalMiles));
        Assert.Equal(
            (1, 0),
            (Player.GetContinentFlightCount(Continent.Europe), Player.GetContinentFlightCount(Continent.Asia)));
        Assert.Equal(FlightDestination.Paris, Player.GetCurrentFlightRoute().Origin);
        // One arrival makes two visited cities, since the city of departure counts as well.
        Assert.Equal(2, Player.VisitedDestinationCount);

        // Flies home and back to Paris. Only the second leg ends in Europe, which takes its count
        // from 1 to 2.
        foreach (var city in (FlightDestination[])[FlightDestination.NewYork, FlightDestination.Paris])
        {
            Player.SelectDestination(city);
            Player.CompleteFlightArrival();
        }
        Assert.Equal(2, Player.GetContinentFlightCount(Continent.Europe));
    }

    [Fact]
    public void ACityCostsExactlyItsPriceOnce()
    {
        var city = Player.GetDestination(FlightDestination.SanDiego)!;
        // One coin short: the purchase must fail and leave the money as it was.
        Player.MoneyUpdated(city.GoldUnlockCost - 1);
        Assert.False(Player.TryUnlockDestination(city.Destination));
        Assert.Equal(city.GoldUnlockCost - 1, Player.CurrentMoney);

        Player.MoneyUpdated(1);
        KillAfterTheFirstWriteOf(() => Player.TryUnlockDestination(city.Destination));
        Assert.Equal((0, true), (Player.CurrentMoney, Player.IsDestinationUnlocked(city.Destination)));

        Player.MoneyUpdated(5000);
        // Neither a city that is already owned nor one that belongs to another airline may take
        // any of the 5000.
        Assert.False(Player.TryUnlockDestination(city.Destination));
        Assert.False(Player.TryUnlockDestination(Numbers.CityOf(AirlineCompanies.DCAirlines).Destination));
        Assert.Equal(5000, Player.CurrentMoney);
    }

    [Fact]
    public void AJobNeedsLevelAndTrainingAndChangesSalaryLogoAndRoutes()
    {
        var job = Player.GetAirlineRequirementObject(AirlineCompanies.SouthernAirways)!;
        var logoBefore = Player.GetCurrentAirlineLogo();
        Assert.Equal(JobState.LockedByLevel, Player.GetJobState(job));

        // The table is asked for one level below the required one, and that suffices for the job:
        // required levels count from one, the table from zero.
        Player.XPEarned(Player.GetLevelRequirementXp(job.RequiredCharacterLevel - 1));
        Player.MoneyUpdated(10_000);
        Assert.True(Player.HasUnannouncedUnlockedAirlines());
        // The skills are bought in the order given, and before each purchase the application must
        // still fail, so a single missing skill is enough to refuse it.
        foreach (var skill in Skills.SkillsNeededFor(job))
        {
            Assert.False(Player.TryApplyToAirline(job));
            Assert.True(Skills.TryPurchaseSkill(skill));
        }
        Assert.True(Player.TryApplyToAirline(job));
        Restart();

        Assert.Equal(job.SalaryPerFlight, Player.GetCurrentFlightSalary().Base);
        Assert.NotSame(logoBefore, Player.GetCurrentAirlineLogo());
        // The job lifts the airline's condition from its own city, which now only costs gold; a
        // city of a different airline stays behind that condition.
        Assert.Equal(DestinationLockState.NeedsGold, StateOf(job.CurrentAirline));
        Assert.Equal(DestinationLockState.NeedsAirline, StateOf(AirlineCompanies.NorthAmerican));
        Assert.False(Player.HasAnyApplyableJob());

        DestinationLockState StateOf(AirlineCompanies airline) =>
            Player.GetDestinationState(Numbers.CityOf(airline).Destination, out _);
    }

    [Fact]
    public void EveryRungOfTheLadderCanBeReachedAndPaysBackInThreeToFiveFlights()
    {
        var route = FlightRouteInfo.Invalid with { IsValid = true, Miles = 3500 };
        Assert.Equal(16, Player.GetAllAirlines().Count);
        Player.MoneyUpdated(100_000);
        foreach (var job in Player.GetAllAirlines().Skip(1))
        {
            // Both are noted before the training, so that the difference further down covers
            // everything the step to this job costs.
            var (money, salary) = (Player.CurrentMoney, Player.GetFlightSalary(route).Total);
            // XPEarned adds to what is there, so the experience already gathered is subtracted to
            // land exactly on the limit.
            Player.XPEarned(Player.GetLevelRequirementXp(job.RequiredCharacterLevel - 1) - Player.CurrentXP);
            // The results of the purchases aren't looked at here: a needed skill that is still
            // missing makes the application below fail.
            foreach (var skill in Skills.SkillsNeededFor(job))
                Skills.TryPurchaseSkill(skill);

            Assert.True(Player.TryApplyToAirline(job), job.CompanyDisplayName);
            // The raise is counted with a fifth on top for the tip. If a step costs 4800 and the
            // salary grows by 1000, that is 4800 / 1200 = 4 flights.
            var raiseWithTip = (Player.GetFlightSalary(route).Total - salary) * 1.2f;
            Assert.InRange((money - Player.CurrentMoney) / raiseWithTip, 3, 5);
        }

        // No skill is sold for nothing: what no job has asked for raises the budget, or is one of the grand courses.
        var others = Skills.GetAllCategories().SelectMany(category => category.Skills).Where(IsUnowned);
        Assert.All(others, skill => Assert.True(
            skill is EffectSkillSo { EffectType: SkillEffectType.BriefingBudgetFlat } or { Cost: >= 75_000 },
            skill.SkillName));

        static bool IsUnowned(SkillSo skill) => !Skills.IsSkillOwned(skill);
    }

    [Fact]
    public void ABoughtOutfitIsKeptAndALentOneGoesBack()
    {
        var mira = Player.GetSelectedCharacter();
        var (outfit, vip) = (mira.Outfits[1], mira.VipOutfit!);
        Player.MoneyUpdated(outfit.Price - 1);
        // With one coin too few both calls must return false: the outfit can be neither bought nor
        // put on.
        Assert.False(Player.TryPurchaseOutfit(outfit) || Player.EquipOutfit(mira.Id, outfit.Id));
        Player.MoneyUpdated(1);
        Assert.True(Player.TryPurchaseOutfit(outfit));
        // The VIP outfit is never bought; its stored id alone makes it wearable for the time
        // being.
        CosmeticUnlockPersistence.SetVipOutfitActiveId(vip.Id);
        Assert.True(Player.EquipOutfit(mira.Id, vip.Id));

        Restart();
        // Fetched again because the restart made a new game. The bought outfit is Owned and not
        // Equipped, as the lent one is being worn.
        mira = Player.GetSelectedCharacter();
        Assert.Equal((0, OutfitState.Owned), (Player.CurrentMoney, Player.GetOutfitState(mira, mira.Outfits[1])));
        var raise = vip.Buffs.Single(buff => buff.Type == BuffType.Salary).Value;
        Assert.Equal(raise, BuffService.GetPercent(BuffType.Salary));

        // Taking the id away and loading the scene again locks the lent outfit, puts the default
        // one back on and ends the salary buff.
        CosmeticUnlockPersistence.ClearVipOutfitActiveId();
        game.Load("Code");
        Assert.Equal(OutfitState.Locked, Player.GetOutfitState(mira, mira.VipOutfit!));
        Assert.Equal(OutfitState.Equipped, Player.GetOutfitState(mira, mira.DefaultOutfit));
        Assert.Equal(0, BuffService.GetPercent(BuffType.Salary));
    }

    /// <summary>
    /// The player has 20 of each currency, so paying with the wrong one would show in what is left.
    /// </summary>
    [Theory]
    [InlineData(OutfitUnlockType.Coin, 0, 20)]
    [InlineData(OutfitUnlockType.Gem, 20, 0)]
    public void AnOutfitAndItsPriceAreInOneWrite(OutfitUnlockType currency, int moneyLeft, int gemsLeft)
    {
        Player.MoneyUpdated(20);
        Player.GemUpdated(20);
        // A price of 21 is one more than the player has. The gown must therefore be missing from
        // the stored names below, where only the cape may appear.
        Assert.False(Player.TryPurchaseOutfit(new PlayerOutfitSO { Id = "gown", UnlockType = currency, Price = 21 }));

        KillAfterTheFirstWriteOf(
            () => Player.TryPurchaseOutfit(new PlayerOutfitSO { Id = "cape", UnlockType = currency, Price = 20 }));

        Assert.Equal((moneyLeft, gemsLeft), (Player.CurrentMoney, Player.CurrentGem));
        Assert.Equal(["cape"], SaveGameBridge.Data!.UnlockedUniformNames);
    }

    [Fact]
    public void TheBoostRaisesExperienceByExactlyItsPercentage()
    {
        Player.SetPreFlightBoost(true);
        Player.LevelCompleted(200);
        var boosted = Player.CurrentXP;
        // The same 200 are earned once with the boost and once without, and the second gain is
        // taken as the difference from the first total.
        Player.SetPreFlightBoost(false);
        Player.LevelCompleted(200);

        Assert.True(Player.PreFlightBoostConfig.XpPercent > 0);
        Assert.Equal(200 * (1 + Player.PreFlightBoostConfig.XpPercent), boosted);
        Assert.Equal(200, Player.CurrentXP - boosted);
    }

    [Fact]
    public void ASkillItsPriceAndItsEffectAreInOneWrite()
    {
        var (first, second) = (Content.Asset<SkillSo>("Budget1"), Content.Asset<SkillSo>("Budget2"));
        // The second skill lacks both its level and its prerequisite here, and the level is what
        // gets reported. Once the level is reached, the prerequisite shows.
        Assert.Equal(SkillState.LockedByLevel, Skills.GetSkillState(second));
        Player.XPEarned(Player.GetLevelRequirementXp(second.RequiredCharacterLevel));
        Player.MoneyUpdated(first.Cost);
        Assert.Equal(SkillState.LockedByPrerequisite, Skills.GetSkillState(second));

        KillAfterTheFirstWriteOf(() => Skills.TryPurchaseSkill(first));

        var bonus = ((EffectSkillSo)Content.Asset<SkillSo>("Budget1")).EffectValue;
        Assert.Equal((0, bonus), (Player.CurrentMoney, Skills.GetOwnedBriefingBudgetBonus()));
        Assert.Equal(SkillState.Buyable, Skills.GetSkillState(Content.Asset<SkillSo>("Budget2")));
        Assert.Equal($"+{bonus} Briefing Budget", first.Description);
        // This skill was not bought in the test, so it has to be owned from the start.
        Assert.True(Skills.IsSkillOwned("english"));
    }

    /// <summary>A write that was asked for meanwhile starts only in a later frame, so none is stepped.</summary>
    void KillAfterTheFirstWriteOf(Func<bool> purchase)
    {
        // A save still under way would change the file too and be mistaken for the purchase's own
        // write.
        game.RunUntil(() => !SaveManager.Instance.IsSaving);
        var before = File.ReadAllText(SaveFilePaths.Main);

        Assert.True(purchase());
        // Polls the file without stepping the game, for a minute at most, so the first change seen
        // is the write that the purchase set off.
        Assert.True(SpinWait.SpinUntil(() => File.ReadAllText(SaveFilePaths.Main) != before, TimeSpan.FromMinutes(1)));
        Restart(File.ReadAllText(SaveFilePaths.Main));
    }

    /// <summary>
    /// Closing the game may store a later state, so a given save is written only after that. This
    /// leaves the new game with exactly the text that was on disk at the supposed kill.
    /// </summary>
    void Restart(string? withSave = null)
    {
        game.Dispose();
        if (withSave is not null)
            File.WriteAllText(saves.PathOf("save.dat"), withSave);
        game = GameHost.WithSaves(saves);
    }
}

using Sunmerra.Books;
using Sunmerra.Progress;

namespace Tests;

/// <summary>
/// Numbers of the content, for tests that need what something costs and not how much that is: a changed price is no
/// fault.
/// </summary>
static class Numbers
{
    static LevelProgressionData Levels => Content.Asset<LevelProgressionData>("LevelProgression");

    public static int PriceOf(FlightDestination city) =>
        Content.Asset<FlightDestinationDatabaseSO>("FlightDestinationDatabase").Get(city)!.GoldUnlockCost;

    /// <summary>The first city whose route an airline opens.</summary>
    public static FlightDestinationSO CityOf(AirlineCompanies airline) =>
        DataManager.Instance.GetNewDestinationsForAirline(airline)[0];

    /// <summary>What some courses cost together.</summary>
    public static int PriceOfSkills(params string[] skills) => skills.Sum(name => Content.Asset<SkillSo>(name).Cost);

    /// <summary>Coins or gems.</summary>
    public static int PriceOfOutfit(string id) =>
        Content.Asset<PlayerCharacterDatabaseSO>("PlayerCharacterDatabase").FindOutfit(id)!.Price;

    /// <summary>What some supplies take from the budget, by their names without "Supply".</summary>
    public static float PriceOfSupplies(params string[] supplies) => supplies.Sum(name => Supply(name).Cost);

    public static ContentSubCategorySo Supply(string name) => Content.Asset<ContentSubCategorySo>("Supply" + name);

    /// <summary>The experience from one level to the next.</summary>
    public static int XpSpan(int level) => Levels.XpSpan(level);

    /// <summary>Makes a record that of somebody who has reached a level and earned so much since.</summary>
    public static void Reach(this SaveData record, int level, int andXp = 0) =>
        (record.Level, record.Xp) = (level, Levels[level].XpRequiredForLevel + andXp);
}

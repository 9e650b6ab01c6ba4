using Sunmerra.Flow;

namespace Tests.Flights;

/// <summary>The flights of the "Levels" asset, for whoever needs them before there is a world.</summary>
static class ShippedFlights
{
    static readonly Lazy<LevelDatabaseSO> Database = new(() =>
    {
        using var host = new TestHost();
        return Content.Asset<LevelDatabaseSO>("Levels");
    });

    public static int Count => Database.Value.Count;

    public static IEnumerable<int> Numbers => Enumerable.Range(1, Count);

    /// <summary>How many flights later a level of the loop comes again.</summary>
    public static int LoopLength => Count - Database.Value.LoopStartIndex;

    public static LevelSO CelebrityLevel => Database.Value.CelebrityFlightLevel!;

    public static bool Loops(int flight) => flight > Database.Value.LoopStartIndex;

    /// <summary>The level of a flight, to read its names and numbers. A running game has a copy of its own.</summary>
    public static LevelSO LevelOf(int flight) => Database.Value.Levels[Database.Value.GetProgressionIndex(flight)];
}

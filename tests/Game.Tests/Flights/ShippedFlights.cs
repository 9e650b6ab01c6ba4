using Sunmerra.Flow;

namespace Tests.Flights;

/// <summary>The flights of the "Levels" asset, for whoever needs them before there is a world.</summary>
static class ShippedFlights
{
    /// <summary>The share of the satisfaction bar that a faultless flight with the plainest supplies fills.</summary>
    public const float PlainShare = 0.94f;

    static readonly Lazy<LevelDatabaseSO> Database = new(() =>
    {
        using var host = new TestHost();
        return Content.Asset<LevelDatabaseSO>("Levels");
    });

    public static int Count => Database.Value.Count;

    public static IEnumerable<int> Numbers => Enumerable.Range(1, Count);

    public static LevelSO CelebrityLevel => Database.Value.CelebrityFlightLevel!;

    /// <summary>The level of a flight, to read its names and numbers. A running game has a copy of its own.</summary>
    public static LevelSO LevelOf(int flight) => Database.Value.Levels[Database.Value.GetProgressionIndex(flight)];
}

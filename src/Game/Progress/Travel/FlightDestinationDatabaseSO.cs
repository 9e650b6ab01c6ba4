namespace Sunmerra.Progress;

/// <summary>All cities of the world tour.</summary>
public sealed class FlightDestinationDatabaseSO : Asset
{
    /// <summary>In the order of the list on screen. With no choice made, a flight goes to the first open one.</summary>
    [Authored] public List<FlightDestinationSO> Destinations { get; init; } = [];

    /// <summary>What is authored about a city; none for a number that is no city.</summary>
    public FlightDestinationSO? Get(FlightDestination destination)
    {
        foreach (var city in Destinations)
            if (city.Destination == destination)
                return city;
        return null;
    }

    public override void Check(Problems problems)
    {
        foreach (var destination in Enum.GetValues<FlightDestination>())
            if (Destinations.Count(city => city.Destination == destination) != 1)
                problems.Add(nameof(Destinations), $"{destination} must be listed exactly once");
        if (Destinations.Count(city => city.StartsUnlocked) < 2)
            problems.Add(nameof(Destinations), "two must start unlocked, or the first flight has no route");
    }
}

namespace Sunmerra.Progress;

/// <summary>Where the player is, has been and may go: the rules over the travel fields of the saved record.</summary>
readonly struct TravelLog(SaveData record, FlightDestinationDatabaseSO cities)
{
    const int NoSelection = -1;

    public FlightDestination Location => (FlightDestination)record.CurrentLocation;

    /// <summary>The chosen city if it can be flown to, else the first one that can.</summary>
    public FlightDestinationSO? Target
    {
        get
        {
            if (cities.Get((FlightDestination)record.SelectedDestination) is { } chosen && CanFlyTo(chosen.Destination))
                return chosen;
            foreach (var city in cities.Destinations)
                if (CanFlyTo(city.Destination))
                    return city;
            return null;
        }
    }

    public FlightRouteInfo Route => FlightRouteInfo.Between(cities.Get(Location), Target);

    public bool IsUnlocked(FlightDestination city) => record.UnlockedDestinations.Contains((int)city);

    public bool IsVisited(FlightDestination city) => record.VisitedDestinations.Contains((int)city);

    public bool CanFlyTo(FlightDestination city) => city != Location && IsUnlocked(city);

    public int ArrivalsIn(Continent continent) => CountOf(continent)?.Count ?? 0;

    /// <summary>Makes a freshly loaded record consistent with itself and with the cities that start unlocked.</summary>
    public void Settle()
    {
        record.TotalMiles = Math.Max(record.TotalMiles, 0);
        record.UnlockedDestinations = [.. record.UnlockedDestinations.Where(city => city >= 0).Distinct().Order()];
        record.VisitedDestinations = [.. record.VisitedDestinations.Where(city => city >= 0).Distinct().Order()];
        foreach (var city in cities.Destinations.Where(city => city.StartsUnlocked))
            Unlock(city.Destination);
        Visit(Location);
    }

    public void Unlock(FlightDestination city) => record.UnlockedDestinations.AddSorted((int)city);

    public void Visit(FlightDestination city)
    {
        Unlock(city);
        record.VisitedDestinations.AddSorted((int)city);
    }

    /// <summary>Moves the player to the end of the present route. False when there is none.</summary>
    public bool Arrive()
    {
        if (Route is not { IsValid: true } route || Target is not { } city)
            return false;
        record.CurrentLocation = (int)city.Destination;
        record.SelectedDestination = NoSelection;
        record.TotalMiles += route.Miles;
        Visit(city.Destination);
        if (CountOf(city.Continent) is { } arrivals)
            arrivals.Count++;
        else
            record.ContinentFlightCounts.Add(new() { Continent = (int)city.Continent, Count = 1 });
        return true;
    }

    /// <summary>Forgets every journey but the miles and the place where the player is.</summary>
    public void Forget()
    {
        record.UnlockedDestinations.Clear();
        record.VisitedDestinations.Clear();
        record.ContinentFlightCounts.Clear();
        record.SelectedDestination = NoSelection;
        record.WorldMapClaimedGroupIds.Clear();
        record.WorldMapClaimedChapterParts.Clear();
        record.WorldMapLastSeenVisitedCountPart1 = 0;
        record.WorldMapLastSeenVisitedCountPart2 = 0;
        Settle();
    }

    ContinentFlightCountEntry? CountOf(Continent continent) =>
        record.ContinentFlightCounts.FindLast(entry => entry?.Continent == (int)continent);
}

using Sunmerra.Core;

namespace Sunmerra.Progress;

// Cities, routes and what they pay. Every change is saved at once and announced as "CompanyUpdated".
public sealed partial class DataManager
{
    /// <summary>The cities of the world tour.</summary>
    [Authored] FlightDestinationDatabaseSO flightDestinationDatabase = null!;

    /// <summary>The least base salary of a flight, whatever the airline pays.</summary>
    [Authored(Min = 0)] int worldTourBaseSalaryFallback = 0;

    /// <summary>The city where the player is, and where the next flight departs.</summary>
    public FlightDestination CurrentLocation => Travel.Location;

    /// <summary>All miles ever flown.</summary>
    public int TotalMiles => Record.TotalMiles;

    /// <summary>Cities that the player has been in, the first one included.</summary>
    public int VisitedDestinationCount => Record.VisitedDestinations.Count;

    TravelLog Travel => new(Record, flightDestinationDatabase);

    /// <summary>All cities, in the order of the list on screen.</summary>
    public IReadOnlyList<FlightDestinationSO> GetAllDestinations() => flightDestinationDatabase.Destinations;

    /// <summary>What is authored about a city.</summary>
    public FlightDestinationSO? GetDestination(FlightDestination destination) =>
        flightDestinationDatabase.Get(destination);

    /// <summary>The cities that the player may fly to.</summary>
    public IEnumerable<FlightDestination> GetUnlockedDestinations() =>
        Record.UnlockedDestinations.Select(city => (FlightDestination)city);

    /// <summary>Whether the player may fly to a city.</summary>
    public bool IsDestinationUnlocked(FlightDestination destination) => Travel.IsUnlocked(destination);

    /// <summary>Whether the player has been in a city.</summary>
    public bool IsDestinationVisited(FlightDestination destination) => Travel.IsVisited(destination);

    /// <summary>Whether the next flight goes there.</summary>
    public bool IsSelectedDestination(FlightDestination destination) =>
        GetCurrentFlightRoute() is { IsValid: true } route && route.Target == destination;

    /// <summary>How many flights have ended on a continent.</summary>
    public int GetContinentFlightCount(Continent continent) => Travel.ArrivalsIn(continent);

    /// <summary>The route of the coming or running flight.</summary>
    public FlightRouteInfo GetCurrentFlightRoute() => Travel.Route;

    /// <summary>What the present employer pays for a route.</summary>
    public FlightSalary GetFlightSalary(FlightRouteInfo route) =>
        FlightSalary.For(route, Math.Max(worldTourBaseSalaryFallback, CurrentAirline?.SalaryPerFlight ?? 0));

    /// <summary>What the coming or running flight pays.</summary>
    public FlightSalary GetCurrentFlightSalary() => GetFlightSalary(GetCurrentFlightRoute());

    /// <summary>Whether a city is open and, if only coins are missing, how many it costs.</summary>
    public DestinationLockState GetDestinationState(FlightDestination destination, out int goldCost)
    {
        goldCost = 0;
        if (destination == CurrentLocation)
            return DestinationLockState.Current;
        if (IsDestinationUnlocked(destination))
            return DestinationLockState.Unlocked;
        var city = GetDestination(destination);
        if (city?.RequiredAirline is { } airline && !IsAirlineRouteRequirementMet(airline))
            return DestinationLockState.NeedsAirline;
        goldCost = city?.GoldUnlockCost ?? 0;
        return DestinationLockState.NeedsGold;
    }

    /// <summary>"Name (CODE)" of any city but one, for a ticket that is meant to be wrong.</summary>
    public bool TryGetRandomOtherDestinationDisplay(FlightDestination exclude, out string display)
    {
        var others = GetAllDestinations().Where(city => city.Destination != exclude).ToList();
        var other = others.GetRandomElement();
        display = other is null ? "" : $"{other.DisplayName} ({other.RouteCode})";
        return other is not null;
    }

    /// <summary>Sends the next flight to an unlocked city. Anything else is ignored.</summary>
    public void SelectDestination(FlightDestination destination)
    {
        if (!Travel.CanFlyTo(destination))
            return;
        Record.SelectedDestination = (int)destination;
        SaveCareerChange();
    }

    /// <summary>Buys the route to a city.</summary>
    public bool TryUnlockDestination(FlightDestination destination)
    {
        var isForSale = GetDestinationState(destination, out var cost) == DestinationLockState.NeedsGold;
        if (!isForSale || GetDestination(destination) is null || (cost > 0 && CurrentMoney < cost))
            return false;

        // The route first: whichever write takes the money then holds what it paid for.
        Travel.Unlock(destination);
        if (cost > 0)
            MoneyUpdated(-cost);
        SaveCareerChange();
        return true;
    }

    /// <summary>Lands the player at the end of the present route.</summary>
    public void CompleteFlightArrival()
    {
        if (Travel.Arrive())
            SaveCareerChange();
    }

    /// <summary>For developers: opens and visits the whole world.</summary>
    public void DebugMarkAllDestinationsVisited()
    {
        foreach (var city in GetAllDestinations())
            Travel.Visit(city.Destination);
        SaveCareerChange();
        WorldMapCollectionService.NotifyStateChanged();
    }

    void LoadCareer()
    {
        Travel.Settle();
        LoadAirlineJobs();
        EnsureDefaultCharacterSelection();
    }

    void SaveCareerChange()
    {
        SaveGameBridge.Persist();
        EventManager.Trigger(Consts.EventNames.CompanyUpdated);
    }

    // Nothing here calls what follows.

    /// <summary>How many flights have ended on each continent that has seen an arrival.</summary>
    public Dictionary<Continent, int> GetContinentFlightCounts() => Enum.GetValues<Continent>()
        .Where(continent => GetContinentFlightCount(continent) > 0)
        .ToDictionary(continent => continent, GetContinentFlightCount);

    /// <summary>Where the next flight goes: the chosen city, else the first open one. False when none is.</summary>
    public bool TryResolveEffectiveDestination(out FlightDestination target)
    {
        var route = GetCurrentFlightRoute();
        target = route.Target;
        return route.IsValid;
    }

    /// <summary>For developers: back to the cities that a new player has.</summary>
    public void DebugClearVisitedDestinations()
    {
        Travel.Forget();
        SaveCareerChange();
    }
}

/// <summary>What stands between the player and a city.</summary>
public enum DestinationLockState
{
    Current = 0,
    Unlocked = 1,
    NeedsAirline = 2,
    NeedsGold = 3,
}

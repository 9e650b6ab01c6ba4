using Sunmerra.Progress;

namespace Balance;

/// <summary>One flight of a model career.</summary>
/// <param name="Flight">Its number.</param>
/// <param name="Route">Where it went.</param>
/// <param name="IsNewCity">Whether the player had never been there.</param>
/// <param name="Job">Who paid for it.</param>
/// <param name="Stars">The best meal, water and napkins that the budget bought beside all emergency gear.</param>
/// <param name="Pay">What it paid, with the tip.</param>
public sealed record SheetRow(
    int Flight, FlightRouteInfo Route, bool IsNewCity, AirlineRequirementObject Job, int Stars, int Pay);

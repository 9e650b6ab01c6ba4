namespace Sunmerra.Progress;

/// <summary>
/// A flight from one city to another. Test <see cref="IsValid"/> first: the invalid route names real cities.
/// </summary>
public readonly record struct FlightRouteInfo(
    bool IsValid,
    FlightDestination Origin,
    FlightDestination Target,
    string OriginName,
    string OriginCode,
    string DestinationName,
    string DestinationCode,
    int Miles)
{
    /// <summary>No route at all.</summary>
    public static FlightRouteInfo Invalid => new(false, default, default, "", "", "", "", 0);

    /// <summary>Minutes from gate to gate.</summary>
    public int DurationMinutes => IsValid ? FlightDistance.DurationMinutes(Miles) : 0;

    /// <summary>"3,627 MI"; empty for the invalid route.</summary>
    public string MilesText => IsValid ? $"{Miles:N0} MI" : "";

    /// <summary>The route between two different cities; otherwise the invalid one.</summary>
    public static FlightRouteInfo Between(FlightDestinationSO? origin, FlightDestinationSO? target) =>
        origin is null || target is null || origin == target
            ? Invalid
            : new(true, origin.Destination, target.Destination,
                origin.DisplayName, origin.RouteCode, target.DisplayName, target.RouteCode,
                FlightDistance.Miles(origin.Latitude, origin.Longitude, target.Latitude, target.Longitude));
}

/// <summary>How far and how long a flight is.</summary>
public static class FlightDistance
{
    public const float EarthRadiusMiles = 3958.8f;
    public const float CruiseSpeedMph = 500;
    public const int TaxiOverheadMinutes = 30;
    public const int MinimumDurationMinutes = 5;

    /// <summary>Statute miles along the great circle between two places given in degrees.</summary>
    public static int Miles(float latitude1, float longitude1, float latitude2, float longitude2)
    {
        var share = Haversine(latitude2 - latitude1)
            + Cosine(latitude1) * Cosine(latitude2) * Haversine(longitude2 - longitude1);
        var angle = 2 * MathF.Atan2(MathF.Sqrt(share), MathF.Sqrt(Math.Max(0, 1 - share)));
        return (int)Math.Round(EarthRadiusMiles * angle);
    }

    /// <summary>Minutes from gate to gate.</summary>
    public static int DurationMinutes(int miles) =>
        Math.Max(MinimumDurationMinutes, Maths.RoundToInt(miles / CruiseSpeedMph * 60) + TaxiOverheadMinutes);

    static float Cosine(float degrees) => MathF.Cos(float.DegreesToRadians(degrees));

    static float Haversine(float degrees) => MathF.Pow(MathF.Sin(float.DegreesToRadians(degrees) / 2), 2);
}

/// <summary>What an airline pays for one route, before tips and buffs.</summary>
public readonly record struct FlightSalary(int Base, int LongFlightBonus)
{
    const float MilesThatDoubleThePay = 10_000;
    const float SmallestBonusShare = 0.1f;

    /// <summary>Base and bonus together.</summary>
    public int Total => Base + LongFlightBonus;

    /// <summary>The pay for a route: the further, the more bonus. The invalid route pays nothing.</summary>
    public static FlightSalary For(FlightRouteInfo route, int baseSalary)
    {
        var share = Math.Max(route.Miles / MilesThatDoubleThePay, SmallestBonusShare);
        return route.IsValid ? new(baseSalary, Maths.RoundToInt(baseSalary * share)) : default;
    }
}

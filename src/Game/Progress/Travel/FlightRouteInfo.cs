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

using Sunmerra.Progress;

namespace Sunmerra.Gate;

/// <summary>What is printed on a boarding pass.</summary>
public sealed record PassTexts(
    string Name, string Seat, string Time, string Gate, string Flight, string From, string To)
{
    const float WrongAirportShare = 0.1f;

    /// <summary>Whether it names both cities of the coming flight.</summary>
    public bool IsForThisFlight =>
        Of(DataManager.Instance.GetCurrentFlightRoute()) is var truth && (From, To) == (truth.From, truth.To);

    /// <summary>A pass for the coming flight. About one in ten names a wrong city at one of its ends.</summary>
    public static PassTexts Issue(string name)
    {
        var data = DataManager.Instance;
        var route = data.GetCurrentFlightRoute();
        var pass = new PassTexts(name, AirportDisplay.GenerateSeat(), AirportDisplay.GenerateBoardingTime(),
            AirportDisplay.GenerateGate(), "", "", "").For(route);
        if (!route.IsValid || !ShouldUseIncorrectAirport()) return pass;

        var isOriginWrong = Chance.Value < 0.5f;
        if (!data.TryGetRandomOtherDestinationDisplay(isOriginWrong ? route.Origin : route.Target, out var other))
            return pass;
        return isOriginWrong ? pass with { From = other } : pass with { To = other };
    }

    /// <summary>What a right pass for a route says of the flight, and nothing of any traveller.</summary>
    public static PassTexts Of(FlightRouteInfo route) => new PassTexts("", "", "", "", "", "", "").For(route);

    static bool ShouldUseIncorrectAirport() => Chance.Value <= WrongAirportShare;

    PassTexts For(FlightRouteInfo route) => !route.IsValid ? this : this with
    {
        Flight = AirportDisplay.GetFlightCode(route.OriginCode),
        From = $"{route.OriginName} ({route.OriginCode})",
        To = $"{route.DestinationName} ({route.DestinationCode})",
    };
}

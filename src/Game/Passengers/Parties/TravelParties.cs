using Sunmerra.Progress;

namespace Sunmerra.Passengers;

/// <summary>
/// Which party flies when. They take turns over the whole career, so that a level has another, or none, in its next
/// round.
/// </summary>
public sealed class TravelParties : Asset
{
    /// <summary>The first flight with a party aboard.</summary>
    [Authored(Min = 1)] public int FirstFlight { get; init; } = 4;

    /// <summary>From then on every so many flights have one; an ordinary cabin between two makes both stand out.</summary>
    [Authored(Min = 1)] public int Every { get; init; } = 2;

    /// <summary>The parties in their order, which then begins again.</summary>
    [Authored] public TravelParty[] Turns { get; init; } = [];

    /// <summary>The party of the flight in play. Celebrities have the aircraft to themselves.</summary>
    public static TravelParty? Aboard => DataManager.Instance is { IsCelebrityFlight: false } data
        ? Content.FindAsset<TravelParties>("TravelParties")?.On(data.SceneLevel)
        : null;

    /// <summary>The party of a flight, if it has one.</summary>
    public TravelParty? On(int flight)
    {
        var (turn, between) = Math.DivRem(flight - FirstFlight, Every);
        return flight < FirstFlight || between > 0 || Turns.Length == 0 ? null : Turns[turn % Turns.Length];
    }
}

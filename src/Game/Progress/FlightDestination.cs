namespace Sunmerra.Progress;

/// <summary>The cities of the world tour. Saves hold the numbers.</summary>
public enum FlightDestination
{
    Istanbul = 0,
    NewYork = 1,
    Tokyo = 2,
    Paris = 3,
    Hollywood = 4,
    SanDiego = 5,
    LasVegas = 6,
    Dubai = 7,
    Riyadh = 8,
    London = 9,
    Madrid = 10,
    Doha = 11,
    AbuDhabi = 12,
    RioDeJaneiro = 13,
    SaoPaulo = 14,
    Rome = 15,
    Vienna = 16,
    Bali = 17,
    Honolulu = 18,
    Berlin = 19,
    Amsterdam = 20,
    Cairo = 21,
    CapeTown = 22,
    Shanghai = 23,
    Singapore = 24,
    Sydney = 25,
    Auckland = 26,
}

/// <summary>The regions by which arrivals are counted. Saves hold the numbers.</summary>
public enum Continent
{
    Europe = 0,
    NorthAmerica = 1,
    Asia = 2,
    SouthAmerica = 3,
    Africa = 4,
    Oceania = 5,
    MiddleEast = 6,
}

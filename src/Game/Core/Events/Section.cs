namespace Sunmerra.Core;

/// <summary>The stretches of a flight.</summary>
public enum Section
{
    None = 0,
    PreBoarding = 1,
    Boarding = 2,
    InFlight = 3,
    Landing = 4,
    EndFlight = 5,
}

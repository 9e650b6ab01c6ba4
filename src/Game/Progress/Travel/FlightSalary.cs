namespace Sunmerra.Progress;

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

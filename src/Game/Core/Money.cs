namespace Sunmerra.Core;

/// <summary>How amounts of money are rounded and written, everywhere in the game.</summary>
public static class Money
{
    /// <summary>An amount to two decimal places, halves going to the even cent.</summary>
    public static float ToCents(float amount) => (float)Math.Round((double)amount, 2);

    /// <summary>An amount in whole dollars: "$1,480".</summary>
    public static string Dollars(float amount) => $"${Maths.RoundToInt(amount):N0}";

    /// <summary>An amount made short: "999", "1.5K", "12K".</summary>
    public static string InThousands(int amount) => Math.Abs(amount) < 1000 ? $"{amount:N0}" : $"{amount / 1000f:0.#}K";

    /// <summary>The same in dollars: "$999", "$1.5K".</summary>
    public static string DollarsInThousands(int amount) => $"${InThousands(amount)}";
}

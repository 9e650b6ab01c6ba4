namespace Sunmerra.Core;

/// <summary>How amounts of money are rounded and written, everywhere in the game.</summary>
public static class Money
{
    /// <summary>An amount to two decimal places, halves going to the even cent.</summary>
    public static float ToCents(float amount) => (float)Math.Round((double)amount, 2);

    /// <summary>A whole amount, to stand beside a coin or a gem: "1,480".</summary>
    public static string Whole(float amount) => $"{Maths.RoundToInt(amount):N0}";

    /// <summary>A price as the training screens write it: "12.500".</summary>
    public static string Dotted(int amount) => Whole(amount).Replace(',', '.');

    /// <summary>An amount with its cents, if it has any: "1480", "12.5".</summary>
    public static string Exact(float amount) => $"{amount:0.##}";

    /// <summary>An amount in whole dollars: "$1,480".</summary>
    public static string Dollars(float amount) => $"${Whole(amount)}";

    /// <summary>Dollars that come on top of something: "+$70", "+$12.5".</summary>
    public static string Bonus(float amount) => $"+${amount:0.#}";

    /// <summary>An amount made short: "999", "1.5K", "12K".</summary>
    public static string InThousands(int amount) => Math.Abs(amount) < 1000 ? $"{amount:N0}" : $"{amount / 1000f:0.#}K";
}

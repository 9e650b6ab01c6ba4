namespace Sunmerra.Progress;

/// <summary>The quantities that a buff can raise.</summary>
public enum BuffType
{
    Salary = 0,
    ContentMoney = 1,
    XP = 2,
    EndReward = 3,
}

/// <summary>How a buff's value is meant.</summary>
public enum BuffOperation
{
    Percent = 0,
    Flat = 1,
    Multiplier = 2,
}

/// <summary>One advantage, as an outfit grants it.</summary>
[Authored]
public sealed class Buff
{
    /// <summary>What it raises.</summary>
    public BuffType Type { get; init; }

    /// <summary>How it raises it.</summary>
    public BuffOperation Operation { get; init; }

    /// <summary>Percent: 0.10 = +10%. Flat: added as it is. Multiplier: 1.5 = x1.5.</summary>
    public float Value { get; init; }
}

namespace Sunmerra.Progress;

/// <summary>What several buffs of one type come to. A percent of 1 means +100 %.</summary>
public readonly record struct BuffTotals(float Percent, float Multiplier, float Flat)
{
    /// <summary>The totals that change nothing.</summary>
    public static BuffTotals Identity => new(0, 1, 0);

    /// <summary>Adds up a list of buffs, type by type.</summary>
    public static Dictionary<BuffType, BuffTotals> Aggregate(IEnumerable<Buff> buffs)
    {
        var table = new Dictionary<BuffType, BuffTotals>();
        foreach (var buff in buffs)
            table[buff.Type] = table.GetValueOrDefault(buff.Type, Identity).With(Of(buff));
        return table;
    }

    /// <summary>Both together: percents and flats add, multipliers multiply.</summary>
    public BuffTotals With(BuffTotals other) =>
        new(Percent + other.Percent, Multiplier * other.Multiplier, Flat + other.Flat);

    /// <summary>What becomes of a base value.</summary>
    public float Apply(float baseValue) => Flat + Multiplier * ((1 + Percent) * baseValue);

    /// <summary>Whether the two differ by no more than rounding.</summary>
    public bool IsCloseTo(BuffTotals other) =>
        Maths.IsAbout(Percent, other.Percent)
        && Maths.IsAbout(Multiplier, other.Multiplier)
        && Maths.IsAbout(Flat, other.Flat);

    static BuffTotals Of(Buff buff) => buff.Operation switch
    {
        BuffOperation.Percent => Identity with { Percent = buff.Value },
        BuffOperation.Flat => Identity with { Flat = buff.Value },
        BuffOperation.Multiplier => Identity with { Multiplier = buff.Value },
        _ => Identity,
    };
}

namespace Sunmerra.Books;

/// <summary>A flight's money, one row for every type, sub-key and highlight. Sub-keys ignore case.</summary>
public sealed class EarningsBook
{
    /// <summary>The row of the salary.</summary>
    public const string BaseSalaryLabel = "Base Salary";

    /// <summary>The row of the bonus for distance.</summary>
    public const string LongFlightBonusLabel = "Long Flight Bonus";

    readonly List<Row> rows = [];

    /// <summary>All rows together.</summary>
    public int Total => rows.Sum(row => row.Amount);

    /// <summary>Adds to a row. Nothing makes no row, unless it is highlighted.</summary>
    public void Record(EarningType type, string? subKey, int amount, EarningRowHighlightType highlight)
    {
        if (amount == 0 && highlight == EarningRowHighlightType.None)
            return;

        if (Find(type, subKey, highlight) is not { } row)
            rows.Add(row = new Row(type, subKey ?? "", highlight));
        row.Amount += amount;
    }

    /// <summary>The amount of one row.</summary>
    public int AmountOf(EarningType type, string? subKey, EarningRowHighlightType highlight) =>
        Find(type, subKey, highlight)?.Amount ?? 0;

    public int TotalOf(EarningType type) => rows.Where(row => row.Type == type).Sum(row => row.Amount);

    /// <summary>All rows of a type and sub-key, however highlighted.</summary>
    public int TotalOf(EarningType type, string subKey) =>
        rows.Where(row => row.Matches(type, subKey)).Sum(row => row.Amount);

    /// <summary>The rows as the player reads them, largest first.</summary>
    public List<EarningSummaryLine> Lines() =>
    [
        .. rows
            .Where(row => row.Type is not (EarningType.BaseSalary or EarningType.LongFlightBonus))
            .Select(row => new EarningSummaryLine(row.Label, row.Amount, row.Type, row.Highlight))
            .Append(LineOfAll(EarningType.BaseSalary, BaseSalaryLabel))
            .Append(LineOfAll(EarningType.LongFlightBonus, LongFlightBonusLabel))
            .Where(line => line.Value != 0 || line.HighlightType != EarningRowHighlightType.None)
            .OrderByDescending(line => line.Value)
            .ThenBy(line => line.Label, StringComparer.OrdinalIgnoreCase),
    ];

    /// <summary>Forgets all rows.</summary>
    public void Clear() => rows.Clear();

    EarningSummaryLine LineOfAll(EarningType type, string label) =>
        new(label, TotalOf(type), type, EarningRowHighlightType.None);

    Row? Find(EarningType type, string? subKey, EarningRowHighlightType highlight) =>
        rows.Find(row => row.Matches(type, subKey ?? "") && row.Highlight == highlight);

    sealed record Row(EarningType Type, string SubKey, EarningRowHighlightType Highlight)
    {
        public int Amount { get; set; }

        public string Label => SubKey.Contains(' ') ? SubKey : SummaryKeys.Nicify(SubKey);

        public bool Matches(EarningType type, string subKey) =>
            Type == type && SubKey.Equals(subKey, StringComparison.OrdinalIgnoreCase);
    }
}

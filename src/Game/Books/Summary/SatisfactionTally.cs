namespace Sunmerra.Books;

/// <summary>All that was scored under one key: gains and losses apart, and how often.</summary>
public readonly record struct SatisfactionTally(int Gained, int Lost, int Successes, int Failures, bool HasFailed)
{
    /// <summary>Gains and losses together; losses are negative.</summary>
    public int Net => Gained + Lost;

    /// <summary>The tally after one more event.</summary>
    public SatisfactionTally With(int value, bool isSuccess, int successCount, int failCount) => new(
        Gained + Math.Max(0, value),
        Lost + Math.Min(0, value),
        Successes + Math.Max(0, successCount),
        Failures + Math.Max(0, failCount),
        HasFailed || !isSuccess);
}

namespace Tervani.Revenue;

/// <summary>
/// Tells each threshold that a total passes, once. It begins at the stored total, so no later run tells one again.
/// </summary>
public sealed class ThresholdCalculator
{
    readonly LifetimeRevenue lifetimeRevenue;
    ThresholdCalculatorConfiguration configuration;
    int actualThresholdIndex;

    public ThresholdCalculator(LifetimeRevenue lifetimeRevenue, ThresholdCalculatorConfiguration configuration)
    {
        (this.lifetimeRevenue, this.configuration) = (lifetimeRevenue, configuration);
        CalculateThreshold(null);
    }

    /// <summary>The highest that has been passed.</summary>
    public float ActualThreshold => configuration.thresholds.ElementAtOrDefault(actualThresholdIndex);

    /// <summary>What is passed while this is off is never told.</summary>
    public bool EventsEnabled
    {
        get => configuration.eventsEnabled;
        set => configuration.eventsEnabled = value;
    }

    public void UpdateConfiguration(ThresholdCalculatorConfiguration replacement)
    {
        (configuration, actualThresholdIndex) = (replacement, 0);
        CalculateThreshold(null);
    }

    /// <summary>Moves on past every threshold that the total has reached, the lowest first.</summary>
    public void CalculateThreshold(Action<float>? passed)
    {
        var thresholds = configuration.thresholds;
        while (actualThresholdIndex + 1 < thresholds.Count
            && lifetimeRevenue.Revenue >= thresholds[actualThresholdIndex + 1])
        {
            actualThresholdIndex++;
            if (EventsEnabled) passed?.Invoke(ActualThreshold);
        }
    }
}

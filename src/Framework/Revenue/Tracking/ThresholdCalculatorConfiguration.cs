namespace Tervani.Revenue;

/// <summary>The totals of revenue at which one channel is told.</summary>
public sealed class ThresholdCalculatorConfiguration
{
    /// <summary>US dollars, rising from 0.</summary>
    public List<float> thresholds = [0];

    public bool eventsEnabled = true;

    public void Validate()
    {
        thresholds.Sort();
        if (thresholds is not [0, ..]) thresholds.Insert(0, 0);
    }
}

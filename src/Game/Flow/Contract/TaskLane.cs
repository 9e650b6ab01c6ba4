namespace Sunmerra.Flow;

/// <summary>Which tasks may be active side by side.</summary>
public enum TaskLane
{
    /// <summary>Runs beside anything.</summary>
    Default,

    /// <summary>Takes passengers over, so only one such task is active at a time.</summary>
    Passenger,

    /// <summary>An emergency; it runs beside anything.</summary>
    Emergency,
}

namespace Tervani;

/// <summary>Measures the time since it was made, on the world's clock. For the main thread.</summary>
public sealed class TimeTracker
{
    readonly DateTime startTime = Clock.UtcNow;

    public int Millis => (int)(Clock.UtcNow - startTime).TotalMilliseconds;

    /// <summary>Such as "250ms".</summary>
    public string ElapsedMs => $"{Millis}ms";

    public override string ToString() => ElapsedMs;
}

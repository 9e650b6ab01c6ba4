namespace Sunmerra.Progress;

/// <summary>
/// Carries a known time forward by how long the program has run since, which setting the device's clock does not
/// change. Until it knows one, it shows the device's.
/// </summary>
public sealed class EstimatedClock
{
    DateTime? synced;
    float syncedAtRealTime;

    public DateTime UtcNow => synced?.AddSeconds(Math.Max(0, Clock.RealTime - syncedAtRealTime)) ?? Clock.UtcNow;

    public int DayNumber => DailyResetClock.GetDayNumberUtc(UtcNow);

    public TimeSpan TimeUntilNextReset => DailyResetClock.GetTimeUntilNextReset(UtcNow);

    /// <summary>Takes over a server's answer; without one it runs on as before.</summary>
    public void Sync(DateTime? answer)
    {
        if (answer is not null)
            (synced, syncedAtRealTime) = (answer, Clock.RealTime);
    }

    /// <summary>
    /// Takes over a server's answer, or else goes back to the last one saved, so that no new day begins without a
    /// server. The device's clock counts only where none has ever answered.
    /// </summary>
    /// <returns>What to save as the last answer: seconds since 1970, or 0 for none.</returns>
    public long SyncOrRecall(DateTime? answer, long lastKnownUnix)
    {
        Sync(answer ?? (lastKnownUnix > 0 ? DateTime.UnixEpoch.AddSeconds(lastKnownUnix) : Clock.UtcNow));
        return answer is { } time ? (long)(time - DateTime.UnixEpoch).TotalSeconds : lastKnownUnix;
    }
}

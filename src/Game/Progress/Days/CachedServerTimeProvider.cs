namespace Sunmerra.Progress;

/// <summary>
/// Asks once, then answers from the device's clock and the difference that it found. It never reports a time before
/// one that it has reported, in this run or an earlier one.
/// </summary>
public sealed class CachedServerTimeProvider(IServerTimeProvider inner) : IServerTimeProvider
{
    readonly IServerTimeProvider inner = inner ?? throw new ArgumentNullException(nameof(inner));

    TimeSpan? offset;
    TimeSpan debugUtcOffset;
    DateTime lastSeenUtc = HeadServerTimeProvider.ParseUtc(SaveGameBridge.Data?.ServerTimeLastSeenUtc) ?? default;

    public async Task<DateTime?> GetServerUtcNowAsync()
    {
        if (offset is { } known)
            return See(Clock.UtcNow + known);
        if (await inner.GetServerUtcNowAsync() is not { } answer)
            return null;
        offset = answer - Clock.UtcNow;
        return See(answer);
    }

    /// <summary>Has the next query go to the source again.</summary>
    public void Invalidate() => offset = null;

    /// <summary>Puts all later answers a day ahead.</summary>
    public void DebugAdvanceOneDay()
    {
        debugUtcOffset += TimeSpan.FromDays(1);
        Invalidate();
        See(Clock.UtcNow);
    }

    DateTime See(DateTime time)
    {
        if (time + debugUtcOffset > lastSeenUtc)
            lastSeenUtc = time + debugUtcOffset;
        SaveGameBridge.Data?.ServerTimeLastSeenUtc = lastSeenUtc.ToString("O");
        SaveGameBridge.Persist();
        return lastSeenUtc;
    }
}

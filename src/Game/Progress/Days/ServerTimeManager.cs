using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>The clock that wheel, ladder, shop and daily tasks share.</summary>
public sealed class ServerTimeManager : LazyPersistentSingleton<ServerTimeManager>
{
    CachedServerTimeProvider cached = null!;

    /// <summary>Whether the very first query brought a time.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The present by the servers; null while none answers.</summary>
    public Task<DateTime?> GetUtcNowAsync() => cached.GetServerUtcNowAsync();

    /// <inheritdoc cref="CachedServerTimeProvider.DebugAdvanceOneDay"/>
    public void DebugAdvanceOneDay()
    {
        cached.DebugAdvanceOneDay();
        Log.Info("[ServerTimeManager] DEBUG advanced server time by one day.");
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;

        var (servers, world) = (TimeServers.Current, World.Current);
        cached = new(new MultiHostServerTimeProvider(
            [.. servers.Addresses.Select(address => new HeadServerTimeProvider(address, servers.TimeoutSeconds))]));
        world.FocusChanged += OnFocusChanged;
        WhileAlive.Add(() => world.FocusChanged -= OnFocusChanged);
        DebugConsoleOptions.WatchDaySkips(WhileAlive, DebugAdvanceOneDay);
        WarmUpAsync().Forget();
    }

    // The device's clock may have been set while the player was away.
    void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            cached.Invalidate();
    }

    async Task WarmUpAsync()
    {
        IsReady = await GetUtcNowAsync() is not null;
        if (!IsReady)
            Log.Warning("[ServerTimeManager] Warm-up failed; will retry on next request.");
    }
}

/// <summary>A source of the time that the player cannot set.</summary>
public interface IServerTimeProvider
{
    /// <summary>The present in UTC; null when it could not be had.</summary>
    Task<DateTime?> GetServerUtcNowAsync();
}

/// <summary>Asks several sources at once and believes the earliest, so that no single one can skip a day.</summary>
public sealed class MultiHostServerTimeProvider(params IServerTimeProvider[] providers) : IServerTimeProvider
{
    readonly IServerTimeProvider[] providers = providers is [_, ..]
        ? providers
        : throw new ArgumentException("At least one provider is required.", nameof(providers));

    public async Task<DateTime?> GetServerUtcNowAsync()
    {
        List<DateTime?> answers = [];
        foreach (var query in Array.ConvertAll(providers, provider => provider.GetServerUtcNowAsync()))
            answers.Add(await query);
        return answers.Min();
    }
}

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

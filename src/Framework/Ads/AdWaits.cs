namespace Tervani.Ads;

/// <summary>Waits in real milliseconds. A cancelled token ends them quietly, where the engine's would throw.</summary>
static class AdWaits
{
    /// <summary>False if it was cancelled.</summary>
    public static async Task<bool> Delay(int milliseconds, CancellationToken token)
    {
        await Quietly(Wait.RealSeconds(milliseconds / 1000f, token));
        return !token.IsCancellationRequested;
    }

    /// <summary>Waits for an outcome, but no longer than so long.</summary>
    public static Task Until(Promise outcome, long milliseconds, CancellationToken token)
    {
        if (outcome.IsFulfilled || milliseconds <= 0) return Task.CompletedTask;
        var deadline = Clock.RealTime + milliseconds / 1000.0;
        return Quietly(Wait.Until(() => outcome.IsFulfilled || Clock.RealTime >= deadline, token));
    }

    /// <summary>
    /// Whether some work ends before a time is up or a token is cancelled. What it throws stays in it.
    /// </summary>
    public static async Task<bool> EndsWithin(this Task work, int milliseconds, CancellationToken token = default)
    {
        if (work.IsCompleted) return true;
        using var timer = CancellationTokenSource.CreateLinkedTokenSource(token);
        await Task.WhenAny(work, Delay(milliseconds, timer.Token));
        timer.Cancel();
        return work.IsCompleted;
    }

    static async Task Quietly(Wait.Awaiter wait)
    {
        try { await wait; }
        catch (OperationCanceledException) { }
    }
}

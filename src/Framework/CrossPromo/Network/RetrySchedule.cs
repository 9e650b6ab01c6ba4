namespace Tervani.CrossPromo;

/// <summary>
/// When one request is tried again: after ever longer waits, in windows of half a minute with a pause between them.
/// Once the server itself has failed, the window lasts half an hour and is the last.
/// </summary>
sealed class RetrySchedule(string logPrefix, Func<bool> isCancelled)
{
    const float FirstDelay = 0.5f, Window = 30, WindowAfterServerFailure = 1800, CoolOffDelay = 30;

    float window = Window;
    double windowStart;

    /// <summary>Counted from 1 in each window.</summary>
    public int Attempt { get; private set; }

    /// <summary>Seconds of the next pause.</summary>
    public float RetryDelay { get; private set; }

    public bool HasServerFailed { get; set; }

    /// <summary>Whether there is another attempt. A cancellation is noticed only when a window begins.</summary>
    public async Task<bool> NextAttempt()
    {
        if (Attempt > 0 && Clock.RealTime - windowStart >= window)
        {
            var summary = $"{logPrefix} Could not retrieve data from the server after {Attempt} attempts.";
            if (HasServerFailed)
            {
                Log.Error($"{summary} No further attempts will be made.");
                return false;
            }
            Log.Info($"{summary} Waiting {CoolOffDelay} seconds to try again.");
            await Wait.RealSeconds(CoolOffDelay, World.Current.Lifetime);
            Attempt = 0;
        }

        if (Attempt == 0)
        {
            if (isCancelled()) return false;
            (windowStart, RetryDelay) = (Clock.RealTime, FirstDelay);
        }
        if (HasServerFailed) window = WindowAfterServerFailure;
        Attempt++;
        return true;
    }

    public async Task Pause()
    {
        await Wait.RealSeconds(RetryDelay, World.Current.Lifetime);
        RetryDelay *= 2;
    }
}

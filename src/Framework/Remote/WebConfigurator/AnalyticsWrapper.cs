/*
 * Forwards to the service given at construction; without one, calls are only logged, so callers
 * need no check of their own.
 */
using Tervani.Analytics;

namespace Tervani.Remote;

/// <summary>Calls the analytics service, if there is one, and logs each call.</summary>
public sealed class AnalyticsWrapper(IFirebaseService? firebaseService)
{
    public void SetUserProperty(string name, string? value)
    {
        firebaseService?.SetUserPropertyString(name, value);
        var outcome = firebaseService is null ? "failed to set (Firebase not installed)" : "setting";
        Log.Info($"Analytics Wrapper {outcome} user property '{name}':'{value}'");
    }

    public void TrackEvent(string name, Dictionary<string, object?>? parameters)
    {
        // The service gets an empty map in place of null, while the log still tells the two apart:
        // 'null' against '0'.
        firebaseService?.LogEvent(name, parameters ?? []);
        var outcome = firebaseService is null ? "failed to log event (Firebase not installed)" : "logged event";
        Log.Info(() => $"Analytics Wrapper {outcome} '{name}' with '{parameters?.Count.ToString() ?? "null"}' "
            + $"parameter(s)\n{string.Concat((parameters ?? []).Select(pair => $"'{pair.Key}':'{pair.Value}'\n"))}");
    }
}

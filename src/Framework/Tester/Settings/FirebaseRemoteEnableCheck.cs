/*
 * Fetches the remote configuration, waits for it up to a limit, and turns the text under one key
 * into a RemoteFlagState. A settled outcome is kept in didCheck and remoteValue, and later calls
 * return it without fetching.
 */
using Tervani.Remote;

namespace Tervani.Tester;

/// <summary>What the remote configuration says about the overlay.</summary>
public enum RemoteFlagState { Unspecified, Enabled, Disabled }

/// <summary>Reads the overlay's remote switch. An answer that was late or lacked the key is asked for again.</summary>
public sealed class FirebaseRemoteEnableCheck
{
    public const string FirebaseKey = "testergui_enabled";

    const string PreLog = "[TesterGUI:FirebaseRemoteEnableCheck]";
    const int FirebaseTimeoutMs = 3500;

    bool didCheck;
    /// <summary>
    /// Starts as Unspecified, the enum's first member, and changes only when a value was parsed.
    /// </summary>
    RemoteFlagState remoteValue;

    public async Task<RemoteFlagState> CheckIfRemoteDisabled()
    {
        if (didCheck)
            return remoteValue;
        if (Core.GetService<IFirebaseRemoteConfigService>() is not { } remote)
        {
            Log.Info($"{PreLog} Aborting check for '{FirebaseKey}' no Firebase Service was found");
            // A missing service is final too: later calls return Unspecified even if one is
            // registered by then.
            didCheck = true;
            return remoteValue;
        }

        float began = Clock.RealTime;
        var fetch = remote.FetchRemoteConfigAsync();
        // Ends at whichever comes first, the answer or the limit: begun at 10.0 s, it gives up at
        // 13.5 s. The end of the world's lifetime cancels it.
        await Wait.Until(() => fetch.IsCompleted || Elapsed() >= FirebaseTimeoutMs, World.Current.Lifetime);
        string after = $"(after {Elapsed()}ms).", missing = $": '{FirebaseKey}' in fetched remote config {after}";
        if (!fetch.IsCompleted)
            return Unspecified($"Timeout fetching remote configuration {missing}", after);
        // The fetch has completed, so this await does not wait, but it rethrows the exception of a
        // failed one, leaving didCheck false. A null result counts as a missing key.
        if ((await fetch)?.GetValueOrDefault(FirebaseKey) is not { } text)
            return Unspecified($"Failed to find key {missing}", after);

        // Set before parsing, so unreadable text is not fetched again. TryParse takes "true" or
        // "False" in any case, but not "1".
        didCheck = true;
        if (!bool.TryParse(text, out bool isEnabled))
            return Unspecified($"Failed parsing {text} to bool {after}", after);
        Log.Info($"{PreLog} Found key responsible for disabling Tester GUI : '{FirebaseKey}'"
            + $" value =  {isEnabled} {after}");
        return remoteValue = isEnabled ? RemoteFlagState.Enabled : RemoteFlagState.Disabled;

        int Elapsed() => (int)((Clock.RealTime - began) * 1000);
    }

    static RemoteFlagState Unspecified(string reason, string after)
    {
        Log.Info($"{PreLog} {reason}");
        Log.Info($"{PreLog} Returning Unspecified - key not present, failed to parse, or timeout happened {after}");
        return RemoteFlagState.Unspecified;
    }
}

/*
 * Remembers in the preferences for which app version a forced fetch last succeeded. The client
 * asks IsDue when it creates a fetch, and calls MarkDone only after a forced one has brought
 * usable values.
 */
using Tervani.Native;

namespace Tervani.Remote;

/// <summary>The rule that a new version of the app fetches from the server, until that has succeeded once.</summary>
static class ForcedFetch
{
    const string LastForcedFetchApplicationVersionPrefsKey = "firebaseRemoteConfig_lastForcedFetchApplicationVersion";
    const string PreLog = "[FirebaseRemoteConfig]";

    static string Version => Phone.Facts.AppVersion;

    public static bool IsDue()
    {
        if (!FirebaseRemoteConfigConfigNode.Live.forceFetchAfterApplicationUpdate) return false;
        if (Version.Length == 0)
        {
            Log.Warning($"{PreLog} Cannot force fetch after application update because the current application "
                + "version is empty.");
            return false;
        }
        // Any difference counts, a downgrade too. With 1.4 stored and 1.5 running, each new fetch
        // is forced until one succeeds and stores 1.5; a failure leaves it due.
        if (Preferences.GetString(LastForcedFetchApplicationVersionPrefsKey) == Version) return false;
        Log.Info($"{PreLog} Ignoring cached Remote Config values for application version '{Version}'.");
        return true;
    }

    public static void MarkDone()
    {
        Preferences.SetString(LastForcedFetchApplicationVersionPrefsKey, Version);
        Preferences.Save();
        Log.Info($"{PreLog} Forced fetch completed for application version '{Version}'.");
    }
}

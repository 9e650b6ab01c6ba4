using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Adds the two macros that only this platform can fill.</summary>
public sealed class TrackingEventsAndroid(AdData adData) : TrackingEvents(adData)
{
    /// <summary>The system's description without the build details behind its slash.</summary>
    public static string SanitizeOS(string osName) =>
        (osName.IndexOf('/') is > 0 and var slash ? osName[..slash] : osName).Replace("AndroidOS", "");

    protected override OrderedDictionary<string, string?> BuildReplaceMap()
    {
        var macros = base.BuildReplaceMap();
        macros["{GAID}"] = Core.GetService<CrossPromoService>()?.CachedAdvertisingId;
        macros["{OS_VERSION}"] = SanitizeOS(Phone.Facts.OsVersion);
        return macros;
    }
}

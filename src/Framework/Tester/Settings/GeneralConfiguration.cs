namespace Tervani.Tester;

/// <summary>When a panel builds its content.</summary>
public enum FillContentMoment { OnFoldoutFirstExpanded, OnTesterGUIOpened }

/// <summary>Whether and when the overlay appears.</summary>
public sealed class GeneralConfiguration
{
    public bool showOnStartup;

    /// <summary>No opening at the start, no gesture or key, and no capture of the log.</summary>
    public bool disableTesterGUI;

    /// <summary>Whether an overlay that was left open is open again at the next start.</summary>
    public bool rememberStateBetweenSessions = true;

    public FillContentMoment fillContentMoment;

    /// <summary>Whether a remote value may overrule <see cref="disableTesterGUI"/>.</summary>
    public bool useFirebaseRemoteConfig = true;

    /// <summary>The publisher's service that knows which modules are out of date.</summary>
    public string installerServerUrl = "https://installer.tervani.example";
}

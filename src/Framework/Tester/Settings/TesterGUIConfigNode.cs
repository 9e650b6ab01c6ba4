namespace Tervani.Tester;

/// <summary>Every setting of the tester overlay, and the remote switch that can turn it on or off.</summary>
public sealed class TesterGUIConfigNode : ConfigNode, IConfigProvider
{
    public const string ConfigKey = nameof(TesterGUIConfigNode);

    /// <summary>Stored as 1 when the overlay has opened, and as 0 when the tester has closed it.</summary>
    public const string VisibilityPrefsKey = "TesterGUIVisibilityKey";

    public GeneralConfiguration generalConfiguration = new();
    public LauncherConfiguration launcherConfiguration = new();
    public DisplayConfiguration displayConfiguration = new();
    public ConsoleConfiguration console = new();
    public FPSCounterSettings fpsCounterSettings = new();
    public FoldoutVisibility enabledStatusConfiguration = new();

    FirebaseRemoteEnableCheck? firebaseChecker;

    public static TesterGUIConfigNode Current => Core.Config.GetConfigNode<TesterGUIConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public DisplayConfiguration DisplayConfiguration => displayConfiguration;
    public FPSCounterSettings FpsCounterSettings => fpsCounterSettings;
    public GeneralConfiguration GeneralConfiguration => generalConfiguration;
    public LauncherConfiguration LauncherConfiguration => launcherConfiguration;
    public ConsoleConfiguration ConsoleConfiguration => console;
    public FoldoutVisibility EnabledStatusConfiguration => enabledStatusConfiguration;

    public bool ShouldShowOnStart =>
        !generalConfiguration.disableTesterGUI && (generalConfiguration.showOnStartup || SavedState);

    /// <summary>Whether the overlay was left open, and that is to be remembered.</summary>
    public bool SavedState =>
        generalConfiguration.rememberStateBetweenSessions && Preferences.GetInt(VisibilityPrefsKey) == 1;

    /// <summary>Lets the remote value, if there is one in time, overrule the local switch for this run.</summary>
    public async Task<RemoteFlagState> UpdateRemoteConfigAsync()
    {
        if (!generalConfiguration.useFirebaseRemoteConfig)
            return RemoteFlagState.Unspecified;
        var state = await (firebaseChecker ??= new()).CheckIfRemoteDisabled();
        if (state != RemoteFlagState.Unspecified)
            generalConfiguration.disableTesterGUI = state == RemoteFlagState.Disabled;
        return state;
    }
}

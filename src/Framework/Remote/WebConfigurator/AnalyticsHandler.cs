using Tervani.Analytics;

namespace Tervani.Remote;

/// <summary>Tells analytics which diff the player has, so that experiments can be compared.</summary>
static class AnalyticsHandler
{
    public const string ExperimentUserPropertyName = "diffUuid";
    const string GroupUserPropertyName = "groupDiffUuid";
    const string GroupEventName = "groupDiff";

    static IFirebaseService? Analytics => Core.GetService<IFirebaseService>();

    public static void SetUpConfigDiffAnalytics()
    {
        if (RemoteDiffConfigNode.Live is not { diffUuid: [_, ..] id } info)
        {
            Log.Warning("Could not set analytics. Diff Uuid in retrieved diff is null or empty. Make sure config and "
                + "schema are uploaded for current version of the application");
            return;
        }
        var isGroupDiff = string.IsNullOrEmpty(info.experimentUuid);
        SetUserProperty(isGroupDiff ? GroupUserPropertyName : ExperimentUserPropertyName, id);
        SetUserProperty(isGroupDiff ? ExperimentUserPropertyName : GroupUserPropertyName, "");
        if (!isGroupDiff) return;

        Analytics?.LogEvent(GroupEventName, new() { ["uuid"] = id });
        var outcome = Analytics is null ? "failed to log event (Firebase not installed)" : "logged event";
        Log.Info($"Analytics Wrapper {outcome} '{GroupEventName}' with '1' parameter(s)\n'uuid':'{id}'\n");
    }

    public static void SetUserProperty(string name, string? value)
    {
        Analytics?.SetUserPropertyString(name, value);
        var outcome = Analytics is null ? "failed to set (Firebase not installed)" : "setting";
        Log.Info($"Analytics Wrapper {outcome} user property '{name}':'{value}'");
    }
}

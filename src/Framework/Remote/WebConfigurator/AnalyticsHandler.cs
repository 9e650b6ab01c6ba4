/*
 * Reports the live diff's id as a user property, under one name for an experiment and another for
 * a group diff.
 */
namespace Tervani.Remote;

/// <summary>Tells analytics which diff the player has, so that experiments can be compared.</summary>
static class AnalyticsHandler
{
    public const string ExperimentUserPropertyName = "diffUuid";
    const string GroupUserPropertyName = "groupDiffUuid";
    const string GroupEventName = "groupDiff";

    public static void SetUpConfigDiffAnalytics(AnalyticsWrapper analytics)
    {
        if (RemoteDiffConfigNode.Live is not { diffUuid: [_, ..] id } info)
        {
            Log.Warning("Could not set analytics. Diff Uuid in retrieved diff is null or empty. Make sure config and "
                + "schema are uploaded for current version of the application");
            return;
        }
        // A diff without an experiment id counts as a group diff. The property of the other kind
        // is overwritten too, so a player who moves from a group to an experiment does not keep
        // both ids.
        var isGroupDiff = string.IsNullOrEmpty(info.experimentUuid);
        analytics.SetUserProperty(isGroupDiff ? GroupUserPropertyName : ExperimentUserPropertyName, id);
        analytics.SetUserProperty(isGroupDiff ? ExperimentUserPropertyName : GroupUserPropertyName, "");
        if (isGroupDiff) analytics.TrackEvent(GroupEventName, new() { ["uuid"] = id });
    }
}

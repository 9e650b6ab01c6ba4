namespace Tervani.Remote;

/// <summary>
/// Keeps a player out of an experiment whose diff came too late for attribution to be told of it: its figures would
/// count that player in the wrong group.
/// </summary>
sealed class ConfigDiffCancellationHandler
{
    /// <summary>Cleared by the next diff, whether that is cancelled or not.</summary>
    public bool CancelNextExperimentDiff { get; set; }

    public bool CancelDiffIfRequested(string? diff)
    {
        if (!CancelNextExperimentDiff) return false;
        CancelNextExperimentDiff = false;
        var section = RemoteDiff.Read(diff)?.PropertyTrees.GetValueOrDefault(RemoteDiffConfigNode.ConfigKey);
        var info = section is null ? null : Json.DeserializeFromPropertyTree<RemoteDiffConfigNode>(section);
        var reasonToKeep = info switch
        {
            null => "Diff info property not found in diff",
            { experimentUuid: null or "" } => "Experiment UUID not found in diff",
            _ when info.experimentUuid == RemoteDiffConfigNode.Live.experimentUuid =>
                "Experiment diff was downloaded previously. Will not cancel application",
            _ => null,
        };
        if (reasonToKeep is not null) Log.Info(reasonToKeep);
        else ConfigDiffDownload.SendCancelDiffDistributionRequest(info!.experimentUuid, info.diffUuid).Forget();
        return reasonToKeep is null;
    }
}

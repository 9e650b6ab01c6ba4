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
        var experiment = TextOf(nameof(RemoteDiffConfigNode.experimentUuid));
        var reasonToKeep = experiment switch
        {
            _ when section is null => "Diff info property not found in diff",
            null or "" or JsonProperty.NullText => "Experiment UUID not found in diff",
            _ when experiment == RemoteDiffConfigNode.Live.experimentUuid =>
                "Experiment diff was downloaded previously. Will not cancel application",
            _ => null,
        };
        var diffId = TextOf(nameof(RemoteDiffConfigNode.diffUuid));
        if (reasonToKeep is not null) Log.Info(reasonToKeep);
        else ConfigDiffDownload.SendCancelDiffDistributionRequest(experiment, diffId).Forget();
        return reasonToKeep is null;

        // Read field by field: making a node of a misshapen section would throw, and the download would never end.
        string? TextOf(string field) => section?.Properties.GetValueOrDefault(field)?.Value;
    }
}

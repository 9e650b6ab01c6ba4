using Sunmerra.Flow;

namespace Sunmerra.SafetyBriefing;

/// <summary>Gives the safety briefing, which scores its own targets, and waits for its end.</summary>
public sealed class HostessBriefingQteTask : BaseTaskSo
{
    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (World.First<HostessBriefingSequenceController>() is { } briefing) await briefing.RunSequenceAsync(token);
        else Log.Error("HostessBriefingQteTask could not find HostessBriefingSequenceController in scene.");
    }
}

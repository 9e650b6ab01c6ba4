using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// Sends the player to the spot from which the safety briefing is given. The spot stays for next time.
/// </summary>
public sealed class HostessWalkToBriefingPointTask : BaseTaskSo
{
    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        await WalkToMarker.Send<HostessBriefingWalkPointObject>(
            this, run, typeof(HostessBriefingWalkPointObject), token);
    }
}

/// <summary>Where the player stands for the safety briefing.</summary>
public sealed class HostessBriefingWalkPointObject : WalkMarker
{
    /// <summary>Metres within which the player is there.</summary>
    [Authored(Min = 0.1)] float arriveDistance = 1;

    protected override bool IsNearEnough(float distance) => distance <= arriveDistance;
}

/*
 * Ends either when the watched pilot's first aid request completes or on a timeout, which itself
 * cancels the request, announces the failure and fails the task.
 */
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Requests;

namespace Sunmerra.Emergencies;

/// <summary>Times the first aid for a fainted pilot. The task keeps the score.</summary>
public sealed class PilotFirstAidCountdown : CountdownBase
{
    PilotNpc? pilot;

    public void SetPilot(PilotNpc? fainted)
    {
        // Lets go of the previous pilot first, so that one who was replaced or cleared can no
        // longer stop this countdown.
        pilot?.OnRequestCompleted -= OnPilotRequestCompleted;
        pilot = fainted;
        pilot?.OnRequestCompleted += OnPilotRequestCompleted;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SetPilot(null);
    }

    protected override void OnTimeout()
    {
        pilot?.CancelRequest(keepFainted: true);
        EventManager.Trigger(new PilotFirstAidTaskFailed(pilot));
        TaskRunner.FindInstance()?.FailFirstActiveTaskOfType(typeof(PilotFirstAidKitTask), TaskSkipReason.Timeout);
        StopCountdown(isWon: false, Glimpse);
    }

    void OnPilotRequestCompleted(PilotRequestType type)
    {
        // Other requests of the same pilot leave the countdown running.
        if (type == PilotRequestType.FirstAidKit) StopCountdown(isWon: true, Glimpse);
    }
}

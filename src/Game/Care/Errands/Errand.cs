using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>
/// A passenger calls for help, the player fetches something and hands it over. These are three tasks, which meet only
/// here: each waits for the flag of the one before.
/// </summary>
public abstract class Errand
{
    /// <summary>Who needs help.</summary>
    public NpcPassenger? AssignedPassenger { get; set; }

    /// <summary>The player has answered the call.</summary>
    public bool RequestAccepted { get; set; }

    /// <summary>The player has the thing.</summary>
    public bool ItemHeld { get; set; }

    /// <summary>The thing has been handed over.</summary>
    public bool Delivered { get; set; }

    /// <summary>Nobody called, or the call was never answered: the later steps are skipped.</summary>
    public bool CameToNothing { get; set; }

    /// <summary>What marks the passenger meanwhile; the level says how many have it.</summary>
    public abstract NpcBehavior Behavior { get; }

    public abstract SatisfactionType Score { get; }

    /// <summary>The passenger's drop point for the thing.</summary>
    public abstract ErrandRelease? TargetRelease { get; }

    /// <summary>Whether the level has nobody for it.</summary>
    public bool IsDisabled => PassengerAssignmentService.GetConfiguredBehaviorCount(Behavior) < 1;

    public virtual void Reset() =>
        (AssignedPassenger, RequestAccepted, ItemHeld, Delivered, CameToNothing) = (null, false, false, false, false);

    public Task UntilItCanBeFetched(CancellationToken token) =>
        TaskRun.Until(() => RequestAccepted || Delivered || CameToNothing, token);

    public Task UntilItCanBeGiven(CancellationToken token) =>
        TaskRun.Until(() => ItemHeld || Delivered || CameToNothing, token);

    /// <summary>The passenger is an ordinary one again, helped or not.</summary>
    public void ReleaseAssignedPassenger()
    {
        if (AssignedPassenger is { } passenger && passenger.IsAlive()) Relieve(passenger);
    }

    /// <summary>The same for one of those who were picked.</summary>
    public void Relieve(NpcPassenger passenger)
    {
        passenger.RuntimeProfile = passenger.RuntimeProfile.Without(Behavior);
        passenger.SetInTask(false);
        if (passenger.IsSitting) passenger.Serve.ReturnToIdle();
    }
}

using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>A short scene that a passenger plays with a prop. At most one run of it goes on at a time.</summary>
public abstract class Presentation : Component
{
    Routine? running;
    Tween? grabFallback;

    /// <summary>Who plays it.</summary>
    protected NpcPassenger Owner => Object.Require<NpcPassenger>();

    /// <summary>What they hold.</summary>
    protected PassengerProps Props => Object.Require<PassengerProps>();

    /// <summary>Breaks it off and leaves nothing of it behind.</summary>
    public void Cancel()
    {
        Halt();
        CleanUp();
    }

    /// <summary>Puts its props away and forgets what it was doing.</summary>
    protected abstract void CleanUp();

    /// <summary>Plays its steps, in place of any that are still going on.</summary>
    protected void Play(IEnumerator<Wait> steps)
    {
        running?.Stop();
        running = Run(steps);
    }

    /// <summary>Stops its steps and the wait for a grab.</summary>
    protected void Halt()
    {
        running?.Stop();
        grabFallback?.Kill();
    }

    /// <summary>Waits out a last pose. Somebody who sits upright blends from it into an idle.</summary>
    protected IEnumerator<Wait> Leave(StateId pose) => Owner is { IsSitting: true, IsAwaitingFixSeat: false }
        ? Owner.Anim.CrossFadeToRandomIdleFromState(pose)
        : Owner.Anim.OneCycleOf(pose);

    /// <summary>Lets a seated passenger idle, or lie in a seat that is still tipped back.</summary>
    protected void ReturnToRest()
    {
        if (!Owner.IsSitting) return;
        if (Owner.IsAwaitingFixSeat) Owner.Anim.PlayLieDown();
        else Owner.Anim.PlayIdle();
    }

    /// <summary>Ends the behaviour that was played, and frees the passenger for other tasks.</summary>
    protected void Finish(NpcBehavior behavior, bool isAtRest)
    {
        if (!isAtRest) ReturnToRest();
        Owner.RuntimeProfile = Owner.RuntimeProfile.Without(behavior);
        Owner.SetInTask(false);
    }

    /// <summary>Makes sure of a grab that the clip should announce, so that nothing stays in the air.</summary>
    protected void GrabAtTheLatest(float seconds, Action grab)
    {
        grabFallback?.Kill();
        grabFallback = After(seconds, grab).Unscaled();
    }
}

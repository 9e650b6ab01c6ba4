using Engine.Figures;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>What drinking, eating and the rest have in common: being busy, and the way back to an idle.</summary>
sealed class Consumption(Component host)
{
    /// <summary>Seconds after which a thing changes hands even if the clip never said so.</summary>
    public const float FoodGrabMomentSeconds = 4f / 3;

    Routine? returning;
    Tween? grabFallback;

    public NpcPassenger Owner => host.Object.Require<NpcPassenger>();

    public PassengerProps Props => host.Object.Require<PassengerProps>();

    public NpcAnimator Anim => Owner.Anim;

    public bool IsBusy { get; private set; }

    /// <summary>Something new is enjoyed, so the end of the last thing is no longer waited for.</summary>
    public void Begin()
    {
        returning?.Stop();
        IsBusy = true;
    }

    public void Say(ENpcSoundType line) => NpcSoundManager.Instance.TryPlayInteractionSound(line, Owner);

    public Tween After(float seconds, Action call) => host.After(seconds, call);

    public void GrabAtTheLatest(Action grab)
    {
        CancelGrab();
        grabFallback = After(FoodGrabMomentSeconds, grab).Unscaled();
    }

    public void CancelGrab() => grabFallback?.Kill();

    /// <summary>
    /// Lets a pose reach its exit time, blends to an idle and ends. A pose that another activity owns stays.
    /// </summary>
    public void ReturnFrom(StateId state, Action? then = null, float exitTime = -1)
    {
        returning?.Stop();
        if (host.IsActive && Owner is { IsSitting: true, PoseOwner: PassengerPoseOwner.None })
        {
            returning = host.Run(Return(state, exitTime, then));
            return;
        }

        then?.Invoke();
        End(applyIdlePose: true);
    }

    public void End(bool applyIdlePose)
    {
        Cancel();
        if (applyIdlePose) ApplyIdlePose();
        Owner.Object.Require<PassengerSeating>().ResetSeatLocalPose();
    }

    /// <summary>Stops waiting and leaves pose and props as they are.</summary>
    public void Cancel()
    {
        returning?.Stop();
        IsBusy = false;
    }

    public void ApplyIdlePose()
    {
        if (!Owner.IsSitting) return;
        if (Owner.PoseOwner == PassengerPoseOwner.FixSeat) Anim.PlayLieDown();
        else if (Owner.PoseOwner == PassengerPoseOwner.None || IsIn(PassengerStates.Order)) Anim.PlayIdle();
    }

    public bool IsIn(StateId state) => AnimatorHelper.IsCurrentState(Anim.Animator, state, 0);

    IEnumerator<Wait> Return(StateId state, float exitTime, Action? then)
    {
        yield return Wait.For(Anim.CrossFadeToRandomIdleFromState(state, exitTime));
        then?.Invoke();
        End(applyIdlePose: false);
    }
}

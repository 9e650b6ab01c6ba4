using System.Collections.Frozen;
using Engine.Figures;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// What drinking, eating and the rest have in common: being busy, waiting while something else needs the hands, and the
/// way back to an idle.
/// </summary>
sealed class Consumption(Component host)
{
    /// <summary>Seconds after which a thing changes hands even if the clip never said so.</summary>
    public const float FoodGrabMomentSeconds = 4f / 3;

    /// <summary>In any other pose the hands are needed for something else.</summary>
    static readonly FrozenSet<StateId> Poses =
    [
        PassengerStates.FoodGrab, PassengerStates.SandwichGrab, PassengerStates.Drink,
        PassengerStates.EatingFromPlateTransition, PassengerStates.EatingFromPlate, PassengerStates.EatingFromBowl,
        PassengerStates.EatingFromHand, PassengerStates.Napkin, PassengerStates.Pillow, PassengerStates.PillowRest,
        PassengerStates.Headphone, PassengerStates.Listen,
    ];

    Routine? returning;
    Tween? grabFallback;

    public NpcPassenger Owner => host.Object.Require<NpcPassenger>();

    public PassengerProps Props => host.Object.Require<PassengerProps>();

    public NpcAnimator Anim => Owner.Anim;

    public bool IsBusy { get; private set; }

    /// <summary>Whether they have put it aside, to pay or because they are hurt, and will go on afterwards.</summary>
    public bool IsInterrupted { get; private set; }

    /// <summary>Something new is enjoyed, so the end of the last thing is no longer waited for.</summary>
    public void Begin()
    {
        returning?.Stop();
        IsBusy = true;
        TakeUpAgain();
    }

    /// <summary>This goes on until <see cref="Stop"/>, and whoever is interrupted comes back to it.</summary>
    public void GoOnWith(StateId pose) => Anim.RestPose = pose;

    /// <summary>There is nothing left to go on with.</summary>
    public void Stop() => Anim.RestPose = null;

    /// <summary>Puts things aside as another pose begins, and takes them up with the pose that they belong to.</summary>
    public void OnPose(StateId state)
    {
        if (!IsBusy || !Anim.IsBoundFor(state)) return;
        if (Poses.Contains(state)) TakeUpAgain();
        else if (!IsInterrupted) PutAside();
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
        if (host.IsActive && !IsInterrupted && Owner is { IsSitting: true, PoseOwner: PassengerPoseOwner.None })
        {
            returning = host.Run(Return(state, exitTime, then));
            return;
        }

        then?.Invoke();
        End(applyIdlePose: true);
    }

    /// <summary>Goes back to what lasts, or to an idle. Whoever was interrupted finds back by themselves.</summary>
    public void End(bool applyIdlePose)
    {
        bool hasOwnPose = IsBusy && !IsInterrupted;
        returning?.Stop();
        IsBusy = Anim.RestPose is not null;
        if (applyIdlePose && hasOwnPose) Rest();
        else Owner.Object.Require<PassengerSeating>().ResetSeatLocalPose();
    }

    /// <summary>Stops waiting and leaves pose and props as they are.</summary>
    public void Cancel()
    {
        returning?.Stop();
        Stop();
        (IsBusy, IsInterrupted) = (false, false);
    }

    public void Rest()
    {
        if (Owner.IsSitting)
        {
            if (Owner.PoseOwner == PassengerPoseOwner.FixSeat) Anim.PlayLieDown();
            else if (Owner.PoseOwner == PassengerPoseOwner.None || IsIn(PassengerStates.Order)) Anim.PlayIdle();
        }

        Owner.Object.Require<PassengerSeating>().ResetSeatLocalPose();
    }

    public bool IsIn(StateId state) => AnimatorHelper.IsCurrentState(Anim.Animator, state, 0);

    void PutAside()
    {
        grabFallback?.Complete(); // Else it would get into the hand later, in the middle of something else.
        IsInterrupted = true;
        Props.PutAside();
    }

    void TakeUpAgain()
    {
        IsInterrupted = false;
        Props.TakeUpAgain();
    }

    IEnumerator<Wait> Return(StateId state, float exitTime, Action? then)
    {
        yield return Wait.For(Anim.CrossFadeToRandomIdleFromState(state, exitTime));
        then?.Invoke();
        End(applyIdlePose: false);
    }
}

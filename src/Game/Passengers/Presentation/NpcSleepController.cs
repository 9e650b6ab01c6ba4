using Engine.Figures;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Falling asleep in a reclined seat with a mask on, and being woken.</summary>
public sealed class NpcSleepController : Presentation
{
    /// <summary>Leans the seat back and sleeps; without the pose when another is about to lead into it.</summary>
    public void FallAsleep(bool playSleep)
    {
        Halt();
        Owner.RuntimeProfile = Owner.RuntimeProfile.With(NpcBehavior.Sleep);
        Owner.SetInTask(true);
        if (Owner.SleepKit.HasHeldSleepKit) Owner.SleepKit.WearSleepBand();
        else Owner.SleepKit.EnsureSleepBandOnHead();
        ReclineSeatForSleep();
        if (playSleep) Owner.Anim.PlaySleep();
    }

    /// <summary>Leans the seat back, unless it waits to be put upright.</summary>
    public void ReclineSeatForSleep() => Owner.SeatBack?.ReclineForSleep();

    /// <summary>Comes to while the seat rises, and raises "PassengerWokeUp" when that is over.</summary>
    public void WakeUp()
    {
        if (!Owner.IsSleeping) return;
        Owner.SeatBack?.ResetReclineForSleep(immediate: false);
        bool isLeft = Owner.IsLeftSideOfAisle;
        Owner.Anim.PlaySleepWakeup(isLeft);
        if (IsActive) Play(ComeTo(PassengerStates.SleepWakeup.For(isLeft)));
        else FinishWaking(isAtRest: false);
    }

    /// <summary>Is awake and upright at once, and raises the same event.</summary>
    public void ForceWakeUp()
    {
        if (!Owner.IsSleeping) return;
        Cancel();
        FinishWaking(isAtRest: false);
    }

    protected override void CleanUp() => Owner.SeatBack?.ResetReclineForSleep(immediate: true);

    IEnumerator<Wait> ComeTo(StateId state)
    {
        yield return Wait.For(Leave(state));
        FinishWaking(isAtRest: !Owner.IsAwaitingFixSeat);
    }

    void FinishWaking(bool isAtRest)
    {
        Owner.SleepKit.Cancel();
        Finish(NpcBehavior.Sleep, isAtRest);
        EventManager.Trigger(new PassengerWokeUp(Owner));
    }
}

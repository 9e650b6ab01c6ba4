/*
 * Fills in the sleep-kit steps of HandOutTask, which runs the task: it asks for the wanters, shows
 * the masks, calls Offer for each order served, then polls the condition from WaitForTaking.
 */
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>The player hands out sleep masks. Whoever gets one puts it on, leans back and sleeps.</summary>
public sealed class DistributeSleepKitsTask() : HandOutTask(
    OrderType.SleepKit, NpcBehavior.Sleep, SatisfactionType.GiveSleepKit, ESoundType.GiveSleepKit, Prop.SleepBandInHand)
{
    protected override string Goods => "sleep kits";

    protected override void ShowStack(bool isShown) => World.First<HandOutStack>()?.ShowSleepBandVisual(isShown);

    protected override IEnumerable<NpcPassenger> AssignWanters(TaskRun run)
    {
        // Registered before anyone is picked, so the intenders are cleared even when the run ends
        // early for want of passengers.
        run.Scope.Add(SleepingPassengerService.ClearIntenders);
        return SleepingPassengerService.AssignSleepIntenders();
    }

    /// <summary>
    /// HandOutTask checks IsReaching right after this, and brings a mask to the hand only while the
    /// grab is pending.
    /// </summary>
    protected override void Offer(TaskRun run, NpcPassenger passenger, float spokenSeconds)
    {
        passenger.SleepKit.ArmPendingSleepKit();
        passenger.SleepKit.BeginTakeSleepKitPresentation();
        passenger.Answer(ENpcSoundType.SleepKitThanks, spokenSeconds);
    }

    protected override void GiveAtOnce(NpcPassenger passenger) => passenger.Sleep.FallAsleep(playSleep: true);

    /// <summary>The next kit that is taken ends the task, whosever it is.</summary>
    protected override Func<bool> WaitForTaking(List<NpcPassenger> wanters)
    {
        // Kits taken earlier are left out; with nobody still reaching, the wait ends at once.
        var reaching = wanters.FindAll(IsReaching);
        return () => reaching.Count == 0 || !reaching.TrueForAll(IsReaching);
    }

    protected override bool IsReaching(NpcPassenger passenger) =>
        passenger.IsAlive() && passenger.SleepKit.IsGrabPending;
}

using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>Times the wait for a vomit bag, and scores it. A timeout fails whatever else the player was doing.</summary>
public sealed class VomitingCountdown : CountdownBase
{
    protected override void OnCreate() => EventManager.Subscribe<VomitResult>(result =>
    {
        StopCountdown(result.GoodVomit, LongLook);
        Book(SatisfactionType.GiveVomitBag, result.GoodVomit);
    }, WhileAlive);

    protected override void OnTimeout()
    {
        EventManager.Trigger(new VomitResult(GoodVomit: false));
        if (TaskRunner.FindInstance() is not { } runner) return;
        runner.CompleteAllActiveTasks(failed: true);

        // Where fetching and giving are tasks of their own, the second has only just begun.
        if (runner.GetActiveTaskList() is [{ TaskName: PassengerVomitTask.GiveStepLabel }, ..])
            After(Glimpse, () => runner.CompleteAllActiveTasks(failed: true)).Unscaled();
    }
}

using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>The player has a word with each of some passengers. A kind says with whom, and about what.</summary>
public abstract class PassengerDirectInteractTask : BaseTaskSo
{
    public override TaskLane Lane => TaskLane.Passenger;

    /// <summary>What the prompt on the passengers says.</summary>
    protected abstract EInteractionText SessionMode { get; }

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var points = CollectTargets().Select(passenger => passenger.Interactable).ToList();
        if (points.Count == 0)
        {
            Log.Warning($"{GetType().Name}: no passenger targets.");
            return;
        }

        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCInteractable));
        foreach (var point in points)
        {
            OpenSession(point);
            run.Scope.Add(() => point.IfAlive()?.EndDirectInteraction(SessionMode));
        }
        await run.UntilEachIsUsed(points, token);
    }

    public override void ForceComplete()
    {
        if (CurrentRun is not { } run) return;
        TaskTargets.Sweep(run.Unused.Where(point => point.IsAlive()).Reverse());
        run.Complete();
    }

    /// <summary>Who is to be spoken to.</summary>
    protected abstract IEnumerable<NpcPassenger> CollectTargets();

    /// <summary>Makes one passenger a target.</summary>
    protected virtual void OpenSession(NPCInteractable point) => point.BeginDirectInteraction(SessionMode);
}

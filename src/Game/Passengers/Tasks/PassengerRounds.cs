using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Waiting for deeds that a press begins and that the passenger takes a while to play out.</summary>
public static class PassengerRounds
{
    /// <summary>The row counts each passenger at the press; the run is complete when the last has finished.</summary>
    public static Task UntilEachHasFinished<TStarted, TFinished>(
        this TaskRun run, IReadOnlyCollection<NpcPassenger> passengers, CancellationToken token)
        where TStarted : struct, IPassengerNews
        where TFinished : struct, IPassengerNews
    {
        HashSet<NpcPassenger> untouched = [.. passengers], unfinished = [.. passengers];
        run.Require(passengers.Count);
        EventManager.Subscribe<TStarted>(started => Accept(started.Passenger), run.Scope);
        EventManager.Subscribe<TFinished>(finished =>
        {
            Accept(finished.Passenger);
            if (unfinished.Remove(finished.Passenger) && unfinished.Count == 0) run.Complete();
        }, run.Scope);
        return run.UntilDone(token);

        void Accept(NpcPassenger passenger)
        {
            if (untouched.Remove(passenger)) run.ShowProgress(passengers.Count - untouched.Count, passengers.Count);
        }
    }
}

using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>The player walks the aisle with a stack of something, and gives one to everybody who wants it.</summary>
public abstract class HandOutTask(
    OrderType order, NpcBehavior behavior, SatisfactionType score, ESoundType words, Prop piece) : BaseTaskSo
{
    /// <summary>Seconds for which the passengers keep quiet when the player's words have no length.</summary>
    const float ShortestWords = 0.15f;

    public override TaskLane Lane => TaskLane.Passenger;

    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(behavior) < 1;

    /// <summary>What is handed out, as the log calls it.</summary>
    protected abstract string Goods { get; }

    static IEnumerable<NpcPassenger> Aboard => NpcSpawner.Boarded.Where(passenger => passenger.IsAlive());

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        var wanters = AssignWanters(run).ToList();
        if (wanters.Count == 0)
        {
            Log.Warning($"{GetType().Name}: no eligible passengers for {Goods}.");
            return;
        }
        ShowStack(true);
        run.Scope.Add(() => ShowStack(false));
        run.ActivateSoft(typeof(NPCInteractable));
        run.Expect(score, wanters.Count);
        run.Require(wanters.Count);
        foreach (var passenger in wanters)
        {
            passenger.Interactable.EnableGiveMode(order, _ => HandleGive(run, passenger, instant: false));
            run.Scope.Add(() => TurnAway(passenger));
        }
        await run.UntilDone(token);
        await TaskRun.Until(WaitForTaking(wanters), token);
    }

    public override void ForceComplete()
    {
        if (CurrentRun is not { } run) return;
        foreach (var passenger in Aboard.Reverse()) HandleGive(run, passenger, instant: true);
        run.Complete();
    }

    /// <summary>Brings the stack into view, or puts it away.</summary>
    protected abstract void ShowStack(bool isShown);

    /// <summary>Picks those who want one, for the length of a run.</summary>
    protected abstract IEnumerable<NpcPassenger> AssignWanters(TaskRun run);

    /// <summary>Holds one out. The run has not counted it yet.</summary>
    /// <param name="run">The run.</param>
    /// <param name="passenger">Who reaches for it.</param>
    /// <param name="spokenSeconds">How long the player speaks.</param>
    protected abstract void Offer(TaskRun run, NpcPassenger passenger, float spokenSeconds);

    /// <summary>Whether a passenger still reaches for what is held out.</summary>
    protected abstract bool IsReaching(NpcPassenger passenger);

    /// <summary>Leaves a passenger as if they had had theirs long ago.</summary>
    protected abstract void GiveAtOnce(NpcPassenger passenger);

    /// <summary>Asked when the last has been held out; the task ends once the answer holds.</summary>
    protected abstract Func<bool> WaitForTaking(List<NpcPassenger> wanters);

    /// <summary>Lets a passenger stop asking and go back to doing nothing.</summary>
    protected static void SetFree(NpcPassenger passenger)
    {
        passenger.SetInTask(false);
        passenger.Serve.ReturnToIdle();
    }

    bool HandleGive(TaskRun run, NpcPassenger passenger, bool instant)
    {
        if (!TryEndOrder(passenger)) return false;
        passenger.HeadAim.EndOrderPresentation();
        passenger.BubbleController.HideAllBubbles();
        if (instant)
        {
            GiveAtOnce(passenger);
        }
        else
        {
            HostessPassengerAlign.AlignBesidePassenger(passenger);
            Offer(run, passenger, Speak());
            if (IsReaching(passenger))
                World.First<HandOutStack>()?.Give(passenger.Props.Show(piece, mirrored: !passenger.IsLeftSideOfAisle));
        }
        FlightScore.Current.Add(score);
        run.Count();
        return true;
    }

    float Speak()
    {
        float seconds = words.Play()?.Clip?.Length is { } length and > 0 ? length : ShortestWords;
        NpcSoundManager.Instance.ReserveVoiceChannel(seconds);
        return seconds;
    }

    void TurnAway(NpcPassenger passenger)
    {
        if (passenger.IsAlive() && TryEndOrder(passenger)) SetFree(passenger);
    }

    bool TryEndOrder(NpcPassenger passenger)
    {
        if (!passenger.HasOrder(order)) return false;
        passenger.Interactable.DisableGiveMode();
        passenger.RuntimeProfile = passenger.RuntimeProfile.Served(order).Without(behavior);
        return true;
    }
}

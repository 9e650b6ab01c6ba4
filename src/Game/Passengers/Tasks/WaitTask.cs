using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>A pause in the flow, with things that can be made to happen before and after it.</summary>
public class WaitTask : BaseTaskSo
{
    /// <summary>Seconds of the pause.</summary>
    [Authored(Min = 0)] public float WaitDuration { get; init; } = 1;

    /// <summary>Before: lets the player use objects by tapping them.</summary>
    [Authored] public bool EnableClickToObject { get; init; }

    /// <summary>Before: the passengers begin to leave.</summary>
    [Authored] public bool ReleaseNpc { get; init; }

    /// <summary>Before: the delivery box goes away.</summary>
    [Authored] public bool DestroyDelivey { get; init; }

    /// <summary>Meanwhile: the passengers can be greeted.</summary>
    [Authored] public bool Greet { get; init; }

    /// <summary>After: somebody goes to the lavatory.</summary>
    [Authored] public bool TriggerToilet { get; init; }

    /// <summary>After: whoever has had duty-free goods is ready to pay for them.</summary>
    [Authored] public bool ResetDutyFreePayment { get; init; }

    /// <summary>After: the passengers stop being targets, and those with a phone take it out.</summary>
    [Authored] public bool PreparePhone { get; init; }

    /// <summary>After: raises "ClearTasks".</summary>
    [Authored] public bool ClearTasks { get; init; }

    public override bool IsWork => false;

    /// <summary>Seconds of this run's pause.</summary>
    public virtual float GetWaitDuration() => WaitDuration;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        if (EnableClickToObject) Interactor.Instance.SetClickToObjectEnabled(true);
        if (ReleaseNpc)
        {
            var spawner = NpcSpawner.Instance;
            spawner.ChangeNpcInteractionText(EInteractionText.Goodbye);
            spawner.ReleaseNpc();
        }
        if (Greet)
        {
            World.First<IGreetedGuests>()?.OfferGreeting(run.Scope);
            run.Activate(typeof(NPCInteractable));
        }
        if (DestroyDelivey) World.First<IDeliveryBox>()?.DestroySequence();

        await Wait.Seconds(GetWaitDuration(), token);

        if (TriggerToilet) PlaneManager.Instance.GoToToilet();
        if (ResetDutyFreePayment)
            foreach (var passenger in NpcSpawner.Boarded) passenger.IfAlive()?.PaymentPoint.Open();
        if (PreparePhone) NpcSpawner.Instance.ResetNpcStates();
        if (ClearTasks) EventManager.Trigger(Consts.EventNames.ClearTasks);
    }

    public override void ForceComplete() => CurrentRun?.Dispose();
}

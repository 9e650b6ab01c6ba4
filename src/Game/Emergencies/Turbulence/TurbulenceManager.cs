using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>Shakes the cabin, hurts one passenger, and looks after them until first aid has come or not.</summary>
public sealed class TurbulenceManager : LocalSingleton<TurbulenceManager>
{
    const float RumbleFadeSeconds = 0.5f;

    /// <summary>Seconds for which the cabin shakes.</summary>
    [Authored(Min = 0)] float turbulenceDuration = 1;

    readonly Scope whileShaking = new();
    bool hasRegisteredKits;
    string chain = "";

    public bool IsShaking { get; private set; }

    /// <summary>Whether somebody waits for first aid under the countdown.</summary>
    public bool IsFirstAidPhaseActive { get; private set; }

    public NpcPassenger? InjuredPassenger { get; private set; }

    /// <summary>Shakes, and then begins the first-aid phase. With nobody to hurt, nothing happens.</summary>
    /// <param name="ofChain">The chain of tasks that ends with the emergency, and the other way round.</param>
    public void StartTurbulence(string ofChain = "")
    {
        chain = ofChain;
        StopTurbulence();
        var aboard = NpcSpawner.Boarded;
        var picked = PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.Turbulence, aboard);

        // Only one is hurt, and the others would stay busy until the landing.
        picked.ForEach(guest => guest.SetInTask(false));
        InjuredPassenger = picked.FirstOrDefault()
            ?? aboard.FirstOrDefault(guest => guest.HasBehavior(NpcBehavior.Turbulence));
        if (InjuredPassenger is null) return;

        InjuredPassenger.SetInTask(true);
        InjuredPassenger.Emergency.PlayTurbulence();
        Shake(turbulenceDuration, throughPockets: true, then: StartFirstAidPhase);
        InputLocks.Hold(whileShaking, Controls.Feet | Controls.Eyes | Controls.Hands);
        AlarmLights.Raise(whileShaking);
    }

    /// <summary>A short lurch that hurts nobody and leaves the player free.</summary>
    public void Jolt(float seconds)
    {
        if (!IsShaking) Shake(seconds, throughPockets: false, then: null);
    }

    /// <summary>Ends the shaking and frees the player. A first-aid phase goes on.</summary>
    public void StopTurbulence() => whileShaking.Dispose();

    /// <summary>Lets the kits be taken although no task asks for them, until the first-aid phase is over.</summary>
    public void EnsureFirstAidObjectsAreInteractable()
    {
        if (TaskManager.Instance.IsObjectTypeActive(typeof(FirstAidKitObject))) return;
        TaskManager.Instance.RegisterActiveTaskType(typeof(FirstAidKitObject));
        hasRegisteredKits = true;
    }

    /// <summary>Takes that back. What a task has armed stays armed.</summary>
    public void ReleaseFirstAidObjectRegistration()
    {
        if (hasRegisteredKits) TaskManager.Instance.UnregisterActiveTaskType(typeof(FirstAidKitObject));
        hasRegisteredKits = false;
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<TurbulenceFirstAidDone>(aid =>
        {
            if (aid.Success) Discharge(InjuredPassenger)?.RecoverFromFirstAid();
        }, WhileEnabled);
        EventManager.Subscribe<TurbulenceTaskFailed>(failed =>
        {
            if (Discharge(failed.Passenger ?? InjuredPassenger) is not { } patient) return;
            patient.FailFromFirstAid();
            TaskRunner.FindInstance()?.SkipOrComplete(failed: true, TaskSkipReason.Timeout, chain);

            // Forcing a step that fetches the kit has just put one into the hands.
            (Interactor.Instance.GetHeldObject() as FirstAidKitHoldable)?.TakeAway();
        }, WhileEnabled);
        EventManager.Subscribe<TaskComplete>(_ => SettleWithItsChain(), WhileEnabled);
        WhileEnabled.Add(StopTurbulence);
    }

    // Steps that were forced to their end have helped nobody, but no later one will.
    void SettleWithItsChain()
    {
        if (chain == "" || InjuredPassenger is null || TaskRunner.Instance.StepsOf(chain).Any()) return;
        StopTurbulence();
        EventManager.Trigger(new TurbulenceFirstAidDone(Success: true));
    }

    void Shake(float seconds, bool throughPockets, Action? then)
    {
        IsShaking = true;
        var shakes = World.All<TurbulenceShake>();
        shakes.ForEach(shake => shake.StartShake(throughPockets));
        var rumble = ESoundType.Turbulence.Play();
        Onlookers.Alarm(whileShaking, sight: null, bracingWithin: float.MaxValue);
        var end = After(seconds, () =>
        {
            StopTurbulence();
            then?.Invoke();
        });
        whileShaking.Add(() =>
        {
            IsShaking = false;
            end.Kill();
            rumble.FadeOutSound(RumbleFadeSeconds);
            shakes.ForEach(shake => shake.IfAlive()?.StopShake());
        });
    }

    void StartFirstAidPhase()
    {
        if (!InjuredPassenger.IsAlive())
        {
            Log.Warning("TurbulenceManager: No passenger found for turbulence accident.");
            return;
        }

        IsFirstAidPhaseActive = true;
        InjuredPassenger.Interactable.SetNeedsFirstAid(true);
        IEmergencyDisplay.Current?.ShowTurbulenceCountdown(InjuredPassenger);
        FlightScore.Current.Expect(SatisfactionType.TurbulenceFirstAid, 1);
    }

    /// <summary>Ends the phase, and answers who plays the patient's reaction.</summary>
    NpcEmergencyController? Discharge(NpcPassenger? patient)
    {
        (IsFirstAidPhaseActive, InjuredPassenger) = (false, null);
        ReleaseFirstAidObjectRegistration();
        if (!patient.IsAlive()) return null;
        patient.Interactable.SetNeedsFirstAid(false);
        patient.SetInTask(false);
        return patient.Emergency;
    }

    // Nothing here calls what follows.

    /// <summary>A task has taken it back in the manager's place.</summary>
    public void NotifyTaskReleasedFirstAidRegistration() => hasRegisteredKits = false;
}

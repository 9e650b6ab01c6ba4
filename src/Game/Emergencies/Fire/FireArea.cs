using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>A place that can burn. Its flames go out one after another.</summary>
public sealed class FireArea : Component
{
    const float ShortestFade = 0.01f;

    /// <summary>The flames, in the order in which they go out.</summary>
    [Authored] List<SceneObject> fireSpots = [];

    /// <summary>What catches fire, if it is not there all along. It stays.</summary>
    [Authored] SceneObject? fuel;

    /// <summary>Rises while there are flames.</summary>
    [Authored] Particles? smoke;

    /// <summary>Rises when they are gone.</summary>
    [Authored] Particles? steam;

    /// <summary>Metres within which passengers clutch their armrests.</summary>
    [Authored(Min = 0)] float frightDistance = 2.2f;

    readonly Scope whileAblaze = new();
    Tween? deferredFade;

    /// <summary>True from ignition until it is put out or given up.</summary>
    public bool IsOnFire { get; private set; }

    /// <summary>The chain of tasks that ends with the fire, and the other way round.</summary>
    public string Chain { get; private set; } = "";

    /// <summary>Where the extinguisher is used.</summary>
    [Child] public FirePointRelease FirePoint { get; private set; } = null!;

    public IReadOnlyList<SceneObject> FireSpots => fireSpots;

    /// <summary>Lights every flame and starts the countdown.</summary>
    public void StartFire(string ofChain = "")
    {
        Chain = ofChain;
        Object.SetActive(true);
        whileAblaze.Dispose();
        IsOnFire = true;
        IEmergencyDisplay.Current?.ShowFireCountdown(this);
        FlightScore.Current.Expect(SatisfactionType.ExtinguishFire, 1);

        fuel?.SetActive(true);
        fireSpots.ForEach(flame => flame.SetActive(true));
        ApplyProgress(0);
        smoke?.Play();
        AtmosphereVariantSequencer.Start(ESoundType.FireCrackling);
        var alarm = ESoundType.SmokeAlarm.Play();
        AlarmLights.Raise(whileAblaze);
        Onlookers.Alarm(whileAblaze, FirePoint.Object, frightDistance, isDangerous: true);
        whileAblaze.Add(() =>
        {
            deferredFade?.Kill();
            alarm.StopSound();
            AtmosphereVariantSequencer.Stop(ESoundType.FireCrackling, immediate: !IsActive);
        });
    }

    /// <summary>Shrinks the flames, from all at 0 to none at 1.</summary>
    public void OnExtinguishProgress(float progress)
    {
        if (IsOnFire || deferredFade is { IsRunning: true }) ApplyProgress(progress);
    }

    /// <summary>Puts the fire out, if there is one, and says whether that was the player's doing.</summary>
    public void Extinguish(bool success)
    {
        if (!IsOnFire) return;
        IsOnFire = false;
        GoOut();
        EventManager.Trigger(new FireExtinguished(success));
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<FireTaskFailed>(failed =>
        {
            if (failed.DeferVisualExtinguish && failed.FireArea == this) DieDown(failed.RemainingCountdownSeconds);
        }, WhileEnabled);
        EventManager.Subscribe<TaskComplete>(ended =>
        {
            if (ended.Outcome != TaskOutcome.Failed) SettleWithItsChain();
        }, WhileEnabled);
        WhileEnabled.Add(whileAblaze.Dispose);
    }

    // Steps that were forced to their end have put nothing out, but no later one will.
    void SettleWithItsChain()
    {
        if (IsOnFire && Chain != "" && !TaskRunner.Instance.StepsOf(Chain).Any(PutsItOut)) Extinguish(success: true);
    }

    static bool PutsItOut(BaseTaskSo step) =>
        step is PassengerFireEmergencyTask || step.ReleaseAreaTypeName == nameof(FirePointRelease);

    void DieDown(float seconds)
    {
        if (!IsOnFire) return;
        IsOnFire = false;
        FirePoint.Dispose();
        deferredFade = Tween.Progress(this, MathF.Max(ShortestFade, seconds), ApplyProgress)
            .Eased(Ease.Linear).OnComplete(GoOut);
    }

    void GoOut()
    {
        whileAblaze.Dispose();
        fireSpots.ForEach(flame => flame.SetActive(false));
        smoke?.Stop();
        steam?.Play();
    }

    void ApplyProgress(float progress)
    {
        for (int index = 0; index < fireSpots.Count; index++)
            fireSpots[index].LocalScale = new(1 - Maths.Clamp01(progress * fireSpots.Count - index));
    }
}

using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>Puts out a fire that the player has not put out in time.</summary>
public sealed class CeilingEmergencyExtinguisher : Component
{
    /// <summary>The areas that it covers; without any, all.</summary>
    [Authored] List<FireArea> assignedFireAreas = [];

    /// <summary>The spray.</summary>
    [Authored] Particles extinguisherParticle = null!;

    /// <summary>Seconds that it needs.</summary>
    [Authored(Min = 2, Max = 3)] float extinguishingDelay = 2.5f;

    Tween? spraying;

    public bool IsSpraying => extinguisherParticle.IsEmitting;

    protected override void OnCreate() => EventManager.Subscribe<FireTaskFailed>(failed =>
    {
        if (failed is { DeferVisualExtinguish: false, FireArea: { } area } && Covers(area)) Spray(area);
    }, WhileAlive);

    bool Covers(FireArea area) => assignedFireAreas.Count == 0 || assignedFireAreas.Contains(area);

    void Spray(FireArea area)
    {
        extinguisherParticle.Play();
        if (spraying is { IsRunning: true }) return;
        var hiss = ESoundType.FireExtinguisher.Play();
        spraying = Tween.Progress(this, extinguishingDelay, area.OnExtinguishProgress).Eased(Ease.Linear)
            .OnKilled(() => hiss.StopSound())
            .OnComplete(() =>
            {
                hiss.FadeOutSound(0.25f);
                extinguisherParticle.Stop();
                area.Extinguish(success: false);
                TaskRunner.FindInstance()?.SkipOrComplete(failed: true, TaskSkipReason.Timeout, area.Chain);

                // Forcing a step that fetches an extinguisher has just put one into the hands.
                (Interactor.Instance.GetHeldObject() as FireExtinguisherHoldable)?.TakeAway();
            });
    }
}

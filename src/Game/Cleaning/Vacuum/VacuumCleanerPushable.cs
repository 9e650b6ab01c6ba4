using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Cleaning;

/// <summary>The running vacuum cleaner. Each time that it is put away, it scores what has been cleaned since.</summary>
public sealed class VacuumCleanerPushable : PushableObject
{
    const float SlowedWalk = 0.7f;

    /// <summary>What works while it runs.</summary>
    [Authored] VacuumEffects? vacuumEffects;

    /// <summary>Shown anew on every release.</summary>
    [Authored] SceneObject? sparkEffects;

    /// <summary>Degrees below the horizon at which the view is held.</summary>
    [Authored] float pushCameraPitch = 60;

    /// <summary>Seconds in which the player turns to the work.</summary>
    [Authored(Min = 0)] float pushAlignDuration = 0.5f;

    /// <summary>Degrees that the player may still look up.</summary>
    [Authored(Min = 0)] float pushCameraPitchFreeLook = 20;

    Scope? running;
    int givenSatisfaction;

    protected override Vector3 FrontLocalAxis => -Vector3.UnitZ;

    protected override bool UsesWorkDirection => true;

    protected override bool PlaysCartPushLoopSound => false;

    public override void Push()
    {
        if (IsBeingPushed) return;
        base.Push();
        running = new Scope();
        StartMotor(running);
        if (ObjectManager.Instance.FirstPersonController is { } player) BendOver(player, running);
    }

    public override void StopPush()
    {
        base.StopPush();
        running?.Dispose();
    }

    public override void Release()
    {
        base.Release();
        sparkEffects?.SetActive(false);
        sparkEffects?.SetActive(true);
        Pay();
    }

    protected override void OnDisable()
    {
        running?.Dispose();
        base.OnDisable();
    }

    void StartMotor(Scope until)
    {
        if (vacuumEffects is null) Log.Warning("vacuumEffects is missing");
        vacuumEffects?.StartVacuumEffect();
        until.Add(() => vacuumEffects.IfAlive()?.StopVacuumEffect());

        var start = ESoundType.VacuumCleanerStart.Play();
        var loop = SoundManager.Instance
            .PlaySoundDelayed(ESoundType.VacuumCleanerLoop, ESoundType.VacuumCleanerStart.ClipLength());
        until.Add(() =>
        {
            start.StopSound();
            loop.StopSound();
            ESoundType.VacuumCleanerStop.Play();
        });
    }

    void BendOver(FirstPersonController player, Scope until)
    {
        player.MoveSpeedMultiplier = SlowedWalk;
        player.BeginForcedCameraPitch(pushCameraPitch, pushAlignDuration, pushCameraPitchFreeLook);
        var facing = CharacterRotationOverride
            ?? Rotations.Look(Object.Rotation.Turn(FrontLocalAxis).FlatDirection(-Vector3.UnitZ));
        var turn = player.Object.TweenRotation(facing, pushAlignDuration).Eased(Ease.Linear);
        until.Add(() =>
        {
            turn.Kill();
            player.MoveSpeedMultiplier = 1;
            player.EndForcedCameraPitch();
        });
    }

    void Pay()
    {
        int total = SatisfactionManager.Instance.GetSatisfactionValue(SatisfactionType.VacuumCleaning);
        int due = Maths.RoundToInt(VacuumDirtCoverage.PayoutCoverage01 * total) - givenSatisfaction;
        if (due <= 0) return;
        FlightScore.Current.AddAmount(due, SatisfactionType.VacuumCleaning);
        givenSatisfaction += due;
    }
}

/// <summary>Where the pushed vacuum cleaner is put away.</summary>
public sealed class VacuumCleanerPushableRelease : ReleaseAreaGrid
{
    bool autoReleaseArmed = true;

    protected override Vector3 DockedFrontAxis => -Vector3.UnitZ;

    protected override bool AllowsAutoRelease => autoReleaseArmed;

    /// <summary>Says whether coming near is enough, or only offers the release button.</summary>
    public void SetAutoReleaseArmed(bool armed) => autoReleaseArmed = armed;
}

using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>The extinguisher in the hands. It sprays while the release button is kept down at a fire.</summary>
public sealed class FireExtinguisherHoldable : EmergencyHoldable
{
    /// <summary>The jet.</summary>
    [Authored] Particles foamParticle = null!;

    /// <summary>What is squeezed.</summary>
    [Authored] SceneObject lever = null!;

    /// <summary>The hose as it hangs on the bottle.</summary>
    [Authored] SceneObject stowedHose = null!;

    /// <summary>The hose as it is held; it points at the aim target.</summary>
    [Authored] SceneObject aimedHose = null!;

    /// <summary>What the nozzle points at.</summary>
    [Authored] SceneObject ikTarget = null!;

    /// <summary>Degrees by which the lever goes down.</summary>
    [Authored] float squeezeAngle = -16;

    /// <summary>Seconds that this takes.</summary>
    [Authored(Min = 0)] float squeezeDuration = 0.25f;

    /// <summary>Metres that the aim can stray to either side.</summary>
    [Authored(Min = 0)] float ikMaxDistance = 1;

    /// <summary>Metres of aim for a pixel of the mouse.</summary>
    [Authored(Min = 0)] float deltaSensitivity = 0.01f;

    /// <summary>Seconds in which the hiss dies away.</summary>
    [Authored(Min = 0)] float extinguisherSoundFadeOutDuration = 0.25f;

    readonly Scope whileSpraying = new();
    Vector3 aimAtRest;
    Vector2 aimOffset;

    /// <summary>Where it belongs.</summary>
    public FireExtinguisherHolderRelease? Holder { get; internal set; }

    public bool IsSpraying => foamParticle.IsEmitting;

    public override Sprite? GetInteractionHoldIconOverride() =>
        IconLibrarySo.Get(GameIconId.FireExtinguisher, IconVariant.White);

    public override void Hold()
    {
        base.Hold();
        ShowHose(isAimed: true);
    }

    public override void Release()
    {
        base.Release();
        whileSpraying.Dispose();
        ShowHose(isAimed: false);
    }

    /// <summary>One that has a holder is back in it, ready for the next fire.</summary>
    protected override void PutAway()
    {
        if (!Holder.IsAlive())
        {
            base.PutAway();
            return;
        }

        Holder.ClearOccupancyForReuse();
        Holder.Dock(Object);
        Release();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        aimAtRest = ikTarget.LocalPosition;
        Aim(Vector2.Zero);
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.ExtinguishingStarted, Spray, WhileEnabled);
        EventManager.Subscribe(Consts.EventNames.ExtinguishingStopped, whileSpraying.Dispose, WhileEnabled);
        EventManager.Subscribe<FireTaskFailed>(_ => TakeAway(), WhileEnabled);
        EventManager.Subscribe<FireExtinguished>(fire =>
        {
            // It may have been taken while the ceiling was spraying.
            if (!fire.Success) TakeAway();
        }, WhileEnabled);
        WhileEnabled.Add(whileSpraying.Dispose);
    }

    void Spray()
    {
        if (!IsHeld || IsSpraying) return;
        foamParticle.Play();
        Squeeze(squeezeAngle);
        var hiss = ESoundType.FireExtinguisher.Play();
        var button = ReleaseButton.Instance.HoldProgressBehavior;
        button?.OnPointerDeltaChanged += Sway;
        whileSpraying.Add(() =>
        {
            button?.OnPointerDeltaChanged -= Sway;
            hiss.FadeOutSound(extinguisherSoundFadeOutDuration);
            if (!this.IsAlive()) return;
            foamParticle.Stop();
            Squeeze(0);
            Aim(Vector2.Zero);
        });
    }

    void Sway(Vector2 delta) => Aim(aimOffset + delta * deltaSensitivity);

    void Aim(Vector2 offset)
    {
        aimOffset = offset;
        ikTarget.LocalPosition = aimAtRest + Vector3.Clamp(
            new(offset.X, offset.Y, offset.Y),
            ikMaxDistance * new Vector3(-1, -0.2f, -0.4f), ikMaxDistance * new Vector3(1, 0.4f, 0.4f));
        aimedHose.LocalRotation = Rotations.Look(ikTarget.LocalPosition - aimedHose.LocalPosition);
    }

    void Squeeze(float degrees)
    {
        Tween.KillAll(lever);
        lever.TweenLocalEuler(new(degrees, 0, 0), squeezeDuration);
    }

    void ShowHose(bool isAimed)
    {
        aimedHose.SetActive(isAimed);
        stowedHose.SetActive(!isAimed);
    }
}

/// <summary>The extinguisher as a supply. It hangs itself into a holder, from which it is taken as it is.</summary>
public sealed class FireExtinguisherObject() : EmergencyStock(ItemType.FireExtinguisher)
{
    public override void PlaceToNextRelease(bool instant)
    {
        base.PlaceToNextRelease(instant);
        (Place as FireExtinguisherHolderRelease)?.Adopt(Object.Require<FireExtinguisherHoldable>());
    }
}

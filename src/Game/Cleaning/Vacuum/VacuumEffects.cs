using Engine.Bodies;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Cleaning;

/// <summary>A piece in the vacuum cleaner's drum, which shows once one of its sort has been sucked in.</summary>
[Authored]
public sealed class VacuumEffectData
{
    public VacuumObjectTypes VacuumObjectType { get; init; }

    public SceneObject? TrashObject { get; init; }
}

/// <summary>All that works in a running vacuum cleaner. It lies beside the trigger that is its suction.</summary>
public sealed class VacuumEffects : Component
{
    const float SpinSeconds = 0.25f;

    /// <summary>Spins while it runs.</summary>
    [Authored] SceneObject vacuumRotater = null!;

    /// <summary>The pieces in the drum that have not been shown yet.</summary>
    [Authored] List<VacuumEffectData> vacuumEffectDatas = [];

    /// <summary>Carries the brush, and is active while it runs.</summary>
    [Authored] SceneObject painter = null!;

    /// <summary>What lies in the drum once it has stopped.</summary>
    [Authored] SceneObject? finalTrashes;

    /// <summary>The draught, active while it runs.</summary>
    [Authored] List<SceneObject> objectParticles = [];

    [Child(".")] Shape suction = null!;

    readonly List<ShapeHit> passed = [];
    SceneObject? vacuumTrashParent;
    Tween? spin;
    Vector3 lastPlace;

    /// <summary>Where loose pieces fly to.</summary>
    [Authored] public SceneObject VacuumTarget { get; private set; } = null!;

    public void StartVacuumEffect()
    {
        SetRunning(true);
        spin = Tween.Value(this, 0, -360, SpinSeconds, angle => vacuumRotater.LocalEuler = new(0, angle, 0))
            .Eased(Ease.Linear).Looped(Tween.Forever);
    }

    public void StopVacuumEffect() => SetRunning(false);

    /// <summary>Shows one more piece of a sort in the drum, if there is one.</summary>
    public void ActivateTrashObject(VacuumObjectTypes type)
    {
        if (vacuumEffectDatas.Find(data => data.VacuumObjectType == type) is not { } piece) return;
        piece.TrashObject?.SetActive(true);
        vacuumEffectDatas.Remove(piece);
    }

    protected override void OnCreate()
    {
        vacuumTrashParent = vacuumEffectDatas.Find(data => data.TrashObject is not null)?.TrashObject!.Parent;
        suction.Enabled = false;
        suction.Entered += Suck;
    }

    /// <summary>In a slow frame the suction gets past things without having touched them.</summary>
    protected override void LateStep()
    {
        var (from, way) = (lastPlace, suction.Bounds.Center - lastPlace);
        lastPlace = suction.Bounds.Center;
        if (!suction.Enabled || way.Length() < suction.Bounds.Extents.X) return;
        Shapes.CastBox(new Ray(from, way.Normalized()), suction.Bounds.Extents, Quaternion.Identity, way.Length(), passed,
            Layer.Interactable);
        foreach (var hit in passed) Suck(hit.Shape);
    }

    void Suck(Shape touched) => touched.Object.Get<ITriggerable>()?.OnTriggeredEnter(this);

    void SetRunning(bool isRunning)
    {
        spin?.Kill();
        suction.Enabled = isRunning;
        painter.SetActive(isRunning);
        objectParticles.ForEach(draught => draught.SetActive(isRunning));
        vacuumTrashParent?.SetActive(isRunning);
        finalTrashes?.SetActive(!isRunning);
    }
}

public enum VacuumObjectTypes
{
    Cup,
    Paper,
    LemonCan,
    OrangeCan,
    Nuts,
}

/// <summary>A loose piece on the floor, which flies into a vacuum cleaner that comes near.</summary>
public sealed class VacuumTrashObject : Component, ITriggerable
{
    const float AbsorbDuration = 0.5f, AbsorbSpinDuration = 0.3f;

    /// <summary>What the drum shows for it.</summary>
    [Authored] VacuumObjectTypes vacuumObjectType;

    bool isConsumed;

    public void OnTriggeredEnter(object? sender)
    {
        if (isConsumed || sender is not VacuumEffects absorber) return;
        isConsumed = true;
        ESoundType.CollectTrash.Play();

        // It travels with the machine, which would otherwise be a metre further on when the piece arrives.
        Object.SetParent(absorber.VacuumTarget, keepWorldPose: true);
        Object.TweenScale(0, AbsorbDuration).Eased(Ease.InQuad);
        Object.TweenRotation(Quaternion.Identity, AbsorbSpinDuration).Eased(Ease.InQuad);
        Object.TweenLocalMove(Vector3.Zero, AbsorbDuration).Eased(Ease.InQuad).OnComplete(() =>
        {
            absorber.ActivateTrashObject(vacuumObjectType);
            Object.Destroy();
        });
    }

    public void OnTriggeredExit() { }

    public void OnTriggered() { }
}

using Sunmerra.Cabin;

namespace Sunmerra.Cleaning;

/// <summary>The vacuum cleaner in its locker. Carried into the aisle, it becomes the one that is pushed.</summary>
public sealed class VacuumCleanerHoldable : HoldableObject
{
    const float DoorDuration = 0.25f, OpenYaw = 90;

    /// <summary>How many objects of the dirt are switched on in a frame.</summary>
    [Authored(Min = 1)] int dirtyObjectActivationsPerFrame = 4;

    /// <summary>What all the dirt lies under; inactive until a flight needs it.</summary>
    [Authored] SceneObject? dirtyObject;

    /// <summary>The locker's door.</summary>
    [Authored] SceneObject? doorTransform;

    [Child(".")] VacuumCleanerPushable vacuumCleanerPushable = null!;

    Routine? activation;
    bool isFullyActivated;

    public override bool IsCarriedFarAhead => true;

    /// <summary>Brings the dirt out, a few objects in each frame.</summary>
    public void ActivateDirtyAreas()
    {
        if (dirtyObject is null || isFullyActivated) return;
        activation?.Stop();
        activation = Run(Activate(dirtyObject));
    }

    public override void Initialize()
    {
        base.Initialize();
        (vacuumCleanerPushable.Enabled, Enabled) = (false, true);
        TurnDoor(OpenYaw);
        ActivateDirtyAreas();
    }

    public override void Release()
    {
        base.Release();
        (vacuumCleanerPushable.Enabled, Enabled) = (true, false);
        TurnDoor(0);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        vacuumCleanerPushable.Enabled = false;
    }

    void TurnDoor(float yaw)
    {
        if (doorTransform is not { } door) return;
        Tween.KillAll(door);
        door.TweenLocalRotation(Rotations.Yaw(yaw), DoorDuration).Eased(Ease.OutQuad);
    }

    IEnumerator<Wait> Activate(SceneObject root)
    {
        List<SceneObject> parentsFirst = [.. root.Children];
        for (int index = 0; index < parentsFirst.Count; index++) parentsFirst.AddRange(parentsFirst[index].Children);
        parentsFirst.ForEach(part => part.SetActive(false));
        root.SetActive(true);

        foreach (var batch in parentsFirst.Chunk(dirtyObjectActivationsPerFrame))
        {
            foreach (var part in batch) part.SetActive(true);
            yield return Wait.NextFrame();
        }
        isFullyActivated = true;
    }
}

/// <summary>Where the carried vacuum cleaner is put down.</summary>
public sealed class VacuumCleanerHoldableRelease : ReleaseAreaGrid
{
    protected override Vector3 DockedFrontAxis => -Vector3.UnitZ;
}

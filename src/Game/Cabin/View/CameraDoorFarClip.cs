using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Shortens how far its camera sees while every cabin door is shut.</summary>
public sealed class CameraDoorFarClip : Component
{
    /// <summary>Metres that it sees in the sealed cabin.</summary>
    [Authored(Min = 1)] float sealedFarClip = 50;

    [Child(".")] Camera virtualCamera = null!;

    float openFarClip;

    protected override void OnCreate() => openFarClip = virtualCamera.FarClip;

    protected override void OnEnable()
    {
        DoorObject.OnDoorStateChanged += Apply;
        WhileEnabled.Add(() => DoorObject.OnDoorStateChanged -= Apply);
        Apply(null);
    }

    void Apply(DoorObject? changed)
    {
        var doors = ObjectManager.InstanceIfExists?.GetObjectsOfType<DoorObject>() ?? [];
        var isSealed = doors.Count > 0 && !doors.Exists(door => door.IsOpen);
        virtualCamera.FarClip = isSealed ? sealedFarClip : openFarClip;
    }
}

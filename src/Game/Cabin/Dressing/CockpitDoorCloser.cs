namespace Sunmerra.Cabin;

/// <summary>If their door was left open at the gate, the pilots pull it shut once the aircraft's door is.</summary>
public sealed class CockpitDoorCloser : Component
{
    [Child(".")] AlwaysDoorObject cockpitDoor = null!;

    protected override void OnEnable()
    {
        DoorObject.OnDoorStateChanged += Follow;
        WhileEnabled.Add(() => DoorObject.OnDoorStateChanged -= Follow);
    }

    void Follow(DoorObject aircraftDoor)
    {
        if (!aircraftDoor.IsOpen && cockpitDoor.IsOpen) cockpitDoor.Interact();
    }
}

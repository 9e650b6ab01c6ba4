namespace Sunmerra.Cabin;

/// <summary>The pilots leave their door open at the gate, and pull it shut once the aircraft's door is.</summary>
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

namespace Sunmerra.Cabin;

/// <summary>If their door was left open at the gate, the pilots pull it shut once the aircraft's door is.</summary>
public sealed class CockpitDoorCloser : Component
{
    /// <summary>Metres from the door at which a visitor has left.</summary>
    const float LeftDistance = 2.5f;

    [Child(".")] AlwaysDoorObject cockpitDoor = null!;

    int holders;
    Routine? holding;

    bool HasVisitorLeft => ObjectManager.Instance.FirstPersonController is not { } player
        || Ground.Distance(player.Object.Position, Object.Position) > LeftDistance;

    /// <summary>Opens the door for somebody who is needed inside. It shuts again once they have walked away.</summary>
    public void HoldOpen(Scope scope)
    {
        holders++;
        scope.Add(() => holders--);
        holding?.Stop();
        holding = Run(StayOpen());
    }

    protected override void OnEnable()
    {
        DoorObject.OnDoorStateChanged += Follow;
        WhileEnabled.Add(() => DoorObject.OnDoorStateChanged -= Follow);
    }

    IEnumerator<Wait> StayOpen()
    {
        yield return Wait.Until(() => cockpitDoor.IsInteractable());
        if (!cockpitDoor.IsOpen) cockpitDoor.Interact();
        yield return Wait.Until(() => holders == 0 && HasVisitorLeft && cockpitDoor.IsInteractable());
        if (cockpitDoor.IsOpen) cockpitDoor.Interact();
    }

    void Follow(DoorObject aircraftDoor)
    {
        if (!aircraftDoor.IsOpen && cockpitDoor.IsOpen) cockpitDoor.Interact();
    }
}

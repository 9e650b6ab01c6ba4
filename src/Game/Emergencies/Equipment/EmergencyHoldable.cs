using Sunmerra.Cabin;

namespace Sunmerra.Emergencies;

/// <summary>Emergency equipment in the player's hands.</summary>
public abstract class EmergencyHoldable : HoldableObject, IAdGrantPart
{
    /// <summary>Whether it was made for the hands, and has no place to go back to.</summary>
    public bool IsClone { get; private set; }

    public void OnGranted() => IsClone = true;

    /// <summary>Takes it out of the hands without using it.</summary>
    public void TakeAway()
    {
        if (!IsHeld) return;
        Interactor.InstanceIfExists?.ForceClear(this, triggerRelease: false);
        PutAway();
    }

    /// <summary>Does away with it.</summary>
    protected virtual void PutAway()
    {
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
        Object.Destroy();
    }
}

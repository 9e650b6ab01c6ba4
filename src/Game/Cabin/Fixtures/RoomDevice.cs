namespace Sunmerra.Cabin;

/// <summary>A thing in the character's room that opens a screen, and can be used again when that closes.</summary>
public abstract class RoomDevice : InteractableObject
{
    bool isInUse;

    /// <summary>Once armed it needs no task.</summary>
    public override bool IsInteractable() => IsInteractionAvailable && IsRegistered;

    /// <summary>Marks it and lets the player use it again.</summary>
    public void RearmInteraction() => SetTaskTargetAvailable(true);

    public override void Interact()
    {
        // Whoever ends all tasks at once uses them all, and two screens would show through each other.
        if (!IsInteractable() || World.All<RoomDevice>().Any(device => device.isInUse)) return;
        base.Interact();
        OpenScreen();
    }

    /// <summary>Raises the event on which its screen opens.</summary>
    protected abstract void OpenScreen();

    /// <summary>Its screen has opened or closed.</summary>
    protected void SetInUse(bool inUse)
    {
        isInUse = inUse;
        if (!inUse) RearmInteraction();
    }
}

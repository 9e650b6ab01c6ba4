namespace Sunmerra.Interaction;

/// <summary>A thing in the character's room that opens a screen, and can be used again when that closes.</summary>
public abstract class RoomDevice : InteractableObject
{
    /// <summary>Once armed it needs no task.</summary>
    public override bool IsInteractable() =>
        IsInteractionAvailable && ObjectManager.InstanceIfExists?.IsObjectActive(this) == true;

    public void RearmInteraction() => SetTaskTargetAvailable(true);

    public override void Interact()
    {
        if (!IsInteractable()) return;
        base.Interact();
        OpenScreen();
    }

    protected abstract void OpenScreen();
}

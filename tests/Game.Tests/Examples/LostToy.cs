using Sunmerra.Cabin;

namespace Tests.Examples;

/// <summary>A toy that lies in the aisle until the player picks it up.</summary>
public sealed class LostToy : InteractableObject
{
    public override void Interact()
    {
        base.Interact();
        Object.SetActive(false);
    }
}

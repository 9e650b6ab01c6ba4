namespace Sunmerra.Cabin;

/// <summary>Clears collectables away.</summary>
public sealed class CollectionStrategy : IInteractionStrategy
{
    public bool CanHandle(BaseObject target) => target is ICollectable;

    public void OnPrimaryAction(BaseObject target, InteractionContext context) => ((ICollectable)target).Collect();
}

/// <summary>Uses whatever is used with one press.</summary>
public sealed class SimpleInteractionStrategy : IInteractionStrategy
{
    public bool CanHandle(BaseObject target) => target is InteractableObject;

    public void OnPrimaryAction(BaseObject target, InteractionContext context) => ((IInteractable)target).Interact();
}

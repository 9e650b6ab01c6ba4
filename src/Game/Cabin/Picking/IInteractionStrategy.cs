namespace Sunmerra.Cabin;

/// <summary>One way of dealing with a target: holding, pushing, collecting or simply using it.</summary>
public interface IInteractionStrategy
{
    bool CanHandle(BaseObject target);

    /// <summary>Take, push, collect, use.</summary>
    void OnPrimaryAction(BaseObject target, InteractionContext context);

    /// <summary>Put down, give, let go.</summary>
    void OnSecondaryAction(BaseObject target, InteractionContext context)
    {
    }

    /// <summary>Whether the target lights up under the crosshair.</summary>
    bool Highlights(BaseObject target) => true;

    /// <summary>Forgets the target, with or without running its release.</summary>
    void ForceClear(BaseObject target, InteractionContext context, bool triggerRelease)
    {
    }
}

namespace Sunmerra.Cabin;

/// <summary>What the strategies know of the player.</summary>
/// <param name="HandsAnchor">Carries held items before the eyes.</param>
/// <param name="HandsAnchorStable">Carries those that do not tilt with the view.</param>
/// <param name="Pusher">What pushed objects follow.</param>
/// <param name="MaxHeldItems">How many items the hands take.</param>
/// <param name="OnHoldingChanged">Told whether something is held or pushed, whenever that may have changed.</param>
public sealed record InteractionContext(
    SceneObject HandsAnchor,
    SceneObject HandsAnchorStable,
    SceneObject Pusher,
    int MaxHeldItems,
    Action<bool> OnHoldingChanged);

namespace Sunmerra.Cabin;

/// <summary>Lights up under the crosshair.</summary>
public interface IHighlightable
{
    void SetHighlighted(bool highlighted);
}

/// <summary>Names its action on the button.</summary>
public interface IInteractableWithText
{
    string GetInteractionText();
}

/// <summary>Is used with one press.</summary>
public interface IInteractable
{
    void Interact();
}

/// <summary>Is cleared away with one press.</summary>
public interface ICollectable
{
    void Collect();
}

/// <summary>Can be let go of.</summary>
public interface IReleasable
{
    void Release();
}

/// <summary>Can be taken into the hands.</summary>
public interface IHoldable : IReleasable
{
    void Hold();
}

/// <summary>Can be pushed along.</summary>
public interface IPushable : IReleasable
{
    void Push();

    void StopPush();
}

/// <summary>Is used by keeping the button down for a while.</summary>
public interface IHoldToInteract
{
    bool RequiresHold { get; }

    float HoldDurationSeconds { get; }

    void OnHoldToInteractStarted();

    void OnHoldToInteractEnded(bool completed);
}

/// <summary>A person who stands in for a release area: what is given to them goes there.</summary>
public interface IServingProxy : IInteractable
{
    /// <summary>The area that they stand in for now, if any.</summary>
    ReleaseAreaGrid? GetServingArea();
}

/// <summary>A supply that may take a moment to produce what a passenger has asked for.</summary>
public interface IDeliverableSource
{
    /// <summary>Puts a new item into the player's empty hands, and answers whether it is there.</summary>
    /// <param name="deliverTarget">Where it is to go next, if that is known.</param>
    Task<bool> TrySpawnDeliverableIntoHandsAsync(SceneObject? deliverTarget);
}

/// <summary>Who wins when a click could mean several objects.</summary>
public enum TapPreference
{
    /// <summary>Stock on a cart: before everything, and taken even with full hands.</summary>
    First,
    Normal,

    /// <summary>The cart under that stock.</summary>
    Last,
}

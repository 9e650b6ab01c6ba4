namespace Sunmerra.Cabin;

/// <summary>A marked place to which a task sends the player.</summary>
public abstract class WalkMarker : BaseObject
{
    /// <summary>What shows the place on the floor.</summary>
    [Authored] SceneObject? particle;

    SceneObject? walker;

    /// <summary>Whether the walker has come near enough.</summary>
    public bool IsArrived { get; private set; }

    /// <summary>Whether somebody is registered, arrived or not.</summary>
    protected bool HasWalker => walker is not null;

    /// <summary>Shows the place and waits for somebody to come.</summary>
    public virtual void RegisterWalking(SceneObject walkingTransform)
    {
        (walker, IsArrived) = (walkingTransform, false);
        particle?.SetActive(true);
    }

    /// <summary>Stops waiting.</summary>
    public virtual void UnregisterWalking()
    {
        walker = null;
        particle?.SetActive(false);
    }

    /// <summary>Whether so many metres count as being there.</summary>
    protected abstract bool IsNearEnough(float distance);

    /// <summary>Called once when the walker has come.</summary>
    protected virtual void OnArrival() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        particle?.SetActive(false);
    }

    protected override void Step()
    {
        if (IsArrived || !walker.IsAlive() || !IsNearEnough(Vector3.Distance(walker.Position, Object.Position)))
            return;

        IsArrived = true;
        DisableIndicator();
        particle?.SetActive(false);
        OnArrival();
    }
}

namespace Sunmerra.Cabin;

/// <summary>A plain mark on the floor. Reaching it can open the way on and close the way back.</summary>
public sealed class WalkPointObject : WalkMarker
{
    /// <summary>Removed on arrival.</summary>
    [Authored] SceneObject? closedPlane;

    /// <summary>Switched on when the closed plane goes.</summary>
    [Authored] SceneObject? collider;

    protected override bool IsNearEnough(float distance) => distance < 1;

    protected override void OnStart() => collider?.SetActive(false);

    protected override void OnArrival()
    {
        if (!closedPlane.IsAlive())
            return;
        closedPlane.Destroy();
        collider?.SetActive(true);
    }
}

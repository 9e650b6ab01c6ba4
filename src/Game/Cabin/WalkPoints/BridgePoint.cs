namespace Sunmerra.Cabin;

/// <summary>A mark on the boarding bridge, which is closed to the player at all other times.</summary>
public sealed class BridgePoint : WalkMarker
{
    /// <summary>What keeps the player off the bridge.</summary>
    [Authored] SceneObject? collider;

    /// <inheritdoc/>
    public override void RegisterWalking(SceneObject walkingTransform)
    {
        base.RegisterWalking(walkingTransform);
        collider?.SetActive(false);
    }

    /// <inheritdoc/>
    public override void UnregisterWalking()
    {
        base.UnregisterWalking();
        collider?.SetActive(true);
    }

    protected override bool IsNearEnough(float distance) => distance < 3;
}

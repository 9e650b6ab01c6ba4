using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>
/// The crosshair picks through walls. So a thing that stands by one takes its own shapes, and those of what lies on
/// it, off the interactable layer for as long as the player is on the other side.
/// </summary>
public sealed class ShutAwayByWalls : Component
{
    /// <summary>The point of it that has to be in sight.</summary>
    [Authored] Vector3 middle;

    readonly List<SceneObject> withdrawn = [];
    bool isShutAway;

    protected override void LateStep() =>
        ShutAway(Camera.Main is { } camera && Partitions.LieBetween(camera.Object.Position, Object.ToWorld(middle)));

    protected override void OnDisable() => ShutAway(false);

    void ShutAway(bool isBehindWall)
    {
        if (isBehindWall == isShutAway) return;
        isShutAway = isBehindWall;
        if (isShutAway) Withdraw(Object);
        else Restore();
    }

    void Withdraw(SceneObject part)
    {
        if (part.Layer == Layer.Interactable)
        {
            part.Layer = Layer.NoCollision;
            withdrawn.Add(part);
        }
        foreach (var child in part.Children) Withdraw(child);
    }

    void Restore()
    {
        foreach (var part in withdrawn) part.IfAlive()?.Layer = Layer.Interactable;
        withdrawn.Clear();
    }
}

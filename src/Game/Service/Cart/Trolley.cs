using Engine.Bodies;
using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>
/// A cart for the aisle. It is solid while it stands, but never to the player who has just let go of it.
/// </summary>
public abstract class Trolley : PushableObject
{
    /// <summary>Keeps the player out of it while it stands: a shape on a child of its own.</summary>
    [Authored] Shape? blockCollider;

    protected override bool UsesWorkDirection => true;

    /// <summary>Makes it an obstacle, or none.</summary>
    public void SetBlockCollider(bool solid) => blockCollider?.Object.SetActive(solid);

    public override void Push()
    {
        base.Push();
        SetBlockCollider(false);
    }

    public override void StopPush()
    {
        base.StopPush();
        SetBlockCollider(true);
        StartReleasePassThrough(blockCollider);
    }
}

using Engine.Bodies;
using Engine.Picture;

namespace Sunmerra.Service;

/// <summary>Gives stock a shape that is easy to aim at.</summary>
public static class CartServiceStockColliderUtil
{
    static readonly Vector3 EmptySize = new(0.45f, 0.35f, 0.45f), LeastSize = new(0.35f, 0.25f, 0.35f);

    /// <summary>Fits a shape only where none was authored: on a narrow trolley fitted ones would overlap.</summary>
    public static void EnsurePickupShape(SceneObject root)
    {
        if (root.Get<Shape>() is null) FitPickupCollider(root);
    }

    /// <summary>Fits a solid box to all that is drawn below an object.</summary>
    public static void FitPickupCollider(SceneObject root)
    {
        var box = root.Get<BoxShape>() ?? root.Add<BoxShape>();
        var drawn = Drawn.BoundsOf(root);
        (box.Center, box.Size) = drawn.IsEmpty
            ? (Vector3.Zero, EmptySize)
            : (root.ToLocal(drawn.Center),
                Vector3.Max(LeastSize, Vector3.Abs(root.ToLocalDirection(drawn.Size) / root.WorldScale)));
        (box.IsTrigger, box.Enabled) = (false, true);
    }
}

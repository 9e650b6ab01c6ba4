using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>Moves a single supply onto a galley grid, which stays free for more.</summary>
public static class ServiceItemAutoPlacer
{
    /// <summary>The class of release area with a name, if there is one.</summary>
    public static Type? ResolveGridType(string? typeName) =>
        string.IsNullOrWhiteSpace(typeName) ? null : World.Current.Types.Named(typeName, typeof(ReleaseAreaGrid));

    /// <summary>False, and nothing moves, when the cabin has no grid of that class.</summary>
    public static bool PlaceToGalleyGrid(SceneObject mover, Type? gridType, int sameTypeIndex, bool instant)
    {
        var grids = gridType is null ? [] : ObjectManager.Instance.GetObjectsOfType(gridType);
        if (grids.Count == 0 || grids[Math.Clamp(sameTypeIndex, 0, grids.Count - 1)] is not ReleaseAreaGrid grid)
            return false;

        var rotation = grid.ForceRotate ? grid.Object.Rotation : Quaternion.Identity;
        Tween.KillAll(mover);
        var scale = mover.WorldScale;
        mover.SetParent(grid.Object.Parent);
        // A shelf that is stowed is drawn smaller, and what is put on it must be too.
        mover.LocalScale = scale;
        if (instant) mover.SetPose(grid.Object.Position, rotation);
        else DeliveryPlacementUtil.Hop(mover, grid.Object.Position, rotation);
        return true;
    }
}

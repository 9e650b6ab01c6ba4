namespace Sunmerra.Cabin;

/// <summary>Remembers which supplies have reached their place.</summary>
public static class DeliveryPlacementUtil
{
    /// <summary>Whether a thing has been placed, or lies in a release area. Nothing needs no placing.</summary>
    public static bool IsAlreadyAtRelease(SceneObject? thing) =>
        thing is null || thing.Get<Placed>() is not null || thing.GetInParents<ReleaseAreaGrid>() is not null;

    public static void MarkPlaced(SceneObject thing)
    {
        if (thing.Get<Placed>() is null) thing.Add<Placed>();
    }

    /// <summary>Puts a box in the stead of its grid, which is used up.</summary>
    public static void FinalizeServiceBoxPlacement(SceneObject box, ReleaseAreaGrid grid, Vector3 position)
    {
        Tween.KillAll(box);
        box.SetParent(grid.GetReleasedParent() == grid.Object ? grid.Object.Parent : grid.GetReleasedParent());
        (box.Position, box.LocalScale, box.LocalRotation) = (position, Vector3.One, Quaternion.Identity);
        grid.Object.Destroy();
        MarkPlaced(box);
    }

    /// <summary>Lets a thing hop to a place, turning on its way down.</summary>
    public static Tween Hop(SceneObject thing, Vector3 to, Quaternion rotation)
    {
        const float HalfSeconds = 0.2f;
        return new Sequence(thing)
            .Append(thing.TweenMove((thing.Position + to) / 2 + Vector3.UnitY, HalfSeconds).Eased(Ease.OutQuad))
            .Append(thing.TweenMove(to, HalfSeconds).Eased(Ease.InQuad))
            .Join(thing.TweenRotation(rotation, HalfSeconds).Eased(Ease.InQuad));
    }

    sealed class Placed : Component;
}

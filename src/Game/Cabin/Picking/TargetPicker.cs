using Engine.Bodies;
using Engine.Figures;
using Engine.Interface;

namespace Sunmerra.Cabin;

/// <summary>
/// Finds the cabin object that a line of sight, or a place, means. Things hide nothing, but the cabin's partitions do.
/// </summary>
[Authored]
public sealed class TargetPicker
{
    const float OriginOverlapRadius = 0.02f;

    /// <summary>Metres around chest, neck and hair that are somebody's body.</summary>
    const float BodyRadius = 0.2f;

    readonly List<ShapeHit> hits = [];
    readonly List<Shape> touched = [];

    /// <summary>The layers on which targets are sought.</summary>
    public Layer InteractableLayers { get; init; } = Layer.Interactable;

    /// <summary>Layers on which no target is sought after all. The game names none.</summary>
    public Layer BlockingLayers { get; init; }

    /// <summary>Metres around the line that are searched when nothing lies on it; 0 turns this off.</summary>
    [Authored(Min = 0, Max = 1)] public float AimAssistRadius { get; init; } = 0.25f;

    Layer Layers => InteractableLayers & ~BlockingLayers;

    /// <summary>
    /// The target on a line, else the one closest beside it, else the one that the line begins in, else what is marked over
    /// somebody's head on it.
    /// </summary>
    public BaseObject? Pick(Ray ray, float reach, Interactor hands, bool isTap) =>
        BestOfCast(ray, 0, reach, hands, isTap)
        ?? (AimAssistRadius > 0 ? BestOfCast(ray, AimAssistRadius, reach, hands, isTap) : null)
        ?? AroundOrigin(ray, hands)
        ?? MarkedOverSomebody(ray, reach);

    /// <summary>The nearest cart in sight that may be pushed, and its squared distance along the floor.</summary>
    public (PushableObject? Cart, float Squared) NearestPushable(
        Vector3 place, Vector3 eyes, float radius, BaseObject? except)
    {
        (PushableObject? Cart, float Squared) nearest = (null, float.MaxValue);
        Shapes.OverlapSphere(place, radius, touched, Layers);
        foreach (var shape in touched)
        {
            if (OwnerOf(shape) is not PushableObject { IsTakenByProximity: true } cart) continue;
            if (cart == except || !cart.IsInteractable()) continue;
            float squared = (shape.Bounds.Center - place).Flat().LengthSquared();
            if (squared < nearest.Squared && !Partitions.LieBetween(eyes, TopOf(shape))) nearest = (cart, squared);
        }
        return nearest;
    }

    BaseObject? BestOfCast(Ray ray, float radius, float reach, Interactor hands, bool isTap)
    {
        Shapes.CastSphere(ray, radius, MathF.Max(0, reach - radius), hits, Layers);
        (BaseObject? Target, TapPreference Rank, float Score) best = default;
        foreach (var hit in hits)
        {
            if (hit.Distance <= 0 || OwnerOf(hit.Shape) is not { } target) continue;

            var rank = isTap ? target.TapPreference : TapPreference.Normal;
            if (!IsAcceptable(target, hit.Shape, hands))
            {
                if (target != hands.Pushing) continue;
                rank = TapPreference.Last;
            }

            float score = radius > 0 ? DistanceFromLine(ray, hit.Point) : hit.Distance;
            var isBetter = best.Target is null || rank < best.Rank || (rank == best.Rank && score < best.Score);
            if (isBetter && !Partitions.LieBetween(ray.Origin, hit.Point)) best = (target, rank, score);
        }
        return best.Target;
    }

    BaseObject? AroundOrigin(Ray ray, Interactor hands)
    {
        (BaseObject? Target, float Score) best = (null, float.MaxValue);
        Shapes.OverlapSphere(ray.Origin, OriginOverlapRadius, touched, Layers);
        foreach (var shape in touched)
        {
            if (OwnerOf(shape) is not { } target || !IsAcceptable(target, shape, hands)) continue;
            float score = DistanceFromLine(ray, shape.Bounds.Center);
            if (score < best.Score) best = (target, score);
        }
        return best.Target;
    }

    /// <summary>Their cup or belt: whoever sees its sign over somebody looks at them first.</summary>
    static BaseObject? MarkedOverSomebody(Ray ray, float reach)
    {
        (BaseObject? Target, float Distance) nearest = (null, reach);
        foreach (var marker in Roster<Marker>.Members)
        {
            if (!marker.Whose.IsAlive() || marker.Whose.Object == marker.Object || marker.IsBehindSomebody) continue;
            if (marker.Object.Get<BaseObject>() is not { Enabled: true } target || !target.IsInteractable()) continue;
            var body = marker.Whose;
            foreach (var place in (ReadOnlySpan<Vector3>)[body.PlaceOf(Bone.Chest), body.PlaceOf(Bone.Head), body.OverHead])
            {
                float distance = Vector3.Dot(place - ray.Origin, ray.Direction);
                if (distance > 0 && distance < nearest.Distance && DistanceFromLine(ray, place) < BodyRadius
                    && !Partitions.LieBetween(ray.Origin, place))
                    nearest = (target, distance);
            }
        }
        return nearest.Target;
    }

    static Vector3 TopOf(Shape shape) => shape.Bounds.Center with { Y = shape.Bounds.Max.Y };

    static bool IsAcceptable(BaseObject target, Shape shape, Interactor hands) =>
        target.IsInteractable() || hands.Qualifies(shape.Object.GetInParents<ReleaseAreaGrid>());

    /// <summary>The first enabled cabin object on a shape's object or above it.</summary>
    static BaseObject? OwnerOf(Shape shape)
    {
        for (var level = shape.Object; level is not null; level = level.Parent)
            for (int index = 0; index < level.Components.Count; index++)
                if (level.Components[index] is BaseObject { Enabled: true } owner)
                    return owner;
        return null;
    }

    static float DistanceFromLine(Ray ray, Vector3 point) => Vector3.Cross(point - ray.Origin, ray.Direction).Length();
}

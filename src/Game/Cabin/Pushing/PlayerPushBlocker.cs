using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>Shortens the player's steps so that what is pushed does not roll into the cabin's walls.</summary>
public sealed class PlayerPushBlocker : Component
{
    const float LeastHalfExtent = 0.05f;
    const float LeastMove = 0.0001f;

    /// <summary>The layers that count as obstacles.</summary>
    [Authored] Layer blockingLayers = Layer.Default | Layer.PushStop;

    /// <summary>Metres that the box keeps above the floor.</summary>
    [Authored(Min = 0)] float groundClearance = 0.15f;

    /// <summary>Metres that it looks beyond a step.</summary>
    [Authored(Min = 0)] float skinWidth = 0.05f;

    /// <summary>
    /// The share of the cart's width that counts: carts are as wide as the aisle and would rub the seats.
    /// </summary>
    [Authored(Min = 0.1, Max = 1)] float lateralScale = 0.6f;

    /// <summary>How squarely a surface must face the cart to stop it: 1 only head-on, 0 even when grazed.</summary>
    [Authored(Min = 0, Max = 1)] float minBlockDot = 0.35f;

    /// <summary>Log what shortens a step, to find invisible obstacles.</summary>
    [Authored] bool logBlockedHits;

    readonly List<ShapeHit> hits = [];
    readonly List<Shape> overlaps = [];
    Shape? lastLogged;

    /// <summary>The box of the present push, if any.</summary>
    public PushBlockVolume? ActiveVolume { get; private set; }

    /// <summary>The part of a step that the cart can follow. Its height is left alone.</summary>
    public Vector3 FilterMove(Vector3 move)
    {
        if (ActiveVolume is not { } volume || !volume.Pushable.IsAlive()) return move;
        var step = move.Flat();
        if (volume.Pushable.PredictFollowTarget(Vector3.Zero) is not { } start) return move;
        if (volume.Pushable.PredictFollowTarget(step) is not { } end) return move;
        var roll = (end - start).Flat();
        if (roll.Length() < LeastMove) return move;

        var box = BoxAt(start with { Y = volume.Pushable.Object.Position.Y }, volume);
        step = Escape(step, box, volume.Pushable);
        step = Sweep(step, roll, box, volume.Pushable);

        // Pulling it back is always allowed: a cart wedged in a corner would otherwise hold the player there for good.
        float back = -Vector3.Dot(move, volume.Direction);
        if (back > 0) step -= volume.Direction * (back + Vector3.Dot(step, volume.Direction));
        return step with { Y = move.Y };
    }

    protected override void OnEnable() => PushableObject.OnPushStateChanged(OnPushStateChanged, WhileEnabled);

    protected override void OnDisable() => ActiveVolume = null;

    void OnPushStateChanged(PushableObject cart, bool isPushed)
    {
        if (isPushed) ActiveVolume = cart.GetPushBlockVolume();
        else if (cart == ActiveVolume?.Pushable) ActiveVolume = null;
    }

    Box BoxAt(Vector3 pivot, PushBlockVolume volume)
    {
        (var half, var offset) = (volume.HalfExtents, volume.CenterOffset);
        half.X = MathF.Max(LeastHalfExtent, half.X * lateralScale);
        float tooLow = groundClearance - (offset.Y - half.Y);
        if (tooLow > 0)
        {
            half.Y = MathF.Max(LeastHalfExtent, half.Y - tooLow / 2);
            offset.Y = groundClearance + half.Y;
        }

        var rotation = Rotations.Look(volume.Direction);
        return new(pivot + rotation.Turn(offset), half, rotation);
    }

    /// <summary>A cart that stands in something already may move out of it, but no deeper.</summary>
    Vector3 Escape(Vector3 step, Box box, PushableObject cart)
    {
        Shapes.OverlapBox(box.Center, box.Half, box.Rotation, overlaps, blockingLayers);
        foreach (var obstacle in overlaps)
        {
            var away = (box.Center - obstacle.Bounds.Center).FlatDirection();
            if (IsOwn(obstacle, cart) || Vector3.Dot(step, away) >= 0) continue;
            step -= away * Vector3.Dot(step, away);
            if (IsWorthLogging(obstacle)) Log.Info($"[PushBlock] INSIDE: {Describe(obstacle)}");
        }
        return step;
    }

    Vector3 Sweep(Vector3 step, Vector3 roll, Box box, PushableObject cart)
    {
        Vector3 heading = Vector3.Normalize(roll);
        Shapes.CastBox(
            new(box.Center, heading), box.Half, box.Rotation, roll.Length() + skinWidth, hits, blockingLayers);
        foreach (var hit in hits)
        {
            var normal = hit.Normal.FlatDirection();
            if (hit.Distance <= 0 || IsOwn(hit.Shape, cart)) continue;
            if (-Vector3.Dot(heading, normal) < minBlockDot || Vector3.Dot(step, normal) >= 0) continue;
            step -= normal * Vector3.Dot(step, normal);
            if (IsWorthLogging(hit.Shape))
                Log.Info($"[PushBlock] {Describe(hit.Shape)} | dist={hit.Distance:F2} | trigger={hit.Shape.IsTrigger}");
        }
        return step;
    }

    bool IsOwn(Shape shape, PushableObject cart) => shape.Object.IsInside(cart.Object) || shape.Object.IsInside(Object);

    bool IsWorthLogging(Shape obstacle)
    {
        bool isNews = logBlockedHits && obstacle != lastLogged;
        lastLogged = obstacle;
        return isNews;
    }

    static string Describe(Shape obstacle) => $"{obstacle.Object.Path} | layer={obstacle.Object.Layer}";

    readonly record struct Box(Vector3 Center, Vector3 Half, Quaternion Rotation);
}

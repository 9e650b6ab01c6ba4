using Engine.Bodies;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>A cabin object that rolls ahead of the player while it is pushed.</summary>
public class PushableObject : BaseObject, IPushable
{
    /// <summary>Seconds in which it rolls into a parking place.</summary>
    const float ParkSeconds = 0.5f;

    /// <summary>Metres in a frame from which the wheels are heard.</summary>
    const float AudibleMove = 0.01f;

    static readonly Color Blue = Color.Hex(0x1F78C0);

    /// <summary>How tightly it follows: twice this share of the way in a second.</summary>
    [Authored(Min = 0)] float moveSpeed = 5;

    /// <summary>Metres that it keeps from the pusher. Without a work direction, positive is towards the tail.</summary>
    [Authored] float followDistance = 2;

    /// <summary>Without a work direction: change sides on every release.</summary>
    [Authored] bool reverseOnRelease;

    /// <summary>Metres that the pusher must go from it before it is solid again.</summary>
    [Authored(Min = 0)] float releaseClearDistance = 3;

    /// <summary>Where the box comes from that keeps it out of walls.</summary>
    [Authored] EPushBlockSource pushBlockSource;

    /// <summary>Metres added to the measured box, ahead and behind.</summary>
    [Authored(Min = 0)] float pushBlockForwardPadding;

    /// <summary>Half the width, height and length of the manual box.</summary>
    [Authored] Vector3 pushBlockHalfExtents = new(0.4f, 0.6f, 0.75f);

    /// <summary>The middle of the manual box.</summary>
    [Authored] Vector3 pushBlockCenterOffset = new(0, 0.6f, 0);

    /// <summary>Where the pusher's right hand lies on it, if a hand is to be seen there.</summary>
    [Authored] public HandPlace? Bar { get; private set; }

    readonly SoundLoop wheels = new(ESoundType.CartPush);
    SceneObject? pusher;
    Vector3 lastPusherPosition;
    Vector3 pushStart;
    Shape? passable;
    (bool IsMeasured, Bounds? Box) footprint;

    /// <summary>Raised when a push starts.</summary>
    public event Action? OnPush;

    /// <summary>Raised when the player lets go.</summary>
    public event Action? OnStopPush;

    public bool IsBeingPushed { get; private set; }

    /// <summary>The level direction of travel, fixed when the push began.</summary>
    public Vector3 WorkDirection { get; private set; }

    /// <summary>The facing that the area in which it was last put down asks of the player.</summary>
    public Quaternion? CharacterRotationOverride { get; private set; }

    /// <summary>Whether a player with free hands takes hold of it by walking up to it.</summary>
    public virtual bool IsTakenByProximity => true;

    /// <summary>Where its pusher stands, looking along <see cref="PushFacing"/>.</summary>
    public Vector3 PlaceToPush => Object.Position - PushAxis * MathF.Abs(followDistance);

    public Quaternion PushFacing => Rotations.Look(PushAxis);

    protected override Color HighlightColor => Blue;

    protected override EInteractionText DefaultText => EInteractionText.Push;

    /// <summary>Its front, in its own space.</summary>
    protected virtual Vector3 FrontLocalAxis => Vector3.UnitZ;

    /// <summary>Whether it travels the way it faces; otherwise it only follows along the cabin.</summary>
    protected virtual bool UsesWorkDirection => false;

    protected virtual bool FollowsAisleRail => UsesWorkDirection;

    protected virtual bool PlaysCartPushLoopSound => true;

    Vector3 PushAxis => UsesWorkDirection
        ? Object.Rotation.Turn(FrontLocalAxis).FlatDirection(Vector3.UnitZ)
        : followDistance >= 0 ? -Vector3.UnitZ : Vector3.UnitZ;

    /// <summary>Listens to the start (true) and the end of every push.</summary>
    public static void OnPushStateChanged(Action<PushableObject, bool> listener, Scope until)
    {
        var notices = World.Local<Notices>();
        notices.PushStateChanged += listener;
        until.Add(() => notices.PushStateChanged -= listener);
    }

    public override void Initialize()
    {
        base.Initialize();
        SetShapeEnabled(true);
    }

    /// <summary>Starts a push.</summary>
    public virtual void Push()
    {
        if (IsBeingPushed) return;
        DisableIndicator();
        SetPushed(true);
        ClickBrake();
        OnPush?.Invoke();
    }

    /// <summary>Ends a push. It cannot be aimed at until a task arms it again.</summary>
    public virtual void StopPush()
    {
        if (!IsBeingPushed) return;
        DisableIndicator();
        SetShapeEnabled(false);
        SetPushed(false);
        ClickBrake();
        OnStopPush?.Invoke();
    }

    /// <summary>Ends a push by parking.</summary>
    public virtual void Release()
    {
        StopPush();
        if (reverseOnRelease && !UsesWorkDirection) followDistance = -followDistance;
    }

    /// <summary>Names whom it follows, and fixes its line of travel.</summary>
    public void SetPusher(SceneObject newPusher)
    {
        (pusher, lastPusherPosition) = (newPusher, newPusher.Position);
        (WorkDirection, pushStart) = (PushAxis, Object.Position);
    }

    public void SetReleaseCharacterRotation(Quaternion? rotation) => CharacterRotationOverride = rotation;

    /// <summary>Where it would head if its pusher made a move; none while it is not pushed.</summary>
    public Vector3? PredictFollowTarget(Vector3 pusherMove)
    {
        if (!IsBeingPushed || !pusher.IsAlive()) return null;
        var place = pusher.Position + pusherMove;
        if (!UsesWorkDirection) return Object.Position with { Z = place.Z - followDistance };

        float along = Vector3.Dot(place - pushStart, WorkDirection) + MathF.Abs(followDistance);
        var target = pushStart + WorkDirection * along;
        return FollowsAisleRail ? AisleRail.Constrain(Object.Position, target, place) : target;
    }

    /// <summary>The box that keeps it out of walls, if it has one.</summary>
    public PushBlockVolume? GetPushBlockVolume()
    {
        PushBlockVolume? volume = pushBlockSource switch
        {
            EPushBlockSource.Manual => new(this, PushAxis, pushBlockHalfExtents, pushBlockCenterOffset),
            EPushBlockSource.AutoBounds when MeasureOnce() is { } box =>
                new(this, PushAxis, box.Size / 2 + Vector3.UnitZ * pushBlockForwardPadding, box.Center),
            _ => null,
        };
        return volume is { HalfExtents: { X: > 0, Y: > 0, Z: > 0 } } ? volume : null;
    }

    /// <summary>Rolls into a parking place.</summary>
    public Tween RollTo(Vector3 place, Quaternion facing)
    {
        var (from, turn) = (Object.Position, Object.Rotation);
        var corner = CornerOnTheWay(from, place);
        var (first, second) = (Vector3.Distance(from, corner), Vector3.Distance(corner, place));
        return Tween.Progress(this, ParkSeconds, share =>
        {
            float way = share * (first + second);
            Object.Position = way < first
                ? Vector3.Lerp(from, corner, way / first)
                : Vector3.Lerp(corner, place, second > 0 ? (way - first) / second : 1);
            Object.Rotation = Quaternion.Slerp(turn, facing, share);
        }).Eased(Ease.Linear);
    }

    /// <summary>
    /// Lets the pusher walk through a solid shape until they are clear of it, so that it traps nobody.
    /// </summary>
    protected void StartReleasePassThrough(Shape? solid)
    {
        passable = solid;
        solid?.IsTrigger = pusher.IsAlive();
    }

    /// <summary>Where it turns on its way into a parking place. By itself it goes straight.</summary>
    protected virtual Vector3 CornerOnTheWay(Vector3 from, Vector3 place) => place;

    protected override void OnDisable()
    {
        if (IsBeingPushed) SetPushed(false);
    }

    protected override void Step()
    {
        if (passable is not null) WatchClearance(passable);
        if (PredictFollowTarget(Vector3.Zero) is not { } target) return;

        var move = (target - Object.Position).Flat() * MathF.Min(1, moveSpeed * Clock.Delta * 2);
        if (move.LengthSquared() > 1e-10f) Object.Position += move;

        wheels.Set(PlaysCartPushLoopSound && Vector3.Distance(pusher!.Position, lastPusherPosition) > AudibleMove);
        lastPusherPosition = pusher!.Position;
    }

    void ClickBrake()
    {
        if (PlaysCartPushLoopSound) ESoundType.Push.Play();
    }

    void SetPushed(bool isPushed)
    {
        IsBeingPushed = isPushed;
        wheels.Set(false);
        World.Local<Notices>().PushStateChanged?.Invoke(this, isPushed);
    }

    void WatchClearance(Shape solid)
    {
        if (solid.IsAlive() && pusher.IsAlive()
            && Ground.Distance(pusher.Position, solid.Object.Position) < releaseClearDistance)
            return;
        solid.IsTrigger = false;
        passable = null;
    }

    Bounds? MeasureOnce()
    {
        if (footprint.IsMeasured) return footprint.Box;
        footprint = (true, Footprint.Measure(Object, PushAxis));
        if (footprint.Box is null)
            Log.Warning($"PushableObject '{Object.Name}': footprint could not be measured, push collision volume off.");
        return footprint.Box;
    }

    sealed class Notices
    {
        public Action<PushableObject, bool>? PushStateChanged;
    }
}

/// <summary>Keeps a pushed cart on the rail of the aisle in which its pusher walks.</summary>
static class AisleRail
{
    const float AisleAlignTolerance = 0.05f;

    /// <summary>Where a cart may go that wants to reach a target.</summary>
    public static Vector3 Constrain(Vector3 cart, Vector3 target, Vector3 pusher)
    {
        if (MovementRestrictionZone.All.Count == 0) return target;
        if (MovementRestrictionZone.At(pusher) is not { } zone)
        {
            // Between the seats it stays in the aisle, though its pusher steps aside in the galley.
            return target with { X = MovementRestrictionZone.At(cart)?.RailX ?? pusher.X };
        }

        bool isInOtherAisle = MathF.Abs(cart.X - zone.RailX) > AisleAlignTolerance
            && MovementRestrictionZone.At(cart) is { } other
            && other != zone && (other.Aisle is null || other.Aisle != zone.Aisle);
        return isInOtherAisle ? cart with { Y = target.Y } : target with { X = zone.RailX };
    }
}

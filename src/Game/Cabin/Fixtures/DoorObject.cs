using Engine.Bodies;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The aircraft's door. It starts open, and slides out of its frame and along the fuselage.</summary>
public sealed class DoorObject : Fixture
{
    /// <summary>Its local z while it waits to be closed.</summary>
    const float HalfClosedZ = 16;

    /// <summary>Where it stands when it is out of its frame but not yet slid aside.</summary>
    static readonly Vector3 PushedOut = new(-2.621f, 1.039f, 15.15f);

    /// <summary>Its local place when closed.</summary>
    [Authored] Vector3 closePosition = new(-2.3f, 1.039f, 15.067f);

    /// <summary>The action button's icons.</summary>
    [Authored] Sprite? holdIconWhileOpen, holdIconWhileClosed;

    /// <summary>Seconds into a movement from which passengers may walk, though the door may still be moving.</summary>
    [Authored(Min = 0)] float passableAfterSeconds = 1.5f;

    /// <summary>The handle; at rest it is locked.</summary>
    [Authored] ModelPart doorHandle = null!;

    /// <summary>Bars the doorway from the moment that the door is to be closed.</summary>
    [Authored] Shape doorColliderObject = null!;

    /// <summary>Raised when a door begins to open, and when one has closed.</summary>
    public static event Action<DoorObject> OnDoorStateChanged
    {
        add => World.Local<Notices>().StateChanged += value;
        remove => World.Local<Notices>().StateChanged -= value;
    }

    /// <summary>Open or opening; it changes when a movement begins.</summary>
    public bool IsOpen { get; private set; } = true;

    /// <summary>Moving, and not yet passable.</summary>
    public bool IsAnimating { get; private set; }

    protected override bool GlowsWhileWaiting => true;

    protected override bool IsSoundInvokingByManual => true;

    // Despite their names, the first is the sound of closing and the second that of opening.
    protected override ESoundType DefaultPrimarySound => ESoundType.PlaneDoorOpen;

    protected override ESoundType DefaultSecondarySound => ESoundType.PlaneDoorClose;

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = true;
        InteractionText = IsOpen ? EInteractionText.Close : EInteractionText.Open;
        if (!IsOpen) return;
        HalfClose();
        doorColliderObject.Enabled = true;
    }

    public override Sprite? GetInteractionHoldIconOverride() => IsOpen ? holdIconWhileOpen : holdIconWhileClosed;

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        Tween.KillAll(Object);
        IsAnimating = true;
        var movement = IsOpen ? Closing() : Opening();
        movement.CallAt(Math.Min(passableAfterSeconds, movement.Duration), () => IsAnimating = false);
        IsOpen = !IsOpen;
        if (IsOpen) AnnounceState();
        else movement.OnComplete(AnnounceState);
        base.Interact();
    }

    /// <summary>Closes an open door at once and without a sound.</summary>
    public void CloseDoor()
    {
        if (!IsOpen) return;
        Tween.KillAll(Object);
        Object.LocalPosition = closePosition;
        doorHandle.MoveTo(0);
        IsOpen = IsAnimating = false;
        IsInteractionAvailable = true;
        InteractionText = EInteractionText.Open;
        doorColliderObject.Enabled = true;
        AnnounceState();
    }

    /// <summary>Waits until the doorway is passable or shut; if the door stands still, not at all.</summary>
    public async Task WaitUntilSettledAsync(CancellationToken token)
    {
        if (IsAnimating) await Wait.Until(() => !IsAnimating, token);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        doorHandle.MoveTo(1);
    }

    /// <summary>Brings its edge into the doorway, where the player can see what to pull.</summary>
    void HalfClose()
    {
        Tween.KillAll(Object, complete: true);
        IsAnimating = true;
        Object.TweenLocalMove(Object.LocalPosition with { Z = HalfClosedZ }, 0.25f)
            .OnComplete(() => IsAnimating = false);
    }

    Sequence Closing()
    {
        PlayPrimarySound();
        return new Sequence(this)
            .Append(Object.TweenLocalMove(Object.LocalPosition - Vector3.UnitZ, 1.5f))
            .Append(Object.TweenLocalMove(closePosition, 1.25f).Eased(Ease.OutCubic))
            .Append(doorHandle.TweenTo(0, 1));
    }

    Sequence Opening()
    {
        PlaySecondarySound();
        doorColliderObject.Enabled = false;
        return new Sequence(this)
            .Append(Object.TweenLocalMove(PushedOut, 1.5f).Eased(Ease.OutCubic))
            .Append(Object.TweenLocalMove(PushedOut + Vector3.UnitZ, 1.5f))
            .Append(doorHandle.TweenTo(1, 1));
    }

    void AnnounceState() => World.Local<Notices>().StateChanged?.Invoke(this);

    sealed class Notices
    {
        public Action<DoorObject>? StateChanged;
    }
}

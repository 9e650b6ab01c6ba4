using Engine.Bodies;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>How an ordinary door opens: by sliding its object, or by blending a model's part along its way.</summary>
public enum DoorOpenMode { SlideLocal, BlendShape }

/// <summary>An ordinary door, which the player may open and close whatever the tasks are.</summary>
public sealed class AlwaysDoorObject : InteractableObject
{
    /// <summary>Whether it is open when the scene starts.</summary>
    [Authored] bool startOpen;

    /// <summary>The action button's icons.</summary>
    [Authored] Sprite? holdIconWhileOpen, holdIconWhileClosed;

    /// <summary>Bars the way unless the door is open or opening.</summary>
    [Authored] Shape? doorColliderObject;

    /// <summary>Which of the two movements below it makes.</summary>
    [Authored] DoorOpenMode openMode;

    /// <summary>Sliding: from the closed place to the open one.</summary>
    [Authored] Vector3 openLocalOffset = -Vector3.UnitX;

    /// <summary>Blending: the part that moves.</summary>
    [Authored] ModelPart? blendShapeRenderer;

    /// <summary>Blending: whether the two values below run to 1 rather than to 100.</summary>
    [Authored] bool blendShapeValuesAreNormalized01 = true;

    /// <summary>Blending: how far along its way the part is when closed and when open.</summary>
    [Authored] float closedBlendShapeValue, openBlendShapeValue = 1;

    /// <summary>Seconds of one movement.</summary>
    [Authored(Min = 0)] float moveDuration = 1.25f;

    Vector3 closedLocalPosition;

    public bool IsOpen { get; private set; }

    bool CanMove => IsInteractionAvailable && IsRegistered;

    protected override ESoundType DefaultPrimarySound => ESoundType.PlaneDoorOpen;

    protected override ESoundType DefaultSecondarySound => ESoundType.PlaneDoorClose;

    public override void Initialize()
    {
        base.Initialize();
        Tween.KillAll(this);
        Settle(IsOpen);
    }

    /// <summary>It keeps out of a lesson's way, since the key that ends the lesson would also open it.</summary>
    public override bool IsInteractable() => CanMove && TutorialManager.InstanceIfExists is not { IsIdle: false };

    public override Sprite? GetInteractionHoldIconOverride() => IsOpen ? holdIconWhileOpen : holdIconWhileClosed;

    public override void Interact()
    {
        if (!CanMove) return;
        bool opens = !IsOpen;
        IsInteractionAvailable = false;
        SetLabelAndBlocker(opens);
        if (opens) PlaySecondarySound();
        else PlayPrimarySound();
        Tween.Progress(this, moveDuration, share => Pose(opens ? share : 1 - share))
            .Eased(Ease.OutCubic)
            .OnComplete(() => Settle(opens));
        RaiseInteracted();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (IsOpen, closedLocalPosition) = (startOpen, Object.LocalPosition);
    }

    protected override void OnStart() => Initialize();

    void Settle(bool open)
    {
        (IsOpen, IsInteractionAvailable) = (open, true);
        Pose(open ? 1 : 0);
        SetLabelAndBlocker(open);
    }

    void SetLabelAndBlocker(bool open)
    {
        InteractionText = open ? EInteractionText.Close : EInteractionText.Open;
        doorColliderObject?.Enabled = !open;
    }

    void Pose(float openness)
    {
        if (openMode == DoorOpenMode.SlideLocal)
        {
            Object.LocalPosition = closedLocalPosition + openLocalOffset * openness;
            return;
        }

        float value = float.Lerp(closedBlendShapeValue, openBlendShapeValue, openness);
        blendShapeRenderer?.MoveTo(blendShapeValuesAreNormalized01 ? value : value / 100);
    }
}

using Engine.Bodies;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>A cabin object that is used with one press, once for each time that it is made available.</summary>
public class InteractableObject : BaseObject, IInteractable
{
    /// <summary>What is aimed at; by default the first shape on this object.</summary>
    [Authored] Shape? interactionCollider;

    /// <summary>Raised when it is used.</summary>
    public event Action<BaseObject>? OnInteract;

    /// <summary>Tasks leave it out for a new player, as long as its class has other objects.</summary>
    [Authored] public bool IgnoreInFirstCharacterLevel { get; set; }

    /// <summary>False once used. Arming its class does not bring it back; making it available does.</summary>
    public bool IsInteractionAvailable { get; protected set; } = true;

    /// <summary>What the player's hand is seen to do with it.</summary>
    public virtual HandGesture Gesture => HandGesture.None;

    protected override Color HighlightColor => Green;

    protected override EInteractionText DefaultText => EInteractionText.Interact;

    protected override ESoundType DefaultPrimarySound => ESoundType.Interact;

    /// <summary>Whether the kind plays its sound itself, at a moment of its choosing.</summary>
    protected virtual bool IsSoundInvokingByManual => false;

    public override void Initialize()
    {
        base.Initialize();
        SetInteractionColliderEnabled(true);
    }

    /// <summary>Uses it as the player would.</summary>
    public virtual void Interact() => Interact(playFeedback: true);

    /// <summary>Uses it, with or without its sound.</summary>
    public virtual void Interact(bool playFeedback)
    {
        IsInteractionAvailable = false;
        RaiseInteracted();
        DisableIndicator();
        if (playFeedback && !IsSoundInvokingByManual) PlayPrimarySound();
        SetInteractionColliderEnabled(false);
    }

    /// <summary>Arms or disarms this one object, whatever the rest of its class does.</summary>
    public void SetTaskTargetAvailable(bool available)
    {
        IsInteractionAvailable = available;
        if (available)
        {
            Initialize();
            EnableIndicator();
            SetHighlighted(false);
        }
        else
        {
            DisableIndicator();
            SetInteractionColliderEnabled(false);
        }
    }

    /// <summary>Switches the shape by which it is aimed at.</summary>
    public void SetInteractionColliderEnabled(bool enabled)
    {
        if (interactionCollider is null) SetShapeEnabled(enabled);
        else interactionCollider.Enabled = enabled;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetInteractionColliderEnabled(false);
    }

    /// <summary>Tells the listeners of a use without using the object up.</summary>
    protected void RaiseInteracted() => OnInteract?.Invoke(this);
}

using Engine.Picture;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A part of the cabin itself that tasks make a target, one use at a time.</summary>
public abstract class Fixture : InteractableObject
{
    public override HandGesture Gesture => HandGesture.Push;

    /// <summary>Whether it shows a red outline while it waits for the player.</summary>
    protected virtual bool GlowsWhileWaiting => false;

    public override void SetHighlighted(bool highlighted)
    {
        base.SetHighlighted(highlighted);
        if (highlighted || !GlowsWhileWaiting || !IsInteractionAvailable || !this.IsAlive()) return;
        if (TaskManager.Instance.IsObjectActive(this))
            (Outline.Color, Outline.Width) = (Red, Outline.FullWidth);
    }

    /// <summary>Makes this one fixture the player's target.</summary>
    protected void Offer()
    {
        IsInteractionAvailable = true;
        SetInteractionColliderEnabled(true);
        EnableIndicator();
        SetHighlighted(false);
    }

    /// <summary>Whether there are several of its class and this is the one nearest to the tail.</summary>
    protected bool IsHindmost() => ObjectManager.Instance.GetObjectsOfType(GetType()) is { Count: > 1 } all
        && all.MinBy(fixture => fixture.Object.Position.Z) == this;
}

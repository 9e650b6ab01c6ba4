using Engine.Bodies;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// Anything in the cabin that the player can aim at. It has an outline, a task marker, sounds and a label, and tasks
/// arm it by its exact class.
/// </summary>
public abstract class BaseObject : Component, IHighlightable, IInteractableWithText, ITaskTarget
{
    /// <summary>The outline of whatever the crosshair rests on.</summary>
    protected static readonly Color Green = Color.Hex(0x3DF29E);

    /// <summary>The outline of a place that waits for something.</summary>
    protected static readonly Color Red = Color.Hex(0xEE5B40);

    /// <summary>Whether a click may act on it; the keys always may.</summary>
    [Authored] bool touchInteractionEnabled = true;

    /// <summary>A hologram that hides when the object is created or armed.</summary>
    [Authored] SceneObject? holo;

    /// <summary>Use the two sounds below instead of those of the class.</summary>
    [Authored] bool useOverridenSound;

    /// <summary>Heard on using or taking it.</summary>
    [Authored] ESoundType primarySoundType;

    /// <summary>Heard on letting go of it.</summary>
    [Authored] ESoundType secondarySoundType;

    /// <summary>What draws the highlight; by default one on this object, around all below it.</summary>
    [Authored] Outline? outline;

    Marker? marker;
    Shape? shape;

    /// <summary>The label on the action button.</summary>
    [Authored] public EInteractionText InteractionText { get; set; } = EInteractionText.Interact;

    /// <summary>Set by kinds whose one use has happened.</summary>
    public bool IsInteracted { get; set; }

    /// <summary>Whether a click may act on it.</summary>
    public bool IsTouchInteractionEnabled => touchInteractionEnabled;

    /// <summary>Whether its task marker shows. Of an object's several forms, only the enabled one counts.</summary>
    public bool IsMarked => Enabled && Marker.Enabled;

    /// <summary>Its rank among the objects under a click.</summary>
    public virtual TapPreference TapPreference => TapPreference.Normal;

    /// <summary>Whether it stays dark under the crosshair.</summary>
    public virtual bool SuppressesHighlight => false;

    /// <summary>Whether the registry remembers it after it has left, so that serving can bring it back.</summary>
    public virtual bool KeepsFallback => false;

    /// <summary>Whether the registry holds it.</summary>
    protected bool IsRegistered => ObjectManager.InstanceIfExists?.IsObjectActive(this) == true;

    protected Outline Outline => outline ??= Object.Get<Outline>() ?? Object.Add<Outline>();

    protected Marker Marker => marker ??= Object.Get<Marker>() ?? Object.Add<Marker>();

    /// <summary>The shape by which it is aimed at: the first on its object.</summary>
    protected Shape? Shape => shape ??= Object.Get<Shape>();

    /// <summary>The colour that arming gives the outline.</summary>
    protected virtual Color HighlightColor => Color.White;

    /// <summary>The label of an object that was authored with none.</summary>
    protected virtual EInteractionText DefaultText => EInteractionText.None;

    protected virtual ESoundType DefaultPrimarySound => ESoundType.None;

    protected virtual ESoundType DefaultSecondarySound => ESoundType.None;

    /// <summary>The icon for the action buttons: the target's own, else that of the task that wants it.</summary>
    public static Sprite? ResolveInteractionHoldIcon(BaseObject? target)
    {
        if (target is null) return null;
        if (target.GetInteractionHoldIconOverride() is { } own) return own;
        if (TaskRunner.InstanceIfExists is not { } runner) return null;

        var area = InteractionAvailability.ResolveProxyServingArea(target);
        return runner.GetTaskIconForTarget(target.GetType())
            ?? (area is null ? null : runner.GetTaskIconForTarget(area.GetType()));
    }

    /// <summary>Arms it for a task.</summary>
    public virtual void Initialize()
    {
        Outline.Color = HighlightColor;
        HideHolo();
    }

    public virtual bool TrySkipTurn() => false;

    public void LightUp()
    {
        Initialize();
        EnableIndicator();
        SetHighlighted(false);
    }

    public virtual void GoDark() => DisableIndicator();

    /// <summary>Whether a task wants its exact class and the registry holds it.</summary>
    public virtual bool IsInteractable() => IsRegistered && TaskManager.Instance.IsObjectActive(this);

    /// <summary>Switches the crosshair's highlight.</summary>
    public virtual void SetHighlighted(bool highlighted)
    {
        if (!this.IsAlive()) return;
        if (highlighted) Outline.Color = Green;
        Outline.Width = highlighted ? Outline.FullWidth : 0;
    }

    /// <summary>The words on the action button.</summary>
    public virtual string GetInteractionText() => Cabin.InteractionText.Get(InteractionText);

    /// <summary>What the player must do first, when acting on it now would come to nothing.</summary>
    public virtual string? GetHint() => null;

    /// <summary>Its own icon for the action button, if it has one.</summary>
    public virtual Sprite? GetInteractionHoldIconOverride() => null;

    /// <summary>Shows the task marker.</summary>
    public virtual void EnableIndicator() => (Marker.Icon, Marker.Enabled) = (ResolveInteractionHoldIcon(this), true);

    /// <summary>Hides marker and outline.</summary>
    public void DisableIndicator()
    {
        Marker.Enabled = false;
        Outline.Width = 0;
        SetHighlighted(false);
    }

    /// <summary>Marks it and lets the crosshair find it.</summary>
    public virtual void EnableInteract()
    {
        EnableIndicator();
        Object.Layer = Layer.Interactable;
    }

    /// <summary>Unmarks it and hides it from the crosshair, without making it an obstacle.</summary>
    public void DisableInteract()
    {
        DisableIndicator();
        Object.Layer = Layer.NoCollision;
    }

    /// <summary>Ends its part in a task: no marker, nothing to aim at.</summary>
    public virtual void Dispose()
    {
        DisableIndicator();
        SetShapeEnabled(false);
    }

    /// <summary>Plays the sound of using or taking it.</summary>
    public virtual void PlayPrimarySound() => (useOverridenSound ? primarySoundType : DefaultPrimarySound).Play();

    /// <summary>Plays the sound of letting go.</summary>
    public virtual void PlaySecondarySound() => (useOverridenSound ? secondarySoundType : DefaultSecondarySound).Play();

    /// <summary>Overrides call this first.</summary>
    protected override void OnCreate()
    {
        if (InteractionText == EInteractionText.None) InteractionText = DefaultText;
        SetupOutline();
        ObjectManager.Instance.RegisterObject(this);
        DisableIndicator();
        HideHolo();
    }

    /// <summary>Overrides call this too.</summary>
    protected override void OnDestroy() => ObjectManager.InstanceIfExists?.UnregisterObject(this);

    protected virtual void SetupOutline() => Outline.Width = 0;

    protected void HideHolo() => holo?.SetActive(false);

    protected void SetShapeEnabled(bool enabled)
    {
        if (Shape.IsAlive()) Shape.Enabled = enabled;
    }
}

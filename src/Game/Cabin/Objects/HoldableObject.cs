using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>An item that the player takes into the hands and puts down in a release area.</summary>
public class HoldableObject : BaseObject, IHoldable
{
    /// <summary>The <see cref="PlaceHint"/> of what goes to guests.</summary>
    public const string GuestHint = "Look at whoever asked for it";

    static readonly Color Yellow = Color.Hex(0xFFEB04);

    /// <summary>Raised when it is taken.</summary>
    public event Action<BaseObject>? OnHold;

    /// <summary>Raised when it is let go of.</summary>
    public event Action? OnRelease;

    /// <summary>It is carried by the body, not before the eyes, exactly at the held position.</summary>
    [Authored] public bool KeepWorldPosition { get; set; }

    /// <summary>It sits exactly at the held position, however many items are held.</summary>
    [Authored] public bool StaticPosition { get; set; }

    /// <summary>It takes the held rotation; otherwise none.</summary>
    [Authored] public bool StaticRotation { get; set; }

    /// <summary>Its place in the hands.</summary>
    [Authored] public Vector3 HeldPosition { get; set; }

    /// <summary>Its angles in the hands, in degrees.</summary>
    [Authored] public Vector3 HeldRotation { get; set; }

    /// <summary>Said when the player tries to give it or put it down where nothing takes it.</summary>
    [Authored] public string PlaceHint { get; set; } = "Look at the place where it goes";

    /// <summary>How large it is seen where it is taken from: in boxes, things are smaller.</summary>
    public float PackedSize { get; set; } = 1;

    /// <summary>Whether a hand is seen on it already as it is taken.</summary>
    public bool ComesInHand { get; set; }

    /// <summary>Whether it is in the hands.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Whether it is held so far ahead that a player who stands on its place would miss that.</summary>
    public virtual bool IsCarriedFarAhead => false;

    /// <summary>Whether it is a trolley or a table that is wheeled out of its bay.</summary>
    public virtual bool IsCart => false;

    /// <summary>Seconds in which the player's hand is seen to bring it to whoever or whatever takes it.</summary>
    public virtual float SecondsToGive => PlayerHands.GiveSeconds;

    protected override Color HighlightColor => Yellow;

    protected override EInteractionText DefaultText => EInteractionText.Hold;

    protected override ESoundType DefaultPrimarySound => ESoundType.Hold;

    protected override ESoundType DefaultSecondarySound => ESoundType.Release;

    public override void Initialize()
    {
        base.Initialize();
        SetShapeEnabled(true);
    }

    /// <summary>Takes it. A kind refuses by leaving <see cref="IsHeld"/> false.</summary>
    public virtual void Hold()
    {
        if (IsHeld) return;
        DisableIndicator();
        SetShapeEnabled(false);
        IsHeld = true;
        PlayPrimarySound();
        OnHold?.Invoke(this);
    }

    /// <summary>Lets go of it. It cannot be aimed at until a task arms it again.</summary>
    public virtual void Release()
    {
        if (!IsHeld) return;
        DisableIndicator();
        SetShapeEnabled(false);
        IsHeld = false;
        PlaySecondarySound();
        OnRelease?.Invoke();
    }

    /// <summary>Where a kind returns to its first state.</summary>
    public virtual void InitObject()
    {
    }

    /// <summary>
    /// Leaves the hands for an area. Kinds that do more than dock there override this. A passenger's area scores the
    /// delivery when it is disposed.
    /// </summary>
    public virtual void PutDownIn(ReleaseAreaGrid area)
    {
        area.Dock(Object);
        area.Dispose();
        Release();
        area.NotifyItemReleased(this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SetShapeEnabled(false);
    }
}

using Engine.Bodies;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The lid of an overhead bin. It starts open.</summary>
public sealed class LuggageBehavior : Fixture
{
    const float SwingSeconds = 0.25f;

    /// <summary>What swings; at rest it is shut.</summary>
    [Authored] ModelPart lid = null!;

    /// <summary>Where a stowed bag goes.</summary>
    [Authored] public SceneObject LuggagePoint { get; private set; } = null!;

    /// <summary>The room behind the lid, with whatever lies in it: seen and meant while the bin is open.</summary>
    [Child] BoxShape inside = null!;

    Vector3 shutMarker;

    public bool IsOpen { get; private set; } = true;

    /// <summary>Whether a bag lies in it.</summary>
    public bool HoldsBag => LuggagePoint.Children.Any(bag => bag.IsActiveSelf);

    protected override bool GlowsWhileWaiting => !IsOpen;

    protected override bool IsSoundInvokingByManual => true;

    protected override ESoundType DefaultPrimarySound => ESoundType.CabinLuggageCoverSoundOpen;

    protected override ESoundType DefaultSecondarySound => ESoundType.CabinLuggageCoverSoundClose;

    /// <summary>Offers it to the player, with the marker on the lid: a raised one is far from where it hangs shut.</summary>
    public void Activate()
    {
        Marker.Offset = IsOpen ? Object.Require<BoxShape>().Bounds.Center - Object.Position : shutMarker;
        Offer();
    }

    /// <summary>Opens it without a sound or a score.</summary>
    public void ForceOpen() => Swing(open: true, Ease.OutCirc);

    /// <summary>Closes it without a sound or a score.</summary>
    public void ForceClose() => Swing(open: false, Ease.OutCirc);

    public override string GetInteractionText() =>
        Cabin.InteractionText.Get(IsOpen ? EInteractionText.Close : EInteractionText.Open);

    public override void Interact()
    {
        if (!IsInteractionAvailable) return;
        bool opens = !IsOpen;
        Swing(opens, opens ? Ease.OutCirc : Ease.InCirc);

        // The latch is heard at the start of one swing and at the end of the other.
        if (opens) After(0.05f, PlayPrimarySound);
        else After(0.2f, PlaySecondarySound);
        FlightScore.Current.Add(opens ? SatisfactionType.LuggageBinOpen : SatisfactionType.LuggageBinToggle);
        base.Interact();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IsInteractionAvailable = false;
        shutMarker = Marker.Offset;
        lid.MoveTo(1);
        inside.Object.SetPose(LuggagePoint.Position, Object.Parent!.Rotation);
    }

    protected override void OnEnable()
    {
        LuggageLidManager.Instance.RegisterLid(this);
        WhileEnabled.Add(() => LuggageLidManager.InstanceIfExists?.UnregisterLid(this));
    }

    protected override void Step() => inside.Enabled = IsOpen && Shape is { Enabled: true };

    void Swing(bool open, Ease ease)
    {
        if (open == IsOpen) return;
        IsOpen = open;
        Tween.KillAll(lid);
        lid.TweenTo(open ? 1 : 0, SwingSeconds).Eased(ease);
    }
}

using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>What a call on the cabin phone is about.</summary>
public enum EPhoneCall
{
    Contents, Preboarding, Boarding, TakeOff, InFlight, Landing, EndFlight,

    /// <summary>Whatever the player picks on the interphone's panel, which then hangs up.</summary>
    Chosen,
}

/// <summary>The handset of a cabin phone: it comes to the player's ear and makes an announcement.</summary>
public sealed class PhoneObject : Fixture
{
    const float MoveSeconds = 0.5f;
    const float CallSeconds = 2;
    const float LetGoSeconds = 0.25f;

    /// <summary>Metres from the holder within which a hand is seen to hang it up.</summary>
    const float ArmsLength = 1.3f;

    /// <summary>Where the hand leaves the picture, seen from the eyes.</summary>
    static readonly Vector3 OutOfSight = new(-0.3f, -0.7f, 0.2f);

    /// <summary>Where it is held, in the space of the player's hands.</summary>
    [Authored] Vector3 heldPosition = new(-0.174f, 1.558f, 0.268f);

    /// <summary>How it is held.</summary>
    [Authored] Quaternion heldRotation = Rotations.Euler(354.843f, -32.984f, 3.339f);

    /// <summary>The hand round it, from when it is taken until it hangs again.</summary>
    [Authored] SceneObject? hand;

    SceneObject? holder;
    Vector3 restPosition;
    Quaternion restRotation;
    Vector3 grip;

    /// <summary>Whether supplies can be ordered on it.</summary>
    [Authored] public bool UsableForOrderSupplies { get; private set; }

    /// <summary>What the next call announces.</summary>
    [Authored] public EPhoneCall Call { get; set; } = EPhoneCall.Preboarding;

    /// <summary>Whether there are several and this is the one nearest to the tail. It draws no attention.</summary>
    public bool IsAftPhone => IsHindmost();

    /// <summary>It has a hand of its own.</summary>
    public override HandGesture Gesture => HandGesture.None;

    protected override bool GlowsWhileWaiting => !IsAftPhone;

    protected override bool IsSoundInvokingByManual => true;

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = true;
    }

    public override void EnableIndicator()
    {
        if (!IsAftPhone) base.EnableIndicator();
    }

    public override void Interact()
    {
        // Read first: the task that hears of the use may arm the phones for the next call at once.
        var call = Call;
        base.Interact();
        DismissSiblingPhones();
        if (ObjectManager.Instance.FirstPersonController is { } player)
        {
            MoveTo(player.HandsRoot, heldPosition, heldRotation);
            if (call != EPhoneCall.Chosen) After(CallSeconds, ResetPosition).Unscaled();
        }
        Announce(call);
    }

    /// <summary>Hangs the handset up, if it is off its holder.</summary>
    public void ResetPosition()
    {
        if (Object.Parent == holder || !holder.IsAlive()) return;
        ESoundType.PhoneRelease.Play();
        if (Vector3.Distance(Object.Position, holder.ToWorld(restPosition)) < ArmsLength)
            MoveTo(holder, restPosition, restRotation).OnComplete(LetGo);
        else
            Object.TweenLocalMove(OutOfSight, LetGoSeconds).Eased(Ease.InQuad).OnComplete(HangUnseen);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (holder, restPosition, restRotation) = (Object.Parent, Object.LocalPosition, Object.LocalRotation);
        grip = hand?.LocalPosition ?? default;
    }

    static ESoundType FindSoundType(EPhoneCall call) => call switch
    {
        EPhoneCall.Boarding => ESoundType.Boarding,
        EPhoneCall.TakeOff => ESoundType.TakeOff,
        EPhoneCall.InFlight => ESoundType.InFlight,
        EPhoneCall.Landing => ESoundType.Landing,
        EPhoneCall.EndFlight => ESoundType.EndFlight,
        EPhoneCall.Contents => ESoundType.TaskCompleted1,
        EPhoneCall.Chosen => ESoundType.None,
        _ => ESoundType.Preboarding,
    };

    void DismissSiblingPhones()
    {
        foreach (var phone in ObjectManager.Instance.GetObjectsOfType<PhoneObject>())
            if (phone != this)
                phone.SetTaskTargetAvailable(false);
    }

    void Announce(EPhoneCall call)
    {
        ESoundType.PhonePickup.Play();
        if (call == EPhoneCall.Contents) EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);

        // The holder keeps the time: hanging up early ends whatever the handset itself has pending.
        Tween.After(holder ?? Object, ESoundType.PhonePickup.ClipLength(), () => FindSoundType(call).Play()).Unscaled();
    }

    Tween MoveTo(SceneObject parent, Vector3 position, Quaternion rotation)
    {
        Grip(true);
        Tween.KillAll(Object);
        Object.SetParent(parent);
        Object.TweenLocalRotation(rotation, MoveSeconds).Eased(Ease.OutQuad);
        return Object.TweenLocalMove(position, MoveSeconds).Eased(Ease.OutQuad);
    }

    /// <summary>The player has walked off with it: no arm is long enough to put it back.</summary>
    void HangUnseen()
    {
        Object.SetParent(holder);
        (Object.LocalPosition, Object.LocalRotation) = (restPosition, restRotation);
        Grip(false);
    }

    void LetGo()
    {
        if (hand is null || ObjectManager.Instance.FirstPersonController is not { } player) return;
        var away = Vector3.Transform(OutOfSight, player.HandsRoot.Matrix);
        hand.TweenMove(away, LetGoSeconds).Eased(Ease.InQuad).OnComplete(() => Grip(false));
    }

    void Grip(bool isHeld)
    {
        if (hand is null) return;
        Tween.KillAll(hand);
        hand.LocalPosition = grip;
        hand.SetActive(isHeld);
    }
}

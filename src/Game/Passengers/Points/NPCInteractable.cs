using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>
/// The one target through which the player deals with a passenger. Its text is its mode: tasks open and close
/// modes, and <see cref="PassengerModes"/> says what a press does in each.
/// </summary>
public sealed partial class NPCInteractable : InteractableObject, IServingProxy
{
    /// <summary>The open direct modes, oldest first. The last one shows.</summary>
    readonly List<EInteractionText> directSessions = [];

    /// <summary>The text from before the first open direct mode.</summary>
    EInteractionText textBeforeSessions;

    /// <summary>The text from before the order that is being served.</summary>
    EInteractionText preText;

    /// <summary>The passenger whom it belongs to.</summary>
    public NpcPassenger Passenger => field ??= Object.Require<NpcPassenger>();

    /// <summary>Whether the passenger takes part in the current round of orders.</summary>
    public bool WillBeServed => Passenger.RuntimeProfile.WillOrder;

    /// <summary>Everything the passenger has ordered.</summary>
    public OrderType OrderType => Passenger.RuntimeProfile.OrderType;

    public override bool KeepsFallback => true;

    public override HandGesture Gesture => InteractionText is EInteractionText.Greet or EInteractionText.Goodbye
        ? HandGesture.Wave
        : HandGesture.None;

    /// <summary>Whether a clock runs for them.</summary>
    public bool IsUrgent => NeedsFirstAid || Passenger.Emergency.IsVomiting;

    /// <summary>Whether any of these is ordered.</summary>
    public bool HasOrderType(OrderType orders) => (OrderType & orders) != 0;

    /// <summary>Whether a press is meant for the passenger in person, and not for a serving area.</summary>
    public bool InteractionTextIsDirectMode() => PassengerModes.Of(InteractionText) is not null;

    /// <summary>Whether a task has opened this direct mode and not closed it yet.</summary>
    public bool IsOpen(EInteractionText mode) => directSessions.Contains(mode);

    public override void Initialize()
    {
        base.Initialize();
        SetHighlighted(false);
        IsInteractionAvailable = true;
    }

    public override bool IsInteractable() =>
        IsInteractionAvailable && base.IsInteractable() && (InteractionText == EInteractionText.Serve
            ? WillBeServed || TakeOverCurrentRelease || order is not null
            : PassengerModes.Of(InteractionText)?.IsUsable(this) ?? true);

    /// <summary>A marker on everybody in the queue would only be noise, so greeting and goodbye have none.</summary>
    public override void EnableIndicator()
    {
        ChooseSign();
        Marker.IsUrgent = IsUrgent;
        if (InteractionText is EInteractionText.Greet or EInteractionText.Goodbye)
            DisableIndicator();
        else
            base.EnableIndicator();
    }

    /// <summary>
    /// Whoever asks for something has a bubble, which the marker's sign would only cover. But a wall hides the bubble, and
    /// then the sign has to lead to those who need help.
    /// </summary>
    public void ChooseSign() => Marker.HasBubble = InteractionText switch
    {
        EInteractionText.Help => Passenger.BubbleController.IsInSight,
        EInteractionText.Serve or EInteractionText.Give =>
            GetServingArea() is not IPersonalDropPoint || Passenger.BubbleController.IsInSight,
        _ => false,
    };

    public override string GetInteractionText() =>
        (GetServingArea() is IPersonalDropPoint || InteractionAvailability.OffersAdPath(this))
        && GetServingArea()!.GetInteractionText() is [_, ..] offered
            ? offered
            : base.GetInteractionText();

    public override Sprite? GetInteractionHoldIconOverride()
    {
        if (GetServingArea() is IPersonalDropPoint personal)
            return IconLibrarySo.Get(personal.Icon, IconVariant.White);
        if (GetServingArea()?.GetOrderType() is { } served)
            return ServeTierMap.PictureOf(served == OrderType.None ? OrderType : served, IconVariant.White);
        if (PassengerModes.Of(InteractionText)?.Icon(Passenger) is not { } icon)
            return null;
        return icon == GameIconId.DutyFree
            ? Passenger.PaymentPoint.GetInteractionHoldIconOverride()
            : IconLibrarySo.Get(icon, IconVariant.White);
    }

    public override void Interact()
    {
        var text = InteractionText;
        if (text == EInteractionText.Give)
            Give();
        else if (text == EInteractionText.Warn && Passenger.WrongSeatPoint is not null)
            SendToOwnSeat();
        else if (GetServingArea() is AdSkipReleaseArea area && AdSkipBucketResolver.AllowsAdSkipUiWhilePushing(area))
            area.Interact();
        else if (order is not null && !InteractionTextIsDirectMode())
            DeliverByTap(order).Forget();
        else
        {
            base.Interact();
            PassengerModes.Of(text)?.Act?.Invoke(this);
        }
    }

    /// <summary>Opens a direct mode on top of any others, and makes the passenger a target.</summary>
    public void BeginDirectInteraction(EInteractionText mode)
    {
        if (directSessions.Count == 0)
            textBeforeSessions = preText = InteractionText;
        directSessions.Remove(mode);
        directSessions.Add(mode);
        Offer(mode);
    }

    /// <summary>Closes a direct mode. The one below it shows again, or what showed before the first.</summary>
    public void EndDirectInteraction(EInteractionText mode)
    {
        if (!directSessions.Remove(mode))
            return;

        if (directSessions.Count > 0)
        {
            // A press in the closed mode has used the point up, and the mode below is still waiting for its own.
            Offer(directSessions[^1]);
            return;
        }
        InteractionText = preText = textBeforeSessions;
        Withdraw();
    }

    /// <summary>Opens the warning; somebody who is to be on the phone gets it out.</summary>
    public void EnableWarnMode()
    {
        BeginDirectInteraction(EInteractionText.Warn);
        if (Passenger.HasBehavior(NpcBehavior.Phone) && !Passenger.Phone.IsOnPhoneTask)
            Passenger.Phone.StartPhoneAnim();
    }

    /// <summary>Whatever was open, from now on a press says goodbye.</summary>
    public void PrepareForFarewell()
    {
        Passenger.PaymentPoint.Close();
        (order, TakeOverCurrentRelease) = (null, false);
        directSessions.Clear();
        Offer(EInteractionText.Goodbye);
    }

    /// <summary>Ends the time of greeting. A point left at "warn" is of no use until a task opens that mode.</summary>
    public void ChangeState()
    {
        SetInteractionColliderEnabled(false);
        DisableIndicator();
        if (InteractionText is EInteractionText.Greet or EInteractionText.Stop or EInteractionText.Warn)
        {
            InteractionText = EInteractionText.Warn;
            ObjectManager.InstanceIfExists?.UnregisterObject(this);
        }
        else if (InteractionText != EInteractionText.Goodbye)
            InteractionText = EInteractionText.Greet;
    }

    /// <summary>Makes it as new: no order, no mode, waiting to be greeted.</summary>
    public void ResetForSpawn()
    {
        Passenger.PaymentPoint.Close();
        Passenger.PaymentPoint.Purchase?.ResetForSpawn();
        (order, giving, TakeOverCurrentRelease, NeedsFirstAid) = (null, null, false, false);
        directSessions.Clear();
        InteractionText = preText = EInteractionText.Greet;
        IsInteractionAvailable = Enabled = true;
        EnableInteract();
    }

    /// <summary>After the goodbye there is nothing more to do with this passenger on this flight.</summary>
    internal void Retire()
    {
        ObjectManager.InstanceIfExists?.UnregisterObject(this, skipFallback: true);
        Enabled = false;
    }

    void Offer(EInteractionText mode)
    {
        InteractionText = mode;
        Enabled = true;
        ObjectManager.Instance.RegisterObject(this);
        Initialize();
        EnableInteract();
    }

    void Withdraw()
    {
        SetInteractionColliderEnabled(false);
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
        DisableInteract();
    }

    void SendToOwnSeat()
    {
        Passenger.Movement.ChangeSeat();
        Passenger.WrongSeatPoint = null;
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
        base.Interact();
    }
}

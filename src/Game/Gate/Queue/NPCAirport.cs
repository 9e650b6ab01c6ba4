using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Gate;

/// <summary>
/// The point of a traveller in the gate's queue. It reacts only from being called to the desk until the pass has been
/// checked, and while it is enabled the traveller's cabin point is not.
/// </summary>
public sealed class NPCAirport : InteractableObject
{
    bool isAtTheDesk;

    /// <summary>Raised when the player asks for the pass of the traveller at the desk.</summary>
    public event Action<NpcPassenger>? TicketChecked;

    /// <summary>The traveller whom it belongs to.</summary>
    public NpcPassenger Passenger => field ??= Object.Require<NpcPassenger>();

    protected override ESoundType DefaultPrimarySound => ESoundType.TakePaper;

    public override void Initialize()
    {
        if (isAtTheDesk) base.Initialize();
    }

    public override void EnableIndicator()
    {
        if (isAtTheDesk) base.EnableIndicator();
    }

    public override bool IsInteractable() => isAtTheDesk && base.IsInteractable();

    /// <summary>The traveller has reached the front of the queue, and holds out the pass.</summary>
    public override void EnableInteract()
    {
        (isAtTheDesk, IsInteractionAvailable) = (true, true);
        Initialize();
        base.EnableInteract();
        StartTicketAnimation();
    }

    /// <summary>Gets the pass out.</summary>
    public void StartTicketAnimation()
    {
        Passenger.Anim.PlayTicket();
        Passenger.Props.Show(Prop.Ticket);
    }

    public override void Interact()
    {
        if (!isAtTheDesk) return;
        isAtTheDesk = false;
        base.Interact();
        DisableInteract();
        TicketChecked?.Invoke(Passenger);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.Check;
    }

    protected override void OnEnable()
    {
        var cabinPoint = Passenger.Interactable;
        cabinPoint.Enabled = false;
        WhileEnabled.Add(() => cabinPoint.IfAlive()?.Enabled = true);
    }
}

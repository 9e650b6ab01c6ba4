using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

public sealed partial class NPCInteractable
{
    ServeBinding? order;

    /// <summary>The task that hands something over in person; it answers whether it did.</summary>
    Func<NpcPassenger, bool>? giving;

    /// <summary>
    /// What is being delivered is no order of the passenger's, who stays in their task after getting it.
    /// </summary>
    public bool TakeOverCurrentRelease { get; set; }

    /// <summary>Whether the passenger is hurt and waits for the kit.</summary>
    public bool NeedsFirstAid { get; private set; }

    /// <summary>Whether a task waits to hand this passenger something.</summary>
    public bool IsGiving => giving is not null;

    /// <summary>What their order comes from, if a press on them is enough.</summary>
    public InteractableObject? OrderSource => order?.Source;

    public ReleaseAreaGrid? GetServingArea() => InteractionTextIsDirectMode() ? null : order?.Area;

    public override string? GetHint() => InteractionTextIsDirectMode() ? null : order?.GetHint();

    /// <summary>Lets the passenger ask for what an area takes, and stand in for that area until it is served.</summary>
    /// <param name="nearestArea">Where the item goes.</param>
    /// <param name="servedObject">
    /// What puts the item into the player's hands when the passenger is merely tapped.
    /// </param>
    public void SetServing(ReleaseAreaGrid nearestArea, InteractableObject? servedObject = null)
    {
        order = new ServeBinding(nearestArea, servedObject);
        nearestArea.Initialize();
        if (InteractionText != EInteractionText.Serve)
            preText = InteractionText;
        Offer(EInteractionText.Serve);
        if (nearestArea is not IPersonalDropPoint)
            Passenger.Serve.RequestOrder(nearestArea.GetOrderType());
    }

    /// <summary>Forgets the order, served or not.</summary>
    public void ResetServing()
    {
        (order, TakeOverCurrentRelease) = (null, false);
        InteractionText = preText;
    }

    /// <summary>The same, and the passenger is no target any more unless a direct mode is open.</summary>
    public void StopServing()
    {
        ResetServing();
        if (directSessions.Count > 0)
            Offer(directSessions[^1]);
        else
            Withdraw();
    }

    /// <summary>Notes that the passenger waits for first aid, or that the wait is over.</summary>
    public void SetNeedsFirstAid(bool needsFirstAid)
    {
        NeedsFirstAid = TakeOverCurrentRelease = needsFirstAid;
        if (needsFirstAid)
            return;
        order = null;
        DisableIndicator();
        Passenger.Serve.DisableFirstAidServe();
    }

    /// <summary>Lets the passenger ask for something that is handed over in person, such as a sleep kit.</summary>
    /// <param name="wanted">What the bubble shows.</param>
    /// <param name="tryGive">Called at a press; false leaves everything as it is.</param>
    public void EnableGiveMode(OrderType wanted, Func<NpcPassenger, bool> tryGive)
    {
        EnableGiveMode(tryGive);
        Passenger.Serve.RequestOrder(wanted);
    }

    /// <summary>The same for something that is no order. The caller shows what is wanted.</summary>
    public void EnableGiveMode(Func<NpcPassenger, bool> tryGive)
    {
        if (giving is null)
            preText = InteractionText;
        giving = tryGive;
        Offer(EInteractionText.Give);
    }

    /// <summary>Ends the give mode.</summary>
    public void DisableGiveMode()
    {
        if (giving is null)
            return;
        giving = null;
        if (InteractionText == EInteractionText.Give)
            InteractionText = preText;
        Withdraw();
    }

    void Give()
    {
        if (giving?.Invoke(Passenger) == true)
            base.Interact();
    }

    async Task DeliverByTap(ServeBinding binding)
    {
        if (!await binding.TryDeliver(Passenger))
            return;

        if (order == binding)
            order = null;
        if (!TakeOverCurrentRelease)
        {
            Passenger.RuntimeProfile = Passenger.RuntimeProfile with { WillOrder = false };
            Passenger.SetInTask(false);
        }
        TakeOverCurrentRelease = false;
        base.Interact();
    }
}

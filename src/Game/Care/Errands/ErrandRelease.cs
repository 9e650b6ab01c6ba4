using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Where a passenger takes what an errand has fetched. The passenger is marked, not the area.</summary>
public abstract class ErrandRelease(string takes) : ReleaseAreaGrid, IPersonalDropPoint
{
    public abstract GameIconId Icon { get; }

    protected abstract Errand Errand { get; }

    /// <summary>The point through which the player addresses its passenger.</summary>
    public NPCInteractable GetParentNpc() => Object.GetInParents<NPCInteractable>()!;

    /// <summary>Makes the passenger wait for the thing.</summary>
    public void Open()
    {
        Object.SetActive(true);
        ClearOccupancyForReuse();
        ObjectManager.Instance.RegisterObject(this);
        GetParentNpc().SetServing(this);
        GetParentNpc().TakeOverCurrentRelease = true;
    }

    /// <summary>The passenger no longer waits for the thing.</summary>
    public void Close()
    {
        if (!Object.IsActiveSelf) return;

        // The thanks take some seconds, in which the next task may have turned to the same passenger.
        var point = GetParentNpc();
        if (point.GetServingArea() is null or ErrandRelease && !point.InteractionTextIsDirectMode())
        {
            point.ResetServing();
            point.DisableInteract();
        }
        Dispose();
        Object.SetActive(false);
    }

    public override void Initialize()
    {
        base.Initialize();
        EnsureAllowedHoldableType(takes);
        DisableIndicator();
    }

    public override void SetHighlighted(bool highlighted)
    {
        if (this.IsAlive()) GetParentNpc().SetHighlighted(highlighted);
    }

    public override string GetInteractionText() => "Give";

    public override void Dispose()
    {
        (IsArmed, IsReleased) = (false, true);
        DisableIndicator();
        SetShapeEnabled(false);
    }

    protected override void OnPassengerItemReleased(BaseObject released)
    {
        if (Errand.Delivered) return;
        Errand.Delivered = true;
        ObjectManager.InstanceIfExists?.UnregisterObject(released);
        GetParentNpc().DisableIndicator();
        HandOver(GetParentNpc().Passenger, released).Forget();
    }

    /// <summary>Plays the passenger's taking it and thanks.</summary>
    protected abstract Task Receive(NpcPassenger passenger, BaseObject thing);

    async Task HandOver(NpcPassenger passenger, BaseObject thing)
    {
        await Receive(passenger, thing);
        Errand.Relieve(passenger);
        passenger.ShowGoodEmoji();
        FlightScore.Current.Add(Errand.Score);
        Close();
    }
}

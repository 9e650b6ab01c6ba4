using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>One order of a passenger: the area that takes it, and what can produce the item.</summary>
sealed class ServeBinding(ReleaseAreaGrid area, InteractableObject? source)
{
    bool isDelivering;

    public ReleaseAreaGrid Area => area;

    public InteractableObject? Source => source;

    /// <summary>What to fetch, unless it is in the hands or a press would put it there.</summary>
    public string? GetHint()
    {
        if (source.IsAlive() || !area.IsAlive() || Interactor.Instance.CanReleaseInto(area))
            return null;
        return area.GetHint() ?? area.GetOrderType() switch
        {
            OrderType.Meal => "Take a meal from the trolley",
            OrderType.Serving => "Take water from the trolley",
            OrderType.Napkin => "Take a napkin from the trolley",
            _ => "Fetch the order first",
        };
    }

    /// <summary>Puts the item into the area. An attempt that fails, with empty hands say, may be repeated.</summary>
    public async Task<bool> TryDeliver(NpcPassenger passenger)
    {
        if (isDelivering || !area.IsAlive() || area.IsReleased || Interactor.InstanceIfExists is not { } hands)
            return false;

        using var attempt = new Scope();
        isDelivering = true;
        attempt.Add(() => isDelivering = false);

        if (!hands.CanReleaseInto(area) && source.IsAlive())
        {
            if (source is IDeliverableSource supply)
                await supply.TrySpawnDeliverableIntoHandsAsync(area.Object);
            else
                source.Interact();
        }
        if (!area.IsAlive() || !hands.CanReleaseInto(area))
        {
            Log.Debug($"NPCInteractable: the player holds nothing that {passenger.Object.Name} has ordered.");
            return false;
        }

        hands.ForceEndHold(area);
        return area.IsReleased;
    }
}

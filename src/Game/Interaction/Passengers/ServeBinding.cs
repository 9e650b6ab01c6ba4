using Sunmerra.Passengers;

namespace Sunmerra.Interaction;

/// <summary>One order of a passenger: the area that takes it, and what can produce the item.</summary>
sealed class ServeBinding(ReleaseAreaGrid area, InteractableObject? source)
{
    bool isDelivering;

    public ReleaseAreaGrid Area => area;

    /// <summary>Puts the item into the area. An attempt that fails, with empty hands say, may be repeated.</summary>
    public async Task<bool> TryDeliver(NpcPassenger passenger)
    {
        if (isDelivering || !area.IsAlive() || area.IsReleased || Interactor.InstanceIfExists is not { } hands)
            return false;

        using var attempt = new Scope();
        isDelivering = true;
        attempt.Add(() => isDelivering = false);

        if (!area.IsObjectTypeAllowed(hands.GetHeldObject()))
            await Fetch(passenger);
        if (!area.IsAlive() || !area.IsObjectTypeAllowed(hands.GetHeldObject()))
        {
            Log.Debug($"NPCInteractable: the player holds nothing that {passenger.Object.Name} has ordered.");
            return false;
        }

        hands.ForceEndHold(area);
        return area.IsReleased;
    }

    /// <summary>Has the source put an item into the player's hands, where the flight allows serving so.</summary>
    async Task Fetch(NpcPassenger passenger)
    {
        // JOIN(hands): return when FoodCartObject.RequiresManualStockServe and the area's order is Napkin, Serving or Meal;
        // JOIN(hands): a ServiceItemInteractable source: await source.TrySpawnDeliverableIntoHandsAsync(…) in place of Interact.
        source.IfAlive()?.Interact();
        await Task.CompletedTask;
    }
}

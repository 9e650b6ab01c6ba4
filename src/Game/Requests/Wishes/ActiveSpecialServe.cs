/*
 * Runs one passenger's special request against that passenger's release area. Open prepares the
 * area and listens for its three outcomes: an item released, a skip, or a refusal. Each outcome
 * does its own scoring and then goes through Finish, which disposes the asking scope and counts
 * one on the run. That scope holds what must be undone, namely the area's handlers and the
 * passenger's serving state. If the run ends first, its own scope disposes asking, so the
 * passenger is freed but nothing is scored or counted.
 */
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;

namespace Sunmerra.Requests;

/// <summary>One passenger's special request, from being asked for until it is settled or the run ends.</summary>
sealed class ActiveSpecialServe(RequestSlot slot, NpcPassenger passenger, InteractableObject? source, TaskRun run)
{
    /// <summary>Ends when the request is settled, so that it can be settled only once.</summary>
    readonly Scope asking = new();

    public NpcPassenger Passenger => passenger;

    SpecialRequestDefinition Request => slot.Request;

    /// <summary>Lets the passenger ask.</summary>
    public void Open()
    {
        run.Scope.Add(asking.Dispose);
        // Registered before the area is opened, so that the early exit below frees the passenger
        // too.
        asking.Add(FreePassenger);
        if (passenger.Serve.OpenSpecialRequestArea() is not SpecialRequestRelease area)
        {
            Log.Warning($"PassengerSpecialRequestTask: {passenger.Object.Name} has no SpecialRequestRelease.");
            // Counts on the run although nobody was served, as a settled request does.
            Finish();
            return;
        }
        ClearOtherWays();
        area.ResetGridForNewServe();
        // The delivered class wins if it is named: with an empty delivered name and "A" as the
        // pickup name, the area accepts only "A".
        area.AllowedObjectTypeNames =
            [Request.DeliveredItemTypeName is [_, ..] delivered ? delivered : Request.PickupItemTypeName];
        area.Initialize(Request.OrderType);
        passenger.Interactable.SetServing(area, source);

        area.SetAdSkipOfferActive(slot.RequiresAd);
        area.OnItemReleased += OnDelivered;
        area.Skipped += OnSkipped;
        area.OnNoThanksRequested += OnDeclined;
        asking.Add(() =>
        {
            area.SetAdSkipOfferActive(false);
            area.OnItemReleased -= OnDelivered;
            area.Skipped -= OnSkipped;
            area.OnNoThanksRequested -= OnDeclined;
        });
    }

    /// <summary>The item goes to the passenger and nowhere else; one that needs the offer is not to be had.</summary>
    void ClearOtherWays()
    {
        foreach (var place in SpecialRequestDirectServe.GalleyAreas(TaskTypes.Find(Request.ReleaseAreaTypeName)))
            TaskTargets.SwitchOff(place);
        if (!slot.RequiresAd) return;
        foreach (string item in (string[])[Request.PickupItemTypeName, Request.DeliveredItemTypeName])
            TaskTargets.Objects(TaskTypes.Find(item)).ForEach(TaskTargets.Hide);
    }

    // An item that is handed over starts its own enjoyment, when it has arrived.
    void OnDelivered(BaseObject item, ReleaseAreaGrid area) => CompleteServe(beginsConsuming: false);

    /// <summary>
    /// No item changes hands on a skip, so the enjoyment has to be started from here.
    /// </summary>
    void OnSkipped() => CompleteServe(beginsConsuming: true);

    void OnDeclined()
    {
        FlightScore.Current.Miss(Request.SatisfactionType, 1);
        passenger.ShowBadEmoji();
        Finish();
    }

    void CompleteServe(bool beginsConsuming)
    {
        // Uses up the skip on delivery as well as on a skip, but only for a request that requires
        // the ad.
        if (slot.RequiresAd) TaskRunner.Instance.ConsumeAdSkip(TaskRunner.AdSkipBucket.Special);
        FlightScore.Current.Add(Request.SatisfactionType);
        RecordEarnings();
        if (Request.RequestType.TryToItemType(out var item))
            EventManager.Trigger(new SpecialRequestDelivered(item, passenger));
        if (beginsConsuming) passenger.Serve.BeginDeliveredConsume();
        passenger.ShowGoodEmoji();
        Finish();
    }

    /// <summary>
    /// Requests without a manifest key earn nothing. Otherwise a price of 15 with a multiplier of
    /// 1.25 gives 18.75, recorded and shown as 19.
    /// </summary>
    void RecordEarnings()
    {
        string key = Request.ManifestSubKey;
        if (key.Length == 0) return;
        int price = DataManager.Instance.GetSpecialRequestManifestDollars(key);
        float multiplier = SkillManager.Instance.GetSpecialRequestEarningMultiplier();
        int dollars = Maths.RoundToInt(price * multiplier);
        FlightEndSummaryTracker.Instance.RecordEarningEvent(
            EarningType.SpecialRequests, key, dollars, EarningRowHighlightType.SpecialRequest);
        passenger.CashEffect.Play(dollars);
    }

    void Finish()
    {
        // Comes before the count, so the passenger is already free when the run learns of it.
        asking.Dispose();
        run.Count();
    }

    void FreePassenger()
    {
        // The run can outlast the passenger, and then there is nothing left to reset.
        if (!passenger.IsAlive()) return;
        passenger.Interactable.ResetServing();
        passenger.Interactable.DisableInteract();
        passenger.Serve.ReturnToIdle();
        // Reached after a refusal or an early end of the run too, not only after a serve.
        passenger.RuntimeProfile = passenger.RuntimeProfile.Served(Request.OrderType);
        passenger.SetInTask(false);
        passenger.Serve.CloseSpecialRequestArea();
    }
}

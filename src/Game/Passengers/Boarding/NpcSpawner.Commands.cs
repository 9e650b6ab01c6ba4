using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

public sealed partial class NpcSpawner
{
    internal IEnumerable<NpcPassenger> Aboard => usedNpc.Where(passenger => passenger.IsAlive());

    /// <summary>Whether somebody is asking for something right now.</summary>
    public bool IsAnyOrderActive() =>
        usedNpc.Exists(passenger => passenger.HeadAim.IsOrderActive || passenger.Emergency.IsVomiting);

    /// <summary>The nearest passenger who waits for an order; of two equally near, the one who boarded first.</summary>
    public NpcPassenger? GetClosestOrderNpc(Vector3 place) =>
        Closest(place, passenger => passenger.RuntimeProfile.WillOrder);

    /// <summary>Everybody stops drinking.</summary>
    public void EndDrink() => ForEach(passenger => passenger.Serve.EndDrinking());

    /// <summary>Everybody stops eating.</summary>
    public void EndFood() => ForEach(passenger => passenger.Serve.EndEating());

    /// <summary>Everybody puts away what they had asked for.</summary>
    public void EndSpecialRequests() => ForEach(passenger => passenger.Serve.EndSpecialRequests());

    /// <summary>Those who are to be sick begin to show it.</summary>
    public void VomitAnimationStart() => ForEach(passenger => passenger.Emergency.StartVomiting());

    /// <summary>Changes what the player can do with every passenger.</summary>
    public void ChangeNpcInteractionText(EInteractionText text)
    {
        foreach (var passenger in Aboard)
        {
            if (text == EInteractionText.Goodbye)
                passenger.Interactable.PrepareForFarewell();
            else
                passenger.Interactable.InteractionText = text;
        }
    }

    public void OfferGreeting(Scope scope)
    {
        ObjectManager.Instance.RegisterFallbacks();
        foreach (var passenger in Aboard.Where(passenger => !passenger.IsInTask))
            passenger.Interactable.InteractionText = EInteractionText.Greet;
        scope.Add(EndTheTimeOfGreeting);
    }

    /// <summary>
    /// Nobody can be greeted any more; else the next task that makes passengers a target would offer it again.
    /// </summary>
    public void EndTheTimeOfGreeting()
    {
        var points = Aboard.Select(passenger => passenger.Interactable);
        foreach (var point in points.Where(point => point.InteractionText == EInteractionText.Greet))
            point.ChangeState();
    }

    /// <summary>Everybody who is still on the way to a seat sits in it, ungreeted.</summary>
    public void SeatEverybodyAtOnce()
    {
        ForEach(passenger => passenger.Movement.SkipToSeat());
        EndTheTimeOfGreeting();
    }

    /// <summary>Everybody who is still aboard is gone.</summary>
    public void SendEverybodyOutAtOnce() => ForEach(passenger => passenger.Movement.SkipToExit());

    /// <summary>
    /// Switches every passenger off as a target, and gets the phones out if this flight has that task.
    /// </summary>
    public void ResetNpcStates()
    {
        var objects = ObjectManager.Instance;
        objects.RegisterFallbacks();
        foreach (var point in objects.GetObjectsOfType<NPCInteractable>())
        {
            point.DisableIndicator();
            objects.UnregisterObject(point, skipFallback: false);
        }

        if (!PassengerAssignmentService.ActiveFlowRequiresPhoneWarn())
            return;
        foreach (var passenger in Aboard.Where(one => one.HasBehavior(NpcBehavior.Phone) && !one.Phone.IsOnPhoneTask))
            passenger.Phone.StartPhoneAnim();
    }

    void ForEach(Action<NpcPassenger> command)
    {
        foreach (var passenger in Aboard)
            command(passenger);
    }

    NpcPassenger? Closest(Vector3 place, Func<NpcPassenger, bool> qualifies) =>
        Aboard.Where(qualifies).MinBy(passenger => Vector3.DistanceSquared(passenger.Object.Position, place));

    // Nothing here calls what follows.

    /// <summary>Everybody who is seated and waits for an order stops asking.</summary>
    public void ToIdleAll()
    {
        foreach (var passenger in Aboard.Where(one => one is { IsSitting: true, RuntimeProfile.WillOrder: true }))
            passenger.Serve.ReturnToIdle();
    }

    /// <summary>The nearest passenger with an order comes to rest, as after being served.</summary>
    public void ToIdleSingleOrder(Vector3 place) => GetClosestOrderNpc(place)?.Serve.ReturnToIdle();

    /// <summary>The nearest passenger comes to rest.</summary>
    public void ToIdleSingle(Vector3 place) => Closest(place, _ => true)?.Serve.ReturnToIdle();

    /// <summary>The nearest passenger who is free to do so leans back.</summary>
    public void LieDownClosest(Vector3 place) => Closest(place, passenger => !passenger.HoldsExclusivePose)?.LieDown();

    /// <summary>Everybody opens the bin over their seat.</summary>
    public void OpenLids() => ForEach(passenger => passenger.OpenClosestLid());

    /// <summary>Those who feel sick complain about the window.</summary>
    public void FixWindowAnimationStart()
    {
        foreach (var passenger in Aboard.Where(passenger => passenger.HasBehavior(NpcBehavior.Vomit)))
            passenger.Anim.PlayFixWindow();
    }
}

using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>A meal, a drink or a napkin: taken from its box, and announced to the passenger who is given it.</summary>
public abstract class ServedItem : HoldableObject
{
    NpcPassenger? serveNpc;
    bool isServeContextResolved;

    protected ServedItem() => PlaceHint = GuestHint;

    /// <summary>The order that it fills.</summary>
    public abstract OrderType Order { get; }

    /// <summary>Names who gets it. Naming nobody also keeps it from going to whoever sits nearest.</summary>
    public void SetServeNpc(NpcPassenger? passenger) => (serveNpc, isServeContextResolved) = (passenger, true);

    /// <summary>Makes it as good as new, for its box.</summary>
    public virtual void ResetForPool() => (serveNpc, isServeContextResolved) = (null, false);

    public override void PutDownIn(ReleaseAreaGrid area)
    {
        var passenger = area.Object.GetInParents<NpcPassenger>();
        SetServeNpc(passenger);
        passenger?.Object.Get<ReachingOut>()?.Take(Object, Order);
        base.PutDownIn(area);
    }

    public override void Release()
    {
        var passenger = serveNpc ?? Object.GetInParents<NpcPassenger>();
        if (!isServeContextResolved) passenger ??= NpcSpawner.Instance.GetClosestOrderNpc(Object.Position);
        (serveNpc, isServeContextResolved) = (null, false);

        if (passenger is not null)
        {
            PassengerDrinkServeTracker.NotifyServed(passenger);
            OnServed(passenger);
        }
        base.Release();
    }

    /// <summary>Tells the passenger.</summary>
    protected abstract void OnServed(NpcPassenger passenger);
}

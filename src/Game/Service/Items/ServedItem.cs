using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>A meal, a drink or a napkin: taken from its box, and announced to the passenger who is given it.</summary>
public abstract class ServedItem : HoldableObject
{
    /// <summary>Seconds for which it is held at least before it can be exchanged.</summary>
    const float ShortestHold = 0.5f;

    NpcPassenger? serveNpc;
    bool isServeContextResolved;
    float takenAt;

    protected ServedItem() => PlaceHint = GuestHint;

    /// <summary>The order that it fills.</summary>
    public abstract OrderType Order { get; }

    /// <summary>Whether it has only just come into the hands.</summary>
    public bool IsJustTaken => IsHeld && Clock.Time < takenAt + ShortestHold;

    /// <summary>Names who gets it. Naming nobody also keeps it from going to whoever sits nearest.</summary>
    public void SetServeNpc(NpcPassenger? passenger) => (serveNpc, isServeContextResolved) = (passenger, true);

    /// <summary>Makes it as good as new, for its box.</summary>
    public virtual void ResetForPool() => (serveNpc, isServeContextResolved) = (null, false);

    public override void Hold()
    {
        if (!IsHeld) takenAt = Clock.Time;
        base.Hold();
    }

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

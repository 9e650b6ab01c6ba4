using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>An extra in the player's hands. A passenger takes it out of them, and it becomes theirs.</summary>
public abstract class SpecialItemHoldable : HoldableObject
{
    /// <summary>Seconds of its way to a passenger, once a hand is on it.</summary>
    const float WaySeconds = 0.25f;

    /// <summary>Metres above the floor, and towards the player, where a seated passenger is seen to take it.</summary>
    const float ChestHeight = 0.92f, ReachOut = 0.3f;

    SpecialItemObject? item;

    protected SpecialItemHoldable() => PlaceHint = GuestHint;

    /// <summary>Whether it has been put down before. The next time is then the last.</summary>
    public bool IsDelivered { get; internal set; }

    /// <summary>Whether the player has already seen it go to its passenger, as a poured drink does.</summary>
    internal bool HasArrived { get; set; }

    /// <summary>Does away with an extra that is still in the hands when nobody wants it any more.</summary>
    public static void DiscardHeld()
    {
        if (Interactor.InstanceIfExists?.GetHeldObject() is not SpecialItemHoldable held) return;
        Interactor.Instance.ForceClear(held, triggerRelease: false);
        held.Object.Destroy();
    }

    public override float SecondsToGive => HandAtWork.ComingSeconds + WaySeconds;

    public override void InitObject() => item = Object.Get<SpecialItemObject>();

    public override void Release()
    {
        base.Release();
        if (IsDelivered)
        {
            OnFinalRelease();
            return;
        }
        IsDelivered = true;
        item?.BecomeSource();
        Object.LocalEuler = new(0, -90, 0);
        Enabled = false;
    }

    public override void PutDownIn(ReleaseAreaGrid area)
    {
        var passenger = area.Object.GetInParents<NpcPassenger>();
        base.PutDownIn(area);
        if (passenger is null) return;
        passenger.Anim.PlayReceive(passenger.IsLeftSideOfAisle);
        if (HasArrived)
        {
            PlayerHands.Instance.HoldOut(Object.Position, Object.Rotation);
            Arrive(passenger);
            return;
        }
        var chest = passenger.Object.Position + Vector3.UnitY * ChestHeight;
        var outstretched = (PlayerHands.Instance.Object.Position - chest).FlatDirection() * ReachOut;
        PlayerHands.Instance.HoldOut(chest + outstretched, Object.Rotation);
        Tween.After(Object, SecondsToGive, () => Arrive(passenger));
    }

    /// <summary>It stays where it was put, and can no longer be held.</summary>
    protected virtual void OnFinalRelease() => Destroy();

    void Arrive(NpcPassenger passenger)
    {
        passenger.IfAlive()?.Serve.BeginDeliveredConsume();
        Tween.After(Object, float.Epsilon, Object.Destroy); // Until then, a glass is not seen in their hand.
    }
}

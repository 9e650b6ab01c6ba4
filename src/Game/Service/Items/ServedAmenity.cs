using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>A served item that carries, unseen, the trash which it will leave at its passenger's seat.</summary>
public abstract class ServedAmenity : ServedItem
{
    /// <summary>The trash that it leaves: a child of it.</summary>
    [Authored] TrashObject? trashObj;

    /// <summary>Whether it has been handed over. It cannot be taken again.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>Who got it.</summary>
    public NpcPassenger? TargetPassenger { get; private set; }

    /// <summary>Its trash, until that is cleared away.</summary>
    public TrashObject? TrashObj => trashObj.IfAlive();

    public override void Hold()
    {
        if (IsReleased) return;
        IsInteracted = true;
        base.Hold();
    }

    public override void Release()
    {
        if (IsReleased) return;
        IsReleased = true;
        if (TrashObj is { } trash)
        {
            trash.Object.SetActive(false);
            trash.Object.LocalScale = Vector3.One;
            ObjectManager.Instance.RegisterObject(trash);
        }
        base.Release();
    }

    public override void ResetForPool()
    {
        base.ResetForPool();
        (IsReleased, TargetPassenger) = (false, null);
        TrashObj?.BindSeat(null);
    }

    protected override void OnEnable()
    {
        if (IsReleased || TrashObj is not { } trash) return;
        trash.BindSeat(null);
        trash.Object.LocalScale = Vector3.Zero;
        trash.Object.SetActive(true);
    }

    protected sealed override void OnServed(NpcPassenger passenger)
    {
        TargetPassenger = passenger;
        TrashObj?.BindSeat(SeatController.FromNpc(passenger));
        Announce(passenger);
    }

    /// <summary>Raises the event on which the passenger uses it.</summary>
    protected abstract void Announce(NpcPassenger passenger);
}

/// <summary>A drink of water.</summary>
public sealed class WaterBottleObject : ServedAmenity
{
    public override OrderType Order => OrderType.Serving;

    protected override void Announce(NpcPassenger passenger) =>
        EventManager.Trigger(new WaterServed(passenger, Object));
}

public sealed class NapkinObject : ServedAmenity
{
    public override OrderType Order => OrderType.Napkin;

    protected override void Announce(NpcPassenger passenger) =>
        EventManager.Trigger(new NapkinServed(passenger, Object));
}

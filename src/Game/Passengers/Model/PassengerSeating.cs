using Engine.Figures;
using Engine.Ways;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>A passenger's dealings with a seat: sitting down, the belt, the bin above, getting up.</summary>
public sealed class PassengerSeating : Component
{
    const float TurnSeconds = 0.5f;
    const float SettleSeconds = 1;
    const float StandUpSeconds = 1;
    const float IdleEnterTimeoutSeconds = 10;
    const float ChanceOfClosingLid = 0.6f;
    const float SameColumn = 0.2f;
    const int SeatedIdles = 4;

    /// <summary>Metres before the seat point at which the passenger comes to rest.</summary>
    [Authored] public float SitOffset { get; set; }

    SeatController? occupied;
    Routine? idling;
    Tween? moving;
    bool fastensOnceSettled;

    NpcPassenger Owner => field ??= Object.Require<NpcPassenger>();

    /// <summary>Where somebody stands just before sitting down.</summary>
    public Vector3 StandingPlaceAt(SceneObject seat) =>
        seat.Position + seat.Forward * PassengerMovement.ArrivalTolerance;

    /// <summary>Takes the seat at which the walk has ended.</summary>
    public void SitDown()
    {
        if (Owner.PaymentSeatTransform is not { } seat)
            return;

        // Whoever is seated at once may have been getting up.
        moving?.Kill();
        var isWrongSeat = Owner.WrongSeatPoint is not null;
        NpcSpawner.Instance.ReportSitDown();
        (Owner.IsSitting, Owner.IsInTask) = (true, isWrongSeat);
        occupied = seat.GetInParents<SeatController>();
        occupied?.SittingNpc = Owner;
        if (!isWrongSeat && !fastensOnceSettled && occupied is not null)
            FastenSeatBelt();
        if (!isWrongSeat)
            Owner.RuntimeProfile = Owner.RuntimeProfile with { WrongSeat = false };
        Object.SetParent(seat, keepWorldPose: true);

        StopSeatedIdle();
        Owner.Anim.SetAisleSide(Owner.IsLeftSideOfAisle);
        Owner.Anim.SetAtWindow(occupied is not null && SeatRows.IsAtWindow(occupied));
        Owner.Anim.PlaySit(Chance.Range(0, SeatedIdles), Owner.Suitcase.IsHoldingSuitcase);
        idling = Run(Owner.Anim.CrossFadeToRandomIdleFromState(
            PassengerStates.SitDown, enterTimeoutSeconds: IdleEnterTimeoutSeconds));

        if (Chance.Value <= ChanceOfClosingLid
            && Owner.ClosestLid is { IsOpen: true, IsInteractionAvailable: false } lid)
            lid.ForceClose();
    }

    /// <summary>Called by the sitting-down clip: the body sinks back into the seat.</summary>
    public void SitStarted()
    {
        if (!Owner.IsSitting)
            return;

        if (fastensOnceSettled)
            UnfastenSeatBelt();
        moving?.Kill();
        moving = Settle().Call(Settled);
    }

    /// <summary>Keeps the passenger from drifting into an idle, for whoever is about to play another pose.</summary>
    public void StopSeatedIdle()
    {
        idling?.Stop();
        idling = null;
    }

    /// <summary>Eases a seated body back to where it rests in the seat, should it have got away from there.</summary>
    public void ResetSeatLocalPose()
    {
        if (Owner.IsSitting && moving is not { IsRunning: true })
            moving = Settle();
    }

    /// <summary>Gives the seat up, and answers whether the passenger was in it.</summary>
    public bool Vacate()
    {
        var wasSitting = Owner.IsSitting;
        StopSeatedIdle();
        moving?.Kill();
        if (occupied?.SittingNpc == Owner)
            occupied.SittingNpc = null;
        (occupied, Owner.IsSitting) = (null, false);
        Object.Require<Figure>().WearsBelt = false;
        if (wasSitting)
            NpcSpawner.Instance.ReturnToPoolRoot(Owner);
        return wasSitting;
    }

    /// <summary>Rises from the seat that was just given up.</summary>
    public IEnumerator<Wait> StandUp()
    {
        WayMap.Current.TryNearest(Object.Position, out var standing);
        Owner.Anim.PlayStandUp();
        moving = Object.TweenMove(standing, StandUpSeconds);
        yield return Wait.Seconds(StandUpSeconds);
        moving.Kill();
    }

    /// <summary>At the next sit-down the belt closes only when the passenger has settled.</summary>
    public void FastenOnlyOnceSettled() => fastensOnceSettled = true;

    /// <summary>Closes the belt of the passenger's own seat.</summary>
    public void FastenSeatBelt() => Owner.SeatBelt?.Get<SeatBeltBehavior>()?.AutoFasten();

    /// <summary>Opens the belt of the passenger's own seat.</summary>
    public void UnfastenSeatBelt() => Owner.SeatBelt?.Get<SeatBeltBehavior>()?.AutoUnfasten();

    /// <summary>Leaves nothing of this passenger on the seat.</summary>
    public void Reset()
    {
        if (Vacate())
            UnfastenSeatBelt();
        fastensOnceSettled = false;
    }

    Sequence Settle() => new Sequence(this)
        .Append(Object.TweenLocalMove(new Vector3(0, 0, SitOffset), SettleSeconds))
        .Join(Object.TweenLocalRotation(Quaternion.Identity, TurnSeconds));

    void Settled()
    {
        if (fastensOnceSettled)
            FastenSeatBelt();
        fastensOnceSettled = false;
        Owner.Serve.AlignServeAreasToSeat();
        Object.Require<PassengerPosture>().TrayInFront =
            occupied?.FindSeatInFront(SameColumn)?.Object.GetInChildren<SeatTrayObject>();
    }
}

using Engine.Bodies;
using Engine.Ways;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>A passenger's walks: from the bridge to the seat, from seat to seat, and out of the plane.</summary>
public sealed class PassengerMovement : Component
{
    /// <summary>Metres from the target within which a walk has arrived.</summary>
    public const float ArrivalTolerance = 0.35f;

    const float TurnToBinSeconds = 0.45f;

    /// <summary>Degrees from the way in: a little past the bin, or a bag would hit the wall before the first row.</summary>
    const float TurnToBin = 115;

    /// <summary>
    /// Metres from the aisle's middle at which a bag is taken down, and from the row for whoever passes somebody there.
    /// </summary>
    const float InAisle = 0.03f, OutOfRow = 0.2f;

    /// <summary>Seconds in which somebody answers that the seat is not theirs, before getting up.</summary>
    const float AnswerSeconds = 1.2f;

    /// <summary>Metres from the exit at which a leaving passenger is put away.</summary>
    [Authored(Min = 0)] float leavingPlaneDeactivateDistance = 3;

    /// <summary>Share of the stowing pose that plays before the passenger walks on.</summary>
    [Authored(Min = 0, Max = 1)] float stowExitTime = 0.7f;

    /// <summary>Stops the player from walking through a passenger who is on their feet.</summary>
    [Child] Shape standingBody = null!;

    SceneObject? exit;
    Way? wayOut;
    Routine? walk;

    /// <summary>False on the legs of a walk that end elsewhere than at the seat.</summary>
    bool isOnLastLeg;

    NpcPassenger Owner => field ??= Object.Require<NpcPassenger>();

    PassengerSeating Seating => field ??= Object.Require<PassengerSeating>();

    Walker Agent => field ??= Object.Require<Walker>();

    /// <inheritdoc cref="NpcPassenger.Init"/>
    public void Board(bool isEnd)
    {
        (Owner.MovementInitialized, Owner.IsEnd) = (true, isEnd);
        Seating.Vacate();
        Owner.RefreshWalkPoseAfterAssignment();
        if (Owner.PaymentSeatTransform is { } seat)
            Begin(WalkIn(seat));
    }

    /// <summary>Walks to a place in the queue, and waits there to board.</summary>
    public void ComeUp(Vector3 place) => Begin(WalkUp(place));

    /// <inheritdoc cref="NpcPassenger.ChangeSeat"/>
    public void ChangeSeat(SceneObject? seat = null)
    {
        Owner.HeadAim.CloseHeadAimIfActive();
        var (wasSitting, isMistaken) = (Seating.Vacate(), Owner.WrongSeatPoint is not null);
        if (seat is null)
            Seating.FastenOnlyOnceSettled();
        else
            Seating.UnfastenSeatBelt();

        Owner.SeatPoint = seat ?? Owner.SeatPoint;
        if (Owner.MovementInitialized && Owner.SeatPoint is { } target)
            Begin(WalkOver(target, wasSitting, isMistaken));
    }

    /// <inheritdoc cref="NpcPassenger.SetLeaveDestination"/>
    public void SetLeaveDestination(SceneObject? destination, Way? way) => (exit, wayOut) = (destination, way);

    /// <inheritdoc cref="NpcPassenger.LeftThePlane"/>
    public void Leave(bool isEnd)
    {
        Owner.CancelPosePresentations();
        Owner.IsEnd = isEnd;
        var wasSitting = Seating.Vacate();
        Seating.UnfastenSeatBelt();
        if (Owner.MovementInitialized)
            Begin(WalkOut(wasSitting));
        else
            Owner.RefreshWalkPoseAfterAssignment();
    }

    /// <summary>Sits down without the rest of the walk there, with the bag in its bin.</summary>
    public void SkipToSeat()
    {
        if (Owner.IsSitting || Owner.PaymentSeatTransform is not { } seat)
            return;
        Halt();
        (Owner.MovementInitialized, Owner.IsEnd) = (true, false);
        if (Owner.Suitcase.IsHoldingSuitcase)
            Owner.Suitcase.PlaceSuitcase();
        Object.SetPose(Seating.StandingPlaceAt(seat), seat.Rotation);
        Seating.SitDown();
    }

    /// <summary>Is out of the plane without the rest of the walk there.</summary>
    public void SkipToExit()
    {
        if (!Object.IsActive)
            return;
        Seating.Reset();
        PutAway();
    }

    /// <summary>Drops the way out that was worked out for an earlier flight. The exit stays known.</summary>
    public void ForgetLeavePath() => wayOut = null;

    /// <summary>Ends whatever walk or seat the passenger is in.</summary>
    public void Abandon()
    {
        Halt();
        Seating.Reset();
    }

    protected override void OnCreate() => Halt();

    protected override void Step()
    {
        // While squeezing past her, a solid body would push the player down the aisle.
        standingBody.Enabled = Agent is { Enabled: true, IsSqueezing: false };
        if (!isOnLastLeg)
            return;

        if (Owner.IsEnd && (IsNearExit() || HasArrived()))
            PutAway();
        else if (!Owner.IsEnd && HasArrived())
        {
            Halt();
            Seating.SitDown();
        }
    }

    void Begin(IEnumerator<Wait> steps)
    {
        Halt();
        (Agent.Enabled, Agent.IsStopped, Agent.MakesWay) = (true, false, false);
        walk = Run(steps);
    }

    void Halt()
    {
        walk?.Stop();
        (walk, isOnLastLeg, Agent.Enabled) = (null, false, false);
    }

    IEnumerator<Wait> WalkUp(Vector3 place)
    {
        Owner.RefreshWalkPoseAfterAssignment();
        Agent.GoTo(place);
        yield return Wait.Until(() => !Agent.IsWayPending && Agent.CurrentSpeed == 0);
        Owner.SetWaitingPose();
    }

    IEnumerator<Wait> WalkIn(SceneObject seat)
    {
        if (Owner.Suitcase.IsHoldingSuitcase && Owner.ClosestLid is not null)
            yield return Wait.For(StowFromAisle(seat));
        GoTo(seat);
    }

    /// <summary>Nobody can lift a bag between the rows, so it goes up from the aisle while the queue waits.</summary>
    IEnumerator<Wait> StowFromAisle(SceneObject seat)
    {
        var aisleX = AisleSide.OwnAisleX(seat);
        Agent.GoTo(Seating.StandingPlaceAt(seat) with { X = aisleX });
        yield return Wait.Until(() => !Agent.IsWayPending && Agent.RemainingDistance < 0.02f);

        Agent.ClearWay();
        Owner.OpenClosestLid();
        Object.TweenRotation(Rotations.Yaw(MathF.CopySign(TurnToBin, seat.Position.X - aisleX)), TurnToBinSeconds)
            .Eased(Ease.InOutSine);

        var (animator, stowing) = (Owner.Anim.Animator, PassengerStates.StowSuitcase);
        Owner.Anim.Play(stowing);
        yield return Wait.For(
            AnimatorHelper.WaitUntilState(animator, stowing, 0, NpcAnimator.EnterTimeoutSeconds, null));
        yield return Wait.For(AnimatorHelper.WaitForExitTime(animator, stowExitTime, 0));
        Owner.Anim.PlayWalk();
    }

    IEnumerator<Wait> WalkOver(SceneObject seat, bool wasSitting, bool isMistaken)
    {
        Agent.MakesWay = isMistaken;
        if (isMistaken)
        {
            Owner.OwnUp();
            yield return Wait.Seconds(AnswerSeconds);
        }
        if (wasSitting)
            yield return Wait.For(Seating.StandUp());
        Owner.Anim.PlayWalk();
        GoTo(seat);
    }

    IEnumerator<Wait> WalkOut(bool wasSitting)
    {
        Agent.MakesWay = Owner.IsEnd;
        if (wasSitting)
            yield return Wait.For(Seating.StandUp());
        Owner.Anim.PlayWalk();

        if (Owner.IsEnd && wayOut is not null && wasSitting && Agent.Follow(wayOut))
            isOnLastLeg = true;
        else if (((Owner.IsEnd ? exit : null) ?? Owner.SeatPoint) is { } target)
            GoTo(target);

        if (!Owner.HasBehavior(NpcBehavior.Suitcase) || Owner.SeatPoint is not { } seat)
            yield break;
        Owner.OpenClosestLid();
        var aisleX = AisleSide.OwnAisleX(seat);
        var rowZ = Seating.StandingPlaceAt(seat).Z;
        yield return Wait.Until(() => MathF.Abs(Object.Position.X - aisleX) < InAisle
            || MathF.Abs(Object.Position.Z - rowZ) > OutOfRow);
        Owner.RefreshWalkPoseAfterAssignment();
        Agent.IsStopped = true;
        yield return Wait.Seconds(NpcSuitcaseController.StandSeconds);
        Agent.IsStopped = false;
    }

    void GoTo(SceneObject target)
    {
        Agent.GoTo(target.Position);
        isOnLastLeg = true;
    }

    /// <summary>
    /// A seat lies beside the walkable floor; where it lies further off, the end of the way has to do.
    /// </summary>
    bool HasArrived()
    {
        var tolerance = MathF.Max(Agent.StoppingDistance, ArrivalTolerance);
        return !Agent.IsWayPending && Agent.RemainingDistance <= tolerance
            && (Ground.Distance(Object.Position, Agent.Destination) <= tolerance || Agent.RemainingDistance == 0);
    }

    bool IsNearExit() =>
        exit.IsAlive() && ((!Agent.IsWayPending && Agent.RemainingDistance <= leavingPlaneDeactivateDistance)
            || Ground.Distance(Object.Position, exit.Position) <= leavingPlaneDeactivateDistance);

    void PutAway()
    {
        Halt();
        NpcSpawner.Instance.ReturnToPoolRoot(Owner);
        Object.SetActive(false);
        Owner.Suitcase.HideSuitcase();
    }
}

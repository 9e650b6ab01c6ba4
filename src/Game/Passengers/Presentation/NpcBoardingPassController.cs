using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>Getting the boarding pass out, lending it to the player, who scans it, and pocketing it.</summary>
public sealed class NpcBoardingPassController : Presentation
{
    const float EarliestGrabSeconds = 0.05f;

    /// <summary>Seconds after which the pass is in the hand, even if the clip never said so.</summary>
    [Authored(Min = 0)] float ticketGrabFallbackSeconds = 0.6f;

    /// <summary>Seconds after which the scan starts, even if the pass is not held out yet.</summary>
    [Authored(Min = 0)] float ticketIdleFallbackSeconds = 3;

    IAttendantTools? attendant;
    SceneObject? ticket, lentTicket;
    bool isPresenting;

    /// <summary>Plays it through for somebody who is to be checked, and raises "BoardingPassVerified".</summary>
    public void Verify()
    {
        if (!Owner.NeedsBoardingPassCheck || isPresenting) return;
        if (IsActive) Play(Present());
        else FinishVerified(isAtRest: false);
    }

    /// <summary>Calls the check off, without the event.</summary>
    public void ForceCancel()
    {
        if (!isPresenting && !Owner.NeedsBoardingPassCheck) return;
        Cancel();
        Finish(NpcBehavior.BoardingPass, isAtRest: false);
    }

    /// <summary>Called by the clip as the hand comes out of the pocket.</summary>
    public void BoardingPassGrabMoment()
    {
        if (isPresenting) SpawnTicket();
    }

    /// <summary>Puts the pass into the hand on the aisle's side, unless it is there.</summary>
    public void SpawnTicket()
    {
        if (ticket is null) SetTicketVisible(true);
    }

    /// <summary>Shows or hides the pass.</summary>
    public void SetTicketVisible(bool isVisible)
    {
        Props.Hide(Prop.Ticket);
        ticket = isVisible ? Props.Show(Prop.Ticket, mirrored: !Owner.UsesRightHandPaymentCard) : null;
    }

    /// <summary>Called by the clip as the arm is stretched out.</summary>
    public void BoardingPassExtendedMoment() => BoardingPassGrabMoment();

    protected override void CleanUp()
    {
        attendant?.EndBoardingPassScan();
        lentTicket.IfAlive()?.Destroy();
        (isPresenting, attendant, lentTicket) = (false, null, null);
        if (ticket is not null) SetTicketVisible(false);
    }

    /// <summary>The model lies flat, and the scanner wants something whose forward leaves the paper.</summary>
    static SceneObject FaceOf(SceneObject pass) =>
        pass.Find("Face") ?? new SceneObject("Face", pass) { LocalEuler = new(-90, 0, 0) };

    IEnumerator<Wait> Present()
    {
        bool isAisleOnRight = Owner.UsesRightHandPaymentCard;
        (isPresenting, attendant) = (true, World.First<IAttendantTools>());
        attendant?.BeginHostessScanAlign(Owner);
        Owner.Anim.PlayShowBoardingPass(isAisleOnRight);

        float grab = MathF.Max(EarliestGrabSeconds, ticketGrabFallbackSeconds);
        float latest = Clock.Time + MathF.Max(ticketIdleFallbackSeconds, grab);
        var heldOut = PassengerStates.ShowBoardingPassIdle.For(isAisleOnRight);
        GrabAtTheLatest(grab, BoardingPassGrabMoment);
        yield return Wait.Until(() => Clock.Time >= latest || Owner.Anim.IsInState(heldOut));
        SpawnTicket();
        lentTicket = PlayerHands.InstanceIfExists?.Borrow(ticket!, Owner.Object.Forward);
        if (attendant?.PlayBoardingPassScanAsync(FaceOf(lentTicket ?? ticket!)) is { } scan)
            yield return Wait.Until(() => scan.IsCompleted);
        if (lentTicket is not null) PlayerHands.Instance.GiveBack(lentTicket, ticket!);
        Owner.Anim.PlayShowBoardingPassExit(isAisleOnRight);
        yield return Wait.For(Leave(PassengerStates.ShowBoardingPassExit.For(isAisleOnRight)));
        FinishVerified(isAtRest: !Owner.IsAwaitingFixSeat);
    }

    void FinishVerified(bool isAtRest)
    {
        CleanUp();
        Finish(NpcBehavior.BoardingPass, isAtRest);
        EventManager.Trigger(new BoardingPassVerified(Owner));
    }
}

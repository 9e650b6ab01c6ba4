using Engine.Figures;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Gate;

/// <summary>A traveller at the gate: queues, shows the pass, and leaves for the bridge or the help desk.</summary>
public sealed class NpcAirportController : Component
{
    const float ExtraExitSpeed = 0.2f, SettleSeconds = 0.45f, GlanceSeconds = 60, LastGlanceSeconds = 1.5f, FaceSeconds = 2.5f;
    const int NotQueued = -1;

    [Child(".")] NpcPassenger owner = null!;
    [Child(".")] NPCAirport point = null!;

    SceneObject? airportPassTarget, airportDenyTarget;
    int airportQueueIndex = NotQueued;

    /// <summary>Whether the pass has been handed over.</summary>
    public bool IsTicketChecked { get; private set; }

    bool IsWoman => owner.VoiceGender == ENpcVoiceGender.Female;

    /// <summary>Whether an object's name would do on a pass, and is not one that a workshop gave it.</summary>
    public static bool IsReadablePassengerName(string? name) =>
        !string.IsNullOrWhiteSpace(name)
        && !name.StartsWith("Preset", StringComparison.Ordinal)
        && !name.StartsWith("Default_", StringComparison.Ordinal)
        && !((string[])["Variant", "BaseBody", "BaseTraveller"])
            .Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>The name on the pass.</summary>
    public string GetTicketPassengerName() =>
        airportQueueIndex != NotQueued ? AirportDisplay.GetPassengerName(airportQueueIndex, IsWoman)
        : IsReadablePassengerName(Object.Name) ? Object.Name
        : "Passenger";

    /// <summary>Joins the queue, and learns the two ways out of it.</summary>
    public void ConfigureAirportQueue(int index, SceneObject passTarget, SceneObject denyTarget)
    {
        (airportQueueIndex, airportPassTarget, airportDenyTarget) = (index, passTarget, denyTarget);
        point.DisableInteract();
    }

    public void ClearAirportQueueState() => airportQueueIndex = NotQueued;

    /// <summary>Stands still.</summary>
    public void SetIdle() => owner.Anim.SetAirportWalking(false);

    /// <summary>Walks to a place.</summary>
    public void AirportMovement(Vector3 place)
    {
        Tween.KillAll(Object);
        (owner.MovementInitialized, owner.Agent.Enabled, owner.Agent.IsStopped) = (true, true, false);
        owner.Anim.SetAirportWalking(true);
        owner.Agent.GoTo(place);
    }

    /// <summary>Turns to the desk and holds out the pass.</summary>
    public void StepUp(Quaternion facing)
    {
        Object.TweenRotation(facing, SettleSeconds).Eased(Ease.InOutSine);
        owner.HeadAim.Glance(GlanceSeconds);
        point.EnableInteract();
    }

    /// <summary>Hands the pass over to be judged.</summary>
    public void TicketChecked()
    {
        if (TicketUIService.InstanceIfExists is not { } service)
        {
            Log.Error("NpcAirportController: TicketUIService not found in loaded scenes.");
            return;
        }

        IsTicketChecked = true;
        owner.Props.Hide(Prop.Ticket);
        service.Show(GetTicketPassengerName(), () => Decide(isApproved: true), () => Decide(isApproved: false));
    }

    protected override void OnCreate() => point.TicketChecked += _ => TicketChecked();

    protected override void Step()
    {
        if (owner.Agent is { Enabled: true, IsWayPending: false } walker
            && walker.RemainingDistance <= PassengerMovement.ArrivalTolerance)
            Arrive();
    }

    void Decide(bool isApproved)
    {
        if (!this.IsAlive()) return;
        if (isApproved) FlightScore.Current.ApproveTicket();
        if (TicketUIService.Instance.ActiveTicket is { } ticket)
            ticket.BoardingPassAnimation(() => BeginAirportExit(isApproved), isDenied: !isApproved);
        else
            BeginAirportExit(isApproved);
    }

    void BeginAirportExit(bool isApproved)
    {
        owner.Emoji?.ShowVerdict(isRight: isApproved == TicketUIService.Instance.ActiveTicket?.Pass?.IsForThisFlight);
        React(isApproved);
        owner.Agent.Speed += ExtraExitSpeed;
        AirportMovement((isApproved ? airportPassTarget : airportDenyTarget)!.Position);
        AirportManager.Instance.TicketChecked(this);
    }

    /// <summary>Whoever may board is glad, rightly or not. The words fit many occasions.</summary>
    void React(bool isApproved)
    {
        owner.Object.Require<Figure>().Show(isApproved ? "delighted" : "worried", FaceSeconds);
        owner.HeadAim.LookAwayIn(LastGlanceSeconds);
        NpcSoundManager.Instance.TryPlayInteractionSound(
            isApproved ? ENpcSoundType.Napkin : ENpcSoundType.ScratchCardBad, owner);
    }

    // The pass on the screen is by now somebody else's, so a traveller who leaves has nothing to do with it.
    void Arrive()
    {
        owner.Agent.Enabled = false;
        if (IsTicketChecked)
        {
            Object.Destroy();
            return;
        }

        SetIdle();
        Object.TweenMove(owner.Agent.Destination, SettleSeconds).Eased(Ease.OutQuad);
        AirportManager.Instance.OnFrontNpcReachedQueueSlot(this);
    }
}

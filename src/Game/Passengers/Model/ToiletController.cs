using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>A lavatory. A passenger who is sent here stays until the player knocks.</summary>
public sealed class ToiletController : Fixture
{
    const float OpensWithin = 2;
    const float OccupiesWithin = 2.5f;
    const float SwingSeconds = 0.5f;
    const float StaysOpenSeconds = 1.5f;

    /// <summary>Where a guest walks to.</summary>
    [Authored] SceneObject walkPoint = null!;

    /// <summary>The folding door, with its leaves below it.</summary>
    [Authored] SceneObject door = null!;

    /// <summary>The lamps above the door.</summary>
    [Authored] SceneObject? freeLamp, takenLamp;

    NpcPassenger? assignedNPC, lastGuest;
    SceneObject? seatPoint;
    Tween? closing;
    bool hasGuestArrived;

    /// <summary>Whether nobody has been sent here.</summary>
    public bool IsFree => !assignedNPC.IsAlive();

    public bool IsDoorOpen { get; private set; }

    /// <summary>Whether any lavatory has this guest. Asked in every frame in which a passenger is aimed at.</summary>
    public static bool IsAnyToiletOccupiedBy(NpcPassenger? passenger)
    {
        foreach (var toilet in Roster<ToiletController>.Members)
            if (toilet.IsOccupying(passenger))
                return true;
        return false;
    }

    /// <summary>Sends a passenger here; false if it is taken.</summary>
    public bool AssignNpc(NpcPassenger? passenger)
    {
        if (!passenger.IsAlive() || !IsFree || passenger.SeatPoint == walkPoint) return false;
        (seatPoint, hasGuestArrived) = (passenger.SeatPoint, false);
        SetGuest(passenger);
        passenger.SetInTask(true);
        passenger.Movement.ChangeSeat(walkPoint);
        return true;
    }

    /// <summary>Whether a passenger is here, on the way, or not yet clear of it.</summary>
    public bool IsOccupying(NpcPassenger? passenger)
    {
        if (!passenger.IsAlive()) return false;
        if (passenger.SeatPoint == walkPoint) return true;
        return passenger == assignedNPC && (passenger.IsInTask || IsNear(passenger, walkPoint, OccupiesWithin));
    }

    /// <summary>Opens the door, which closes again by itself.</summary>
    public void OpenDoor()
    {
        Swing(open: true);
        closing = After(StaysOpenSeconds, CloseBehindGuest).WhileActive();
    }

    public void CloseDoor() => Swing(open: false);

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = true;
    }

    public override void Interact()
    {
        base.Interact();
        if (IsDoorOpen) CloseDoor();
        else OpenDoor();
        if (assignedNPC.IfAlive() is not { } guest) return;
        SetGuest(null);
        guest.SeatPoint = seatPoint;
        guest.Movement.ChangeSeat();
        guest.SetInTask(false);
    }

    protected override void OnEnable() => Roster<ToiletController>.Join(this, WhileEnabled);

    protected override void Step()
    {
        if (!assignedNPC.IsAlive() || IsDoorOpen || hasGuestArrived) return;
        hasGuestArrived = IsNear(assignedNPC, door, OpensWithin);
        if (hasGuestArrived) OpenDoor();
    }

    static bool IsNear(NpcPassenger passenger, SceneObject place, float metres) =>
        Vector3.Distance(passenger.Object.Position, place.Position) <= metres;

    /// <summary>A guest who is coming or going must not have to walk through the door.</summary>
    void CloseBehindGuest()
    {
        if (lastGuest.IfAlive() is { IsActive: true, IsSitting: false } guest && IsNear(guest, door, OpensWithin))
            closing = After(SwingSeconds, CloseBehindGuest).WhileActive();
        else
            CloseDoor();
    }

    void SetGuest(NpcPassenger? guest)
    {
        assignedNPC = guest;
        lastGuest = guest ?? lastGuest;
        freeLamp?.SetActive(guest is null);
        takenLamp?.SetActive(guest is not null);
    }

    void Swing(bool open)
    {
        closing?.Kill();
        (IsDoorOpen, InteractionText) = (open, open ? EInteractionText.Close : EInteractionText.Open);
        foreach (var leaf in door.AllInChildren<ModelPart>())
        {
            Tween.KillAll(leaf);
            leaf.TweenTo(open ? 1 : 0, SwingSeconds).Eased(open ? Ease.OutSine : Ease.InSine);
        }
    }
}

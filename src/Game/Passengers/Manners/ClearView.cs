using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. Whoever she brings something sits up, and whoever is before that face sinks into the seat.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from her, and degrees from her line of sight, within which she serves somebody.</summary>
    const float Range = 3, TurnedTo = 30;

    /// <summary>Seconds for which she is still with them after they have it, or while she only looks round.</summary>
    const float Afterwards = 2;

    /// <summary>Metres from her line of sight to a face within which a nearer head is in the way.</summary>
    const float InTheWay = 0.65f;

    /// <summary>From a seat to the head of whoever sits upright in it.</summary>
    static readonly Vector3 ToHead = new(0, 1.2f, 0);

    [Child(".")] Camera camera = null!;

    EyesOnGuest lens = null!;
    float servesUntil;

    /// <summary>Whom the player serves.</summary>
    public NpcPassenger? Served { get; private set; }

    protected override void OnCreate() => lens = new(camera);

    protected override void LateStep()
    {
        if (FindExpecting() is { } guest) (Served, servesUntil) = (guest, Clock.Time + Afterwards);
        else if (Clock.Time > servesUntil || Served is { IsSitting: false }) Served = null;

        lens.RestOn(Served ?? (Interactor.InstanceIfExists?.Current as NPCInteractable)?.Passenger);
        if (Served is not null) LetServe(Served);
    }

    /// <summary>Who expects what is in her hands, and is closest to where she looks.</summary>
    NpcPassenger? FindExpecting()
    {
        (NpcPassenger? Guest, float Degrees) closest = (null, TurnedTo);
        foreach (var guest in NpcSpawner.Boarded)
        {
            if (!IsNear(guest) || !guest.Object.Require<ReachingOut>().IsExpecting) continue;
            float degrees = Maths.Angle(Object.Forward, ToHeadOf(guest));
            if (degrees < closest.Degrees) closest = (guest, degrees);
        }
        return closest.Guest;
    }

    void LetServe(NpcPassenger served)
    {
        served.Object.Require<SittingHeight>().SitUp();
        var way = ToHeadOf(served);
        foreach (var guest in NpcSpawner.Boarded)
        {
            if (guest == served || !IsNear(guest)) continue;
            var toHead = ToHeadOf(guest);
            if (toHead.Length() < way.Length() && Vector3.Cross(toHead, way.Normalized()).Length() < InTheWay)
                guest.Object.Require<SittingHeight>().Sink();
            guest.Object.Require<PassengerAttention>().LookOn();
        }
    }

    Vector3 ToHeadOf(NpcPassenger guest) => guest.Object.Position + ToHead - Object.Position;

    bool IsNear(NpcPassenger guest) =>
        guest is { IsActive: true, IsSitting: true } && Ground.Distance(Object.Position, guest.Object.Position) < Range;
}

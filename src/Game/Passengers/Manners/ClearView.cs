using System.Diagnostics.CodeAnalysis;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. Whoever she brings something sits up, and whoever is before that face sinks into the seat.
/// While she serves nobody, they do so for the nearest whose sign a head would hide, or whose face another's sign does:
/// so none is overlooked, or taken for a neighbour.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from her, and degrees from her line of sight, within which she serves somebody.</summary>
    const float Range = 3, TurnedTo = 30;

    /// <summary>Seconds for which she is still with them after they have it, or while she only looks round.</summary>
    const float Afterwards = 2;

    /// <summary>
    /// Degrees from her line of sight beyond which somebody is surely out of view. At its edge nobody goes up and down.
    /// </summary>
    const float TurnedAway = 60;

    /// <summary>
    /// Metres from her line of sight to a face within which a nearer head is in the way, and metres from her beyond which
    /// it no longer is.
    /// </summary>
    const float InTheWay = 0.65f, Beyond = 3.8f;

    /// <summary>From a seat to the head of whoever sits upright in it.</summary>
    static readonly Vector3 ToHead = new(0, 1.2f, 0);

    [Child(".")] Camera camera = null!;

    EyesOnGuest lens = null!;
    float servesUntil;

    /// <summary>
    /// The sign that could not be seen, or not whose it is. It stays the same until it is done with or out of view.
    /// </summary>
    Marker? missed;

    /// <summary>Whom the player serves.</summary>
    public NpcPassenger? Served { get; private set; }

    protected override void OnCreate() => lens = new(camera);

    protected override void LateStep()
    {
        if (FindExpecting() is { } guest) (Served, servesUntil) = (guest, Clock.Time + Afterwards);
        else if (Clock.Time > servesUntil || Served is { IsSitting: false }) Served = null;

        lens.RestOn(Served ?? (Interactor.InstanceIfExists?.Current as NPCInteractable)?.Passenger);
        if (Served is not null) LetServe(Served);
        else if (FindMissed() is { } waiting) LetBeSeen(waiting);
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

    /// <summary>Over whom the nearest sign hangs that is unclear, or was when it was found.</summary>
    NpcPassenger? FindMissed()
    {
        if (!IsWaiting(missed) || Maths.Angle(Object.Forward, WayTo(missed)) > TurnedAway) missed = null;
        if (missed is null || !IsInView(missed)) missed = NearestUnclear() ?? missed;
        return missed?.Whose?.Object.Get<NpcPassenger>();
    }

    Marker? NearestUnclear()
    {
        Marker? nearest = null;
        foreach (var marker in Roster<Marker>.Members)
            if (IsWaiting(marker) && IsUnclear(marker) && IsInView(marker)
                && (nearest is null || WayTo(marker).Length() < WayTo(nearest).Length()))
                nearest = marker;
        return nearest;
    }

    static bool IsWaiting([NotNullWhen(true)] Marker? marker) =>
        marker is { IsShown: true, IsActive: true } && marker.Whose.IsAlive();

    static bool IsUnclear(Marker marker) =>
        marker.IsBehindSomebody || KeptInSight.IsFaceUnderSign(marker.Whose!);

    static bool IsInView(Marker marker) => marker.Place(Screens.Size) is { IsAtEdge: false };

    Vector3 WayTo(Marker marker) => marker.Whose!.OverHead - Object.Position;

    void LetServe(NpcPassenger served)
    {
        LetBeSeen(served);
        foreach (var guest in NpcSpawner.Boarded)
            if (guest != served && IsNear(guest)) guest.Object.Require<PassengerAttention>().LookOn();
    }

    void LetBeSeen(NpcPassenger somebody)
    {
        somebody.Object.Require<SittingHeight>().SitUp();
        var way = ToHeadOf(somebody);
        foreach (var guest in NpcSpawner.Boarded)
        {
            if (guest == somebody || !IsNear(guest, Beyond)) continue;
            var toHead = ToHeadOf(guest);
            if (toHead.Length() < way.Length() && Vector3.Cross(toHead, way.Normalized()).Length() < InTheWay)
                guest.Object.Require<SittingHeight>().Sink();
        }
    }

    Vector3 ToHeadOf(NpcPassenger guest) => guest.Object.Position + ToHead - Object.Position;

    bool IsNear(NpcPassenger guest, float range = Range) =>
        guest is { IsActive: true, IsSitting: true } && Ground.Distance(Object.Position, guest.Object.Position) < range;
}

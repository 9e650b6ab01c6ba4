using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. It knows whom she serves, and asks the guests around to let her: whoever is served sits
/// up, and whoever is in the way makes room and looks on.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from her eyes beyond which nobody is served.</summary>
    const float Range = 3;

    /// <summary>Degrees from her line of sight within which she turns to somebody who waits.</summary>
    const float TurnedTo = 30;

    /// <summary>Degrees by which somebody else must be nearer to it than whoever she serves already.</summary>
    const float Constancy = 10;

    /// <summary>
    /// Seconds for which she has to look at somebody, so that nobody stirs as she looks round, and for which she is
    /// with them after they have what they wanted.
    /// </summary>
    const float Notice = 0.1f, Afterwards = 1.5f;

    /// <summary>Metres a second up to which she stands.</summary>
    const float Standing = 0.3f;

    /// <summary>
    /// Metres from her eyes within which a head fills the picture, and degrees from her line of sight within which she
    /// looks at it, so that it may.
    /// </summary>
    const float Close = 1.2f, LookedAt = 10;

    /// <summary>
    /// Half the width of a head and of a face, in metres; and the share of the way to that face from which on a head is
    /// beside it.
    /// </summary>
    const float HalfHead = 0.18f, HalfFace = 0.16f, BesideFace = 0.9f;

    [Child(".")] Camera camera = null!;
    [Child(".")] CameraFovControl view = null!;

    EyesOnGuest lens = null!;
    NpcPassenger? turnsTo;
    float turnsSince, servesUntil;

    /// <summary>Whom the player serves, or is about to serve.</summary>
    public NpcPassenger? Served { get; private set; }

    protected override void OnCreate() => lens = new(camera, view);

    protected override void LateStep()
    {
        var waiting = FindWaiting();
        if (waiting != turnsTo) (turnsTo, turnsSince) = (waiting, Clock.Time);
        if (waiting is not null && Clock.Time > turnsSince + Notice)
            (Served, servesUntil) = (waiting, Clock.Time + Afterwards);
        else if (Clock.Time > servesUntil || Served is not { IsSitting: true, HeadAim.IsOrderActive: false })
            Served = null;

        var lookedAt = Served ?? (Interactor.InstanceIfExists?.Current as NPCInteractable)?.Passenger;
        lens.RestOn(lookedAt, comesCloser: Served is not null && HandsAtEdge.Instance.WalkingSpeed < Standing);
        if (Served is not null) LetServe(Served);
    }

    /// <summary>Who waits closest to where she looks, and first of all for what is in her hands.</summary>
    NpcPassenger? FindWaiting()
    {
        (NpcPassenger? Guest, float Degrees) closest = (null, TurnedTo);
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            var guest = guests[index];
            if (!guest.HeadAim.IsOrderActive || !IsNear(guest)) continue;
            float degrees = Maths.Angle(Object.Forward, guest.Object.Require<LeaningAside>().Face - Object.Position);
            if (degrees > TurnedTo) continue;
            if (guest.Object.Require<ReachingOut>().IsExpecting) degrees -= TurnedTo;
            if (guest == Served) degrees -= Constancy;
            if (degrees < closest.Degrees) closest = (guest, degrees);
        }
        return closest.Guest;
    }

    void LetServe(NpcPassenger served)
    {
        var (eyes, face) = (Object.Position, served.Object.Require<LeaningAside>().SitUp());
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            if (guests[index] == served || !IsNear(guests[index])) continue;
            var guest = guests[index].Object.Require<LeaningAside>();
            var head = guest.Face;
            bool isBetween = IsBetween(head, eyes, face, out var fromLine);
            bool isClose = Vector3.Distance(head, eyes) < Close && Maths.Angle(Object.Forward, head - eyes) > LookedAt;
            if (isBetween || isClose) guest.MakeRoom(served, fromLine, sinks: isClose);
            guest.LookOn();
        }
    }

    /// <summary>Whether a head hides a face.</summary>
    /// <param name="fromLine">The way to it from the line between the eyes and the face.</param>
    static bool IsBetween(Vector3 head, Vector3 eyes, Vector3 face, out Vector3 fromLine)
    {
        var way = face - eyes;
        float share = Vector3.Dot(head - eyes, way) / way.LengthSquared();
        fromLine = head - eyes - way * share;
        return share is > 0 and < BesideFace && fromLine.Length() < HalfHead + HalfFace * share;
    }

    bool IsNear(NpcPassenger guest) =>
        guest is { IsActive: true, IsSitting: true } && Ground.Distance(Object.Position, guest.Object.Position) < Range;
}

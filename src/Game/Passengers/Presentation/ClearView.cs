using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. Seated guests lean aside whose heads are between her, or the arm that gives, and whom she
/// deals with. Nobody does while she walks.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from the eyes beyond which nobody is served.</summary>
    const float Range = 3;

    /// <summary>Metres: half a head, and half a face with a hand beside it.</summary>
    const float HalfHead = 0.17f, HalfFace = 0.16f;

    /// <summary>Shares of the way to a face, between which others are in front of it.</summary>
    const float First = 0.1f, Last = 0.88f;

    /// <summary>Degrees from the line of sight beyond which nobody is meant.</summary>
    const float BesideSight = 10;

    /// <summary>Metres a second up to which she is standing.</summary>
    const float Standing = 0.3f;

    /// <summary>From the eyes to the shoulder of the arm that gives.</summary>
    static readonly Vector3 Shoulder = new(0.25f, -0.3f, 0);

    Vector3 eyes;
    NpcPassenger? latest;

    /// <inheritdoc/>
    protected override void LateStep()
    {
        bool isStanding = Ground.Distance(eyes, Object.Position) <= Standing * Clock.Delta;
        eyes = Object.Position;
        if (!isStanding) return;

        if (Served() is not { } served) return;
        latest = served;
        var seen = served.Object.Require<LeaningAside>();
        seen.Stay();
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            if (guests[index] == served || !IsNear(guests[index])) continue;
            var guest = guests[index].Object.Require<LeaningAside>();
            bool isInSight = IsBetween(guest.Face, eyes, seen.Face, out var offset);
            if (isInSight || IsBetween(guest.Face, Object.ToWorld(Shoulder), seen.Face, out _))
                guest.LetSee(seen, offset);
        }
    }

    bool IsNear(NpcPassenger guest) =>
        guest.IsActive && guest.IsSitting && Ground.Distance(eyes, guest.Object.Position) < Range;

    /// <summary>Whom the crosshair touches; else, close to it, somebody who asks or was served last.</summary>
    NpcPassenger? Served()
    {
        if (Interactor.InstanceIfExists?.Current is NPCInteractable { Passenger: { IsSitting: true } touched })
            return touched;

        (NpcPassenger? Guest, float Degrees) closest = (null, BesideSight);
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            if (!IsNear(guests[index]) || !(guests[index].HeadAim.IsOrderActive || guests[index] == latest)) continue;
            float degrees = Maths.Angle(Object.Forward, guests[index].Object.Require<LeaningAside>().Face - eyes);
            if (degrees < closest.Degrees) closest = (guests[index], degrees);
        }
        return closest.Guest;
    }

    /// <param name="offset">From the line between both places to the face.</param>
    static bool IsBetween(Vector3 face, Vector3 from, Vector3 to, out Vector3 offset)
    {
        var way = to - from;
        float share = Vector3.Dot(face - from, way) / way.LengthSquared();
        offset = face - from - way * share;
        return share is > First and < Last && offset.Length() < HalfHead + HalfFace * share;
    }
}

using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. Whoever gets what is in her hands leans out to where she can see them, and seated guests
/// lean aside whose heads are in between. Those at her elbow leave her some room. Nobody does while she walks.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from the eyes beyond which nobody is served.</summary>
    const float Range = 3;

    /// <summary>Metres: half a head, half a face with a hand beside it, and half an arm.</summary>
    const float HalfHead = 0.18f, HalfFace = 0.16f, HalfArm = 0.05f;

    /// <summary>Metres by which hair can stand up from a head.</summary>
    const float Hair = 0.07f;

    /// <summary>Shares of the way to a face, between which others are in front of it.</summary>
    const float First = 0.1f, Last = 0.88f;

    /// <summary>
    /// Degrees from the line of sight beyond which nobody is meant, with empty hands and with something in them.
    /// </summary>
    const float BesideSight = 10, BesideSightWithThing = 70;

    /// <summary>Degrees by which whoever waits for what is in her hands comes before all others.</summary>
    const float Precedence = 180;

    /// <summary>Degrees by which somebody else must be nearer to the line of sight to be meant instead.</summary>
    const float Constancy = 5;

    /// <summary>Degrees that count as much as a metre, for she turns to whoever is next to her first.</summary>
    const float DegreesPerMetre = 25;

    /// <summary>Metres within which somebody sits at her elbow.</summary>
    const float Elbow = 1.05f;

    /// <summary>Metres a second up to which she is standing.</summary>
    const float Standing = 0.3f;

    /// <summary>From the eyes to the shoulder of the arm that gives.</summary>
    static readonly Vector3 Shoulder = new(0.25f, -0.3f, 0);

    /// <summary>From the chin up to the middle of the face.</summary>
    static readonly Vector3 Chin = new(0, 0.1f, 0);

    [Child(".")] Camera camera = null!;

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
        var face = served.HeadAim.IsOrderActive ? seen.ComeIntoView() : seen.Face;
        seen.Stay();
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            if (guests[index] == served || !IsNear(guests[index])) continue;
            var guest = guests[index].Object.Require<LeaningAside>();
            float missing = MathF.Max(
                Missing(guest.Face, eyes, face, HalfFace, out var offset),
                Missing(guest.Face, Object.ToWorld(Shoulder), face, HalfArm, out _));
            if (missing > 0) guest.LetSee(seen, offset, missing);
            else if (Ground.Distance(eyes, guests[index].Object.Position) > Elbow) guest.SitUp(seen);
            else if (!IsWhole(guest.Face)) guest.MakeRoom(seen);
        }
    }

    /// <summary>Whether a face at the lower edge of the picture is in it down to the chin.</summary>
    bool IsWhole(Vector3 face)
    {
        var chin = Object.ToLocal(face - Chin);
        return chin.Z > 0 && chin.Y > -camera.View.Spread * chin.Z;
    }

    bool IsNear(NpcPassenger guest) =>
        guest.IsActive && guest.IsSitting && Ground.Distance(eyes, guest.Object.Position) < Range;

    /// <summary>
    /// Whom the crosshair touches, unless something is in her hands that others wait for; else, close to the crosshair,
    /// somebody who asks or was served last.
    /// </summary>
    NpcPassenger? Served()
    {
        var hands = Interactor.InstanceIfExists;
        var touched = hands?.Current is NPCInteractable { Passenger: { IsSitting: true } there } ? there : null;
        if (touched is not null && (touched.HeadAim.IsOrderActive || hands is not { IsHolding: true })) return touched;

        (NpcPassenger? Guest, float Degrees) closest = (null, float.MaxValue);
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            var guest = guests[index];
            if (!IsNear(guest) || !(guest.HeadAim.IsOrderActive || guest == latest)) continue;
            var way = guest.Object.Require<LeaningAside>().Face - eyes;
            float degrees = Maths.Angle(Object.Forward, way);
            bool isExpecting = guest.Object.Require<ReachingOut>().IsExpecting;
            if (degrees > (isExpecting ? BesideSightWithThing : BesideSight)) continue;
            if (degrees > BesideSight) degrees += way.Length() * DegreesPerMetre;
            if (isExpecting) degrees -= Precedence;
            if (guest == latest) degrees -= Constancy;
            if (degrees < closest.Degrees) closest = (guest, degrees);
        }
        return closest.Guest ?? touched;
    }

    /// <summary>Metres by which somebody's head is too close to a line, beside it.</summary>
    /// <param name="offset">From the line to the head.</param>
    static float Missing(Vector3 head, Vector3 from, Vector3 to, float halfWidth, out Vector3 offset)
    {
        var way = to - from;
        float share = Vector3.Dot(head - from, way) / way.LengthSquared();
        offset = head - from - way * share;
        if (share is < First or > Last) return 0;
        float apart = HalfHead + halfWidth * share;
        float above = MathF.Max(0, MathF.Abs(offset.Y) - Hair);
        return MathF.Sqrt(MathF.Max(0, apart * apart - above * above)) - offset.Flat().Length();
    }
}

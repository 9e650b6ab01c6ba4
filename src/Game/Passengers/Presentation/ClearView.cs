using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. Whoever gets what is in her hands leans out to where she can see them, and seated guests
/// lean aside whose heads are in between. Nobody near her shows half a face at the picture's lower edge. All of them
/// stay as they are while she walks. What is far behind whom she serves is out of focus.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from the eyes beyond which nobody is served.</summary>
    const float Range = 3;

    /// <summary>Metres: half a head, half a face with a hand beside it, and half an arm.</summary>
    const float HalfHead = 0.18f, HalfFace = 0.16f, HalfArm = 0.05f;

    /// <summary>
    /// Metres beyond the picture's edge up to which the middle of a face still comes back into it; half the width of
    /// shoulders, and how much of them can be taken out of it.
    /// </summary>
    const float Outside = 0.03f, HalfShoulders = 0.24f, MostShoulder = 0.3f;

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

    /// <summary>
    /// Metres within which somebody sits at her elbow, too close for the picture unless she looks at them; and within
    /// which those who have sat up for it remain so while she looks elsewhere.
    /// </summary>
    const float Elbow = 0.75f, Beside = 1.4f;

    /// <summary>
    /// Degrees from the line of sight within which she turns to whoever sits there, or to what lies on their table, and
    /// beyond which she turns away.
    /// </summary>
    const float TurnedTo = 25, TurnedAway = 40;

    /// <summary>By how much less while she serves somebody, who may sit behind them; and for how long after.</summary>
    const float Closer = 14, Afterwards = 1.5f;

    /// <summary>Metres a second up to which she is standing.</summary>
    const float Standing = 0.3f;

    /// <summary>Degrees a second up to which she looks at something.</summary>
    const float Turning = 60;

    /// <summary>How fast the eyes focus, and the focus in one over metres from which on all is sharp.</summary>
    const float Focusing = 5, Faint = 0.02f;

    /// <summary>From the eyes to the shoulder of the arm that gives.</summary>
    static readonly Vector3 Shoulder = new(0.25f, -0.3f, 0);

    /// <summary>From the middle of the face to just below the chin, which juts out towards her.</summary>
    static readonly Vector3 ToChin = new(0, -0.12f, 0.1f);

    [Child(".")] Camera camera = null!;

    Vector3 eyes, sight;
    NpcPassenger? latest;
    float servesUntil, focus;

    /// <inheritdoc/>
    protected override void LateStep()
    {
        bool isStanding = Ground.Distance(eyes, Object.Position) <= Standing * Clock.Delta;
        bool isLooking = Maths.Angle(sight, Object.Forward) <= Turning * Clock.Delta;
        (eyes, sight) = (Object.Position, Object.Forward);
        var served = Served();
        FocusOn(served);
        if (!isStanding) return;

        var seen = served?.Object.Require<LeaningAside>();
        bool isWaiting = served is { HeadAim.IsOrderActive: true };
        if (isWaiting) servesUntil = Clock.Time + Afterwards;
        bool isServing = Clock.Time < servesUntil;
        var face = seen is null ? default : isWaiting ? seen.ComeIntoView() : seen.Face;
        if (served is not null) latest = served;
        seen?.Stay();
        seen?.FitIntoPicture(0, mayBend: false);
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            if (guests[index] == served || !IsNear(guests[index])) continue;
            var guest = guests[index].Object.Require<LeaningAside>();
            FitIntoPicture(guest, isLooking, isServing);
            if (seen is null) continue;
            float missing = MathF.Max(
                Missing(guest.Face, eyes, face, HalfFace, out var offset),
                Missing(guest.Face, Object.ToWorld(Shoulder), face, HalfArm, out _));
            if (missing > 0) guest.LetSee(seen, offset, missing);
            else if (isServing && PastEdge(guest.Face, out bool isOutside) is { } way)
                guest.LeanOn(seen, way, isUnseen: isOutside);
            else guest.SitUp(seen);
        }
    }

    /// <summary>What lies far behind whom she serves is soft; all grows sharp a little after the last one.</summary>
    void FocusOn(NpcPassenger? served)
    {
        var guest = served ?? (Clock.Time < servesUntil ? latest.IfAlive() : null);
        float nearness = guest is null ? 0 : 1 / Vector3.Distance(eyes, guest.Object.Require<LeaningAside>().FaceNow);
        focus = float.Lerp(nearness, focus, MathF.Exp(-Focusing * Clock.Delta));
        camera.Focus = focus < Faint ? 0 : 1 / focus;
    }

    /// <summary>
    /// Nobody near her shows half a face at the picture's lower edge, or bobs while she turns. They bend over only
    /// while others are served, and never behind her back; whoever has done so comes up when she looks at them.
    /// </summary>
    void FitIntoPicture(LeaningAside guest, bool isLooking, bool isServing)
    {
        bool isLookedAt = Maths.Angle(Object.Forward, guest.FaceNow - eyes) < TurnedTo;
        if (Vector3.Dot(Object.Forward, guest.Object.Forward) > 0 && !(guest.IsOut && isLookedAt)) return;
        float? below = IsInTheWay(guest, isServing) ? float.MaxValue : BelowEdge(guest.FaceAside);
        if (below is not null || Ground.Distance(eyes, guest.Object.Position) < Beside)
            guest.FitIntoPicture(isLooking ? below : null, mayBend: isServing);
    }

    /// <summary>
    /// Whether somebody is too close for the picture, and she serves others or looks elsewhere. Bent over, they are
    /// below it wherever she turns.
    /// </summary>
    bool IsInTheWay(LeaningAside guest, bool isServing) =>
        Ground.Distance(eyes, guest.Object.Position) < Elbow
        && MathF.Min(Maths.Angle(Object.Forward, guest.Face - eyes), Maths.Angle(Object.Forward, guest.FaceNow - eyes))
            > (guest.IsOut ? TurnedTo : TurnedAway) - (isServing ? Closer : 0);

    /// <summary>
    /// Metres by which a face is too low to be in the picture down to the chin; none if it is beside the picture.
    /// </summary>
    float? BelowEdge(Vector3 face)
    {
        var (spread, towardsHer) = (camera.View.Spread, Vector3.Normalize((eyes - face).Flat()));
        var chin = Object.ToLocal(face + towardsHer * ToChin.Z + Vector3.UnitY * ToChin.Y);
        if (chin.Z <= 0 || MathF.Abs(chin.X) > spread * Camera.ScreenAspect * chin.Z + Outside) return null;
        return -(chin.Y + spread * chin.Z) / (Object.Up.Y + spread * Object.Forward.Y);
    }

    /// <summary>
    /// The way on which a guest has to lean so that the picture's left or right edge doesn't cut off half a face, or a
    /// head from its shoulder; none if it doesn't, or if there is no help.
    /// </summary>
    /// <param name="face">The guest's.</param>
    /// <param name="isOutside">Whether most of it is not in the picture.</param>
    Vector3? PastEdge(Vector3 face, out bool isOutside)
    {
        var (head, chest) = (Object.ToLocal(face), Object.ToLocal(face + LeaningAside.ToChest));
        float beyond = Beyond(head), shoulder = HalfShoulders - Beyond(chest);
        isOutside = beyond > Outside;
        if (chest.Z < HalfFace) return null;
        float away = !isOutside ? MathF.Min(0, -beyond - HalfFace)
            : shoulder is > 0 and < MostShoulder ? shoulder * 2 : 0;
        return away == 0 ? null : Object.Right * (MathF.Sign(head.X) * away);

        float Beyond(Vector3 place) => MathF.Abs(place.X) - camera.View.Spread * Camera.ScreenAspect * place.Z;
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
